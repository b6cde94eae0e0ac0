/*
 * Fades and scales widgets between shown and hidden. Direct keeps the wish, stops the old motion
 * and runs Move, which calls Look for each step and the callback at the end. A request that is cut
 * short has its callback called by the one that follows.
 */
#include "uikit/ShowHideDirector.h"

#include "engine/Animate.h"

static const Registered<ShowHideDirector> registeredShowHideDirector;

void ShowHideDirector::Authored(Fields& field) {
    field("_canvasGroupList", _canvasGroupList);
    field("_transforms", _transforms);
    field("_duration", _duration, AMoment);
    field("_curveForShow", _curveForShow);
    field("_curveForHide", _curveForHide);
    field("_normalizedProgress", _normalizedProgress);
    field("_controllableInteractable", _controllableInteractable);
}

void ShowHideDirector::Direct(bool show, Done whenDone, bool isImmediately) {
    // An empty isShown equals neither value, so a first Hide runs too.
    if (isShown == show) return;
    isShown = show;
    motion.Stop();
    const Done cutShort = std::exchange(doneCallback, std::move(whenDone));
    motion = Run(Move(isImmediately ? 0 : _duration));
    // Comes last, so that it finds the new state and can itself ask for Show or Hide.
    if (cutShort) cutShort();
}

Task<> ShowHideDirector::Move(float seconds) {
    if (seconds > 0) {
        Look(0);
        co_await Animate(seconds, Linear, Clock::Game, [this](float share) { Look(share); });
    }
    Look(1);
    if (_controllableInteractable)
        for (const Ref<Widget>& widget : _canvasGroupList) widget->isComing = !IsShown();
    // Emptied before the call, so that it is told only once, even if it asks for something else.
    if (const Done done = std::exchange(doneCallback, {})) done();
}

void ShowHideDirector::Look(float share) const {
    for (const Ref<Widget>& widget : _canvasGroupList) widget->opacity = IsShown() ? share : 1 - share;
    // The end is exactly 1, whatever the curve gives there.
    const float way = share < 1 ? (IsShown() ? _curveForShow : _curveForHide).At(share) : 1;
    for (const Ref<Widget>& widget : _transforms) widget->scale = IsShown() || _normalizedProgress ? way : 1 - way;
}
