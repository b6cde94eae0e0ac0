/*
 * Tints a picture and enlarges a widget for a moment, in two tasks that run side by side. Flash
 * starts both anew; OnDisable puts colour and size back, in case they were cut short.
 */
#include "uikit/HitFlash.h"

#include "engine/Animate.h"
#include "engine/Fields.h"
#include "uikit/ColourText.h"

static const Registered<HitFlash> registeredHitFlash;

void HitFlash::Authored(Fields& field) {
    field("targetImage", targetImage);
    field("targetTransform", targetTransform);
    field("hitColor", hitColor);
    // Checked while loading, because Redden reads the colour without asking again.
    if (!PixelColour::Read(hitColor)) throw std::runtime_error("HitFlash.hitColor: " + hitColor + " is no colour.");
    field("flashDuration", flashDuration, AMoment);
    field("scalePunch", scalePunch);
    field("scaleReturnSpeed", scaleReturnSpeed);
}

void HitFlash::OnCreate() {
    if (!targetImage) targetImage = Object().Need<Image>();
    // Relies on the picture found just above.
    if (!targetTransform) targetTransform = targetImage->Object().Need<Widget>();
    originalColor = targetImage->colour;
}

void HitFlash::OnDisable() {
    if (targetImage) targetImage->colour = originalColor;
    if (targetTransform) targetTransform->scale = 1;
}

void HitFlash::Flash() {
    // A new hit tints on from the present colour, while the size jumps to its peak again.
    flash.Stop();
    jump.Stop();
    if (!Object().IsActive()) return;
    flash = Run(Redden());
    jump = Run(Jump());
}

Task<> HitFlash::Redden() {
    co_await ColourTo(*targetImage, *PixelColour::Read(hitColor), flashDuration, Linear);
    co_await ColourTo(*targetImage, PixelColour::Read(originalColor).value_or(PixelColour()), flashDuration, Linear);
    // Puts back the very text from before, not the hex form that the fade has written.
    targetImage->colour = originalColor;
}

Task<> HitFlash::Jump() {
    targetTransform->scale = scalePunch;
    co_await Animate(2 * flashDuration, Linear, Clock::Game, [&](float) {
        if (!targetTransform) return;
        float& scale = targetTransform->scale;
        // A frame of 0.02 s at speed 8 takes 16% of the way: 1.15 becomes 1.126. The limit of 1
        // keeps a long frame from shooting past the normal size.
        scale += (1 - scale) * std::min(1.0f, Time().seconds * scaleReturnSpeed);
    });
    if (targetTransform) targetTransform->scale = 1;
}
