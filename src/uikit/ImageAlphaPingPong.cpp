/*
 * Swings the opacity between full and minAlpha without end, worked out from the time alone.
 */
#include "uikit/IdleMover.h"

// Pales and comes back.
class ImageAlphaPingPong final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override;

    float minAlpha = 0.5f;
    float duration = 0.6f;  // s, one way
};

static const Registered<ImageAlphaPingPong> registeredImageAlphaPingPong;

void ImageAlphaPingPong::Authored(Fields& field) {
    field("minAlpha", minAlpha);
    field("duration", duration, ARound);
}

IdleMover::Idle ImageAlphaPingPong::At(float seconds) const {
    // With the defaults it is 1 at first, 0.5 after 0.6 s and 1 again after 1.2 s.
    return {.opacity = 1 + (minAlpha - 1) * ToAndFro(seconds, duration)};
}
