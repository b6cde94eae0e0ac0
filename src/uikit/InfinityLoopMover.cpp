#include "uikit/InfinityLoopMover.h"

static const Registered<InfinityLoopMover> registeredInfinityLoopMover;

void InfinityLoopMover::Authored(Fields& field) {
    field("speed", speed, MoreThan(0));
    field("amplitudeX", amplitudeX);
    field("amplitudeY", amplitudeY);
    field("centerOffset", centerOffset);
}

IdleMover::Idle InfinityLoopMover::At(float seconds) const {
    const float phase = seconds * speed;
    return {.shift = {centerOffset.x + std::sin(phase) * amplitudeX,
                      centerOffset.y + std::sin(2 * phase) * amplitudeY * 0.5f, 0}};
}
