#pragma once
#include "uikit/IdleMover.h"

// Grows and shrinks a few times, then rests.
class SmoothScale final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override;

    float minScale = 0.7f;
    float maxScale = 1.3f;
    float scaleSpeed = 1;  // radians/s
    int cyclesBeforeDelay = 3;
    float delayDuration = 3;  // s
};
