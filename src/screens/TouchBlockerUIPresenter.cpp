/*
 * Lays a dim image over the screen whose opacity other code sets at once or fades. Opening starts
 * fully clear, and every later change passes through SetAlpha, which keeps it within 0 to 1.
 */
#include "screens/TouchBlockerUIPresenter.h"

#include "engine/Animate.h"
#include "engine/Fields.h"

static const Registered<TouchBlockerUIPresenter> registeredTouchBlockerUIPresenter;

void TouchBlockerUIPresenter::Authored(Fields& field) { field("dimImage", dimImage, Required); }

void TouchBlockerUIPresenter::Open(std::shared_ptr<UIModelBase>) {
    Object().SetActive(true);
    SetAlpha(0);
}

void TouchBlockerUIPresenter::SetAlpha(float alpha) { dimImage->opacity = std::clamp(alpha, 0.0f, 1.0f); }

Task<> TouchBlockerUIPresenter::FadeDimAsync(float targetAlpha, float duration) {
    // Fades start from what is visible now: from 0.2 to 0.6, half the time gives 0.4.
    const float start = dimImage->opacity;
    if (duration > 0)
        co_await Animate(duration, Linear, Clock::Real,
                         [&](float share) { SetAlpha(start + (targetAlpha - start) * share); });
    // With a duration of 0 this is the only step.
    SetAlpha(targetAlpha);
}
