#pragma once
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
