/*
 * Fades a cover in and out, or turns a wheel. Fade keeps the wish in isFullVisible, stops the
 * running fade and starts FadeTo, which switches the cover off once it has faded out. The wheel
 * has no fade: whether its object is on is all its state, and OnFrame turns it only then.
 */
#include "uikit/SimpleLoading.h"

#include "engine/Animate.h"
#include "engine/Fields.h"

static const Registered<SimpleLoading> registeredSimpleLoading;

void SimpleLoading::ScreenInfo::Authored(Fields& field) {
    field("Self", Self, Required);
    field("Thumbnail", Thumbnail, Required);
}

void SimpleLoading::Authored(Fields& field) {
    field("_fullOfScreen", _fullOfScreen, Required);
    field("_partsOfScreen", _partsOfScreen, Required);
    field("Duration_show", Duration_show, AMoment);
    field("Duration_hide", Duration_hide, AMoment);
    field("DirectingStyle", DirectingStyle);
    field("DirectingSpeed", DirectingSpeed, MoreThan(0));
}

void SimpleLoading::Fade(bool isVisible, Done whenDone) {
    if (isVisible) HidePartsOfScreen();
    // Asked for again: a running fade and its callback go on untouched.
    if (isFullVisible == isVisible) {
        if (whenDone) whenDone();
        return;
    }
    isFullVisible = isVisible;
    fade.Stop();
    const Done cutShort = std::exchange(doneCallback, std::move(whenDone));
    // Only a cover that was off begins at 0; one caught while fading out comes back from the
    // opacity it has.
    if (isVisible && !_fullOfScreen.Self->Object().IsActiveSelf()) _fullOfScreen.Self->opacity = 0;
    _fullOfScreen.Self->Object().SetActive(true);
    fade = Run(FadeTo(isVisible, isVisible ? Duration_show : Duration_hide));
    if (cutShort) cutShort();
}

Task<> SimpleLoading::FadeTo(float target, float seconds) {
    const float start = _fullOfScreen.Self->opacity;
    co_await Animate(seconds, Linear, Clock::Real,
                     [=, this](float share) { _fullOfScreen.Self->opacity = start + (target - start) * share; });
    _fullOfScreen.Self->Object().SetActive(isFullVisible);
    if (const Done done = std::exchange(doneCallback, {})) done();
}

void SimpleLoading::ShowPartsOfScreen() {
    if (isFullVisible || IsVisiblePartsOfScreen()) return;
    _partsOfScreen.Thumbnail->angle = 0;
    _partsOfScreen.Self->Object().SetActive(true);
}

void SimpleLoading::HidePartsOfScreen() { _partsOfScreen.Self->Object().SetActive(false); }

void SimpleLoading::OnFrame(float) {
    if (!IsVisiblePartsOfScreen() || DirectingStyle != EPartsOfScreenIconDirectingStyle::Rotation) return;
    float& angle = _partsOfScreen.Thumbnail->angle;
    // Clockwise is minus: one turn a second gives -36 degrees in 0.1 s. std::fmod keeps the angle
    // small, so that a float stays exact enough through a long wait.
    angle = std::fmod(angle - 360 * DirectingSpeed * Time().realSeconds, 360.0f);
}
