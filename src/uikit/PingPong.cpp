/*
 * Moves along moveOffset and back without end, worked out from the time alone.
 */
#include "uikit/IdleMover.h"

// Glides away and back.
class PingPong final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override;

    Vector3 moveOffset;
    float duration = 1;  // s, one way
};

static const Registered<PingPong> registeredPingPong;

void PingPong::Authored(Fields& field) {
    field("moveOffset", moveOffset, Required);
    field("duration", duration, ARound);
}

// With 1 s it is the whole moveOffset away after 1 s and back after 2.
IdleMover::Idle PingPong::At(float seconds) const { return {.shift = moveOffset * ToAndFro(seconds, duration)}; }
