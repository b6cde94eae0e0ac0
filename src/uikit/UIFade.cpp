/*
 * Moves the opacity of the widget beside it; each fade goes through Fade, which stops the one
 * before, so two never pull at once.
 */
#include "uikit/UIFade.h"

#include "engine/Animate.h"

static const Registered<UIFade> registeredUIFade;

void UIFade::Authored(Fields& field) {
    field("fadeDuration", fadeDuration, AMoment);
    field("ignoreOnFirstEnable", ignoreOnFirstEnable);
}

void UIFade::OnCreate() { Object().Need<Widget>().opacity = 0; }

void UIFade::OnEnable() {
    // Skips one enabling only. The widget then stays at opacity 0 until FadeIn is called.
    if (std::exchange(ignoreOnFirstEnable, false)) return;
    Object().Need<Widget>().opacity = 0;
    Fade(1);
}

void UIFade::FadeIn() {
    if (!Object().IsActive()) Object().SetActive(true);
    // Still inactive if, say, a parent is switched off.
    if (Object().IsActive()) Fade(1);
}

void UIFade::FadeOutThenDisable() {
    if (Object().IsActive()) Fade(0);
}

void UIFade::Fade(float target) {
    fade.Stop();
    fade = Run(FadeTo(target));
}

Task<> UIFade::FadeTo(float target) {
    Widget& widget = Object().Need<Widget>();
    // Starting from the present opacity lets a fade turn round halfway without a jump.
    const float start = widget.opacity;
    widget.isComing = true;
    co_await Animate(fadeDuration, Linear, Clock::Real,
                     [&](float share) { widget.opacity = start + (target - start) * share; });
    widget.isComing = target < 1;
    if (target == 0) Object().SetActive(false);
}
