/*
 * Works out a place on a lying eight from the time alone: one sine across, and one of twice the
 * pace up and down.
 */
#include "uikit/IdleMover.h"

// Goes round in a lying eight.
class InfinityLoopMover final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override;

    float speed = 1;  // radians/s
    float amplitudeX = 100;
    float amplitudeY = 50;
    Vector2 centerOffset;
};

static const Registered<InfinityLoopMover> registeredInfinityLoopMover;

void InfinityLoopMover::Authored(Fields& field) {
    field("speed", speed, MoreThan(0));
    field("amplitudeX", amplitudeX);
    field("amplitudeY", amplitudeY);
    field("centerOffset", centerOffset);
}

IdleMover::Idle InfinityLoopMover::At(float seconds) const {
    const float phase = seconds * speed;
    // The height is halved: with 50 it goes 25 up and down, while 100 across means 100 to each
    // side.
    return {.shift = {centerOffset.x + std::sin(phase) * amplitudeX,
                      centerOffset.y + std::sin(2 * phase) * amplitudeY * 0.5f, 0}};
}
