#include "uikit/ImageAlphaPingPong.h"

static const Registered<ImageAlphaPingPong> registeredImageAlphaPingPong;

void ImageAlphaPingPong::Authored(Fields& field) {
    field("minAlpha", minAlpha);
    field("duration", duration, ARound);
}

IdleMover::Idle ImageAlphaPingPong::At(float seconds) const {
    return {.opacity = 1 + (minAlpha - 1) * ToAndFro(seconds, duration)};
}
