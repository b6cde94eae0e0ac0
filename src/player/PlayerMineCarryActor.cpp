/*
 * Shows a load as fill, color and text on a gauge, and fades the widget around it. ShowLoad and
 * ShowUnlimited both fill through FillTo; FadeIn and FadeOut both run FadeTo and keep the handle
 * in `fading`.
 */
#include "player/PlayerMineCarryActor.h"

#include "engine/Animate.h"

static const Registered<PlayerMineCarryActor> registeredPlayerMineCarryActor;

void PlayerMineCarryActor::Authored(Fields& field) {
    field("canvasGroup", canvasGroup, Required);
    field("partGauge", partGauge, Required);
    field("fadeInDuration", fadeInDuration, AMoment);
    field("fadeOutDuration", fadeOutDuration, AMoment);
    field("fillDuration", fillDuration, AMoment);
}

// `capacity` must not be 0, since it divides here.
void PlayerMineCarryActor::ShowLoad(int current, int capacity) {
    const float ratio = static_cast<float>(current) / static_cast<float>(capacity);
    FillTo(ratio);
    // Of 10 places, 5 taken are blue, 7 orange and 10 red; an overfull load stays red.
    if (ratio >= 1) {
        partGauge->SetRed();
    } else if (ratio >= 0.6f) {
        partGauge->SetOrange();
    } else {
        partGauge->SetBlue();
    }
    partGauge->SetText(std::to_string(current) + "/" + std::to_string(capacity));
}

void PlayerMineCarryActor::ShowUnlimited() {
    FillTo(0);
    partGauge->SetBlue();
    partGauge->SetText("∞");
}

void PlayerMineCarryActor::FillTo(float ratio) {
    if (Object().IsActive()) {
        partGauge->SetRaio(ratio, fillDuration);
    } else {
        partGauge->SetRatio(ratio);
    }
}

void PlayerMineCarryActor::FadeIn(bool immediate) {
    // Has to come before the fade, because a finished fade-out has switched the object off.
    canvasGroup->Object().SetActive(true);
    fading = Run(FadeTo(1, immediate ? 0 : fadeInDuration));
}

void PlayerMineCarryActor::FadeOut(bool immediate) {
    if (Object().IsActive()) fading = Run(FadeTo(0, immediate ? 0 : fadeOutDuration));
}

Task<> PlayerMineCarryActor::FadeTo(float opacity, float duration) {
    fading.Stop();
    // Starts from the present opacity, so a fade that cuts off another goes on without a jump.
    const float start = canvasGroup->opacity;
    if (duration > 0)
        co_await Animate(duration, OutQuad, Clock::Real,
                         [&](float share) { canvasGroup->opacity = start + (opacity - start) * share; });
    canvasGroup->opacity = opacity;
    // The exact comparison works because FadeOut passes a literal 0.
    if (opacity == 0) canvasGroup->Object().SetActive(false);
}
