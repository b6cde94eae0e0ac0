#include "uikit/HitFlash.h"

#include "engine/Animate.h"
#include "engine/Fields.h"
#include "uikit/ColourText.h"

static const Registered<HitFlash> registered;

void HitFlash::Authored(Fields& field) {
    field("targetImage", targetImage);
    field("targetTransform", targetTransform);
    field("hitColor", hitColor);
    if (!PixelColour::Read(hitColor)) throw std::runtime_error("HitFlash.hitColor: " + hitColor + " is no colour.");
    field("flashDuration", flashDuration);
    field("scalePunch", scalePunch);
    field("scaleReturnSpeed", scaleReturnSpeed);
}

void HitFlash::OnCreate() {
    if (!targetImage) targetImage = Object().Need<Image>();
    if (!targetTransform) targetTransform = targetImage->Object().Need<Widget>();
}

void HitFlash::OnDisable() {
    if (targetImage) Show(0);
    if (targetTransform) targetTransform->scale = 1;
}

void HitFlash::Flash() {
    flash.Stop();
    if (Object().IsActive()) flash = Run(Redden());
}

void HitFlash::Show(float share) {
    const PixelColour hit = *PixelColour::Read(hitColor);
    const auto mix = [&](std::uint8_t full) { return static_cast<std::uint8_t>(255 + (full - 255) * share); };
    targetImage->colour = share > 0 ? ColourText({mix(hit.red), mix(hit.green), mix(hit.blue)}) : "";
}

Task<> HitFlash::Redden() {
    targetTransform->scale = scalePunch;
    const auto show = [&](float share) {
        if (!targetImage || !targetTransform) return;
        Show(share);
        float& scale = targetTransform->scale;
        scale += (1 - scale) * std::min(1.0f, Time().seconds * scaleReturnSpeed);
    };
    co_await Animate(flashDuration, Linear, Clock::Game, show);
    co_await Animate(flashDuration, Linear, Clock::Game, [&](float share) { show(1 - share); });
    if (targetTransform) targetTransform->scale = 1;
}
