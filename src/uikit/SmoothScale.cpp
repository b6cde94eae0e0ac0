/*
 * Turns elapsed seconds into a size on a sine wave: some whole waves, a rest, and round again.
 */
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

static const Registered<SmoothScale> registeredSmoothScale;

void SmoothScale::Authored(Fields& field) {
    field("minScale", minScale);
    field("maxScale", maxScale);
    field("scaleSpeed", scaleSpeed, MoreThan(0));
    field("cyclesBeforeDelay", cyclesBeforeDelay, From(1));
    field("delayDuration", delayDuration, AWhile);
}

IdleMover::Idle SmoothScale::At(float seconds) const {
    const float pulses = 2 * std::numbers::pi_v<float> / scaleSpeed * static_cast<float>(cyclesBeforeDelay);
    // The rest begins after whole waves, where the sine is back at 0, so the size waits halfway
    // and goes on without a jump. With the defaults: about 18.85 s of waves, then 3 s at size 1.
    const float phase = std::min(std::fmod(seconds, pulses + delayDuration), pulses) * scaleSpeed;
    return {.size = minScale + (maxScale - minScale) * (std::sin(phase) + 1) / 2};
}
