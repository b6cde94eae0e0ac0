#include "uikit/PingPong.h"

static const Registered<PingPong> registeredPingPong;

void PingPong::Authored(Fields& field) {
    field("moveOffset", moveOffset, Required);
    field("duration", duration, ARound);
}

IdleMover::Idle PingPong::At(float seconds) const { return {.shift = moveOffset * ToAndFro(seconds, duration)}; }
