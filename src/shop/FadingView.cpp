/*
 * Fades panels in and out by one running task at a time. A new fade replaces the last, and the
 * target opacity is kept so that a panel switched off midway ends up where it was heading.
 */
#include "shop/FadingView.h"

#include "engine/Animate.h"

void FadeConfig::Authored(Fields& field) {
    field("fadeInDuration", fadeInDuration, AMoment);
    field("fadeInDelay", fadeInDelay, AMoment);
    field("fadeOutDuration", fadeOutDuration, AMoment);
    field("fadeOutDelay", fadeOutDelay, AMoment);
}

void FadingView::Authored(Fields& field) {
    field("canvasGroup", canvasGroup, Required);
    fade.Authored(field);
}

// Fading ends here, and nobody begins it anew.
void FadingView::OnDisable() {
    if (canvasGroup && target) canvasGroup->opacity = *target;
}

void FadingView::Fade(float opacity, float seconds, float delay) {
    fading.Stop();
    target = opacity;
    SetInteractable(opacity > 0);
    if (Object().IsActive()) {
        fading = Run(FadeTo(opacity, seconds, delay));
    } else {
        // On an inactive object the fade isn't run, so the final value is set at once.
        canvasGroup->opacity = opacity;
    }
}

Task<> FadingView::FadeTo(float opacity, float seconds, float delay) {
    co_await Seconds(delay);
    // Read after the delay, so a fade that interrupts another goes on from the opacity reached.
    const float start = canvasGroup->opacity;
    co_await Animate(seconds, Linear, Clock::Game,
                     [&](float share) { canvasGroup->opacity = start + (opacity - start) * share; });
}

void ProgressView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("progressFill", progressFill, Required);
}
