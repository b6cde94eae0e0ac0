/*
 * Slides a panel up from below the screen and back down, in real time. OnCreate remembers the open
 * place, to which Open leads and which OnDisable restores, even after a slide that was cut short.
 */
#include "uikit/UIPopupSlideTransition.h"

#include "engine/Animate.h"

static const Registered<UIPopupSlideTransition> registeredUIPopupSlideTransition;

void UIPopupSlideTransition::Authored(Fields& field) {
    field("target", target, Required);
    field("openDuration", openDuration, AMoment);
    field("closeDuration", closeDuration, AMoment);
}

void UIPopupSlideTransition::OnCreate() { openPlace = target->pos; }
void UIPopupSlideTransition::OnDisable() { target->pos = openPlace; }

// Just so low that its upper edge leaves the screen.
Vector2 UIPopupSlideTransition::ClosedPlace() const { return target->pos - Vector2{0, target->Place().Top()}; }

Task<> UIPopupSlideTransition::Open() {
    // ClosedPlace measures from where the panel is now, so it has to be in its open place first.
    // With y at 100 and the upper edge at 700, the slide starts from y -600.
    target->pos = openPlace;
    target->pos = ClosedPlace();
    co_await SlideTo(openPlace, openDuration, OutBack);
}

Task<> UIPopupSlideTransition::Close() { co_await SlideTo(ClosedPlace(), closeDuration, InBack); }

Task<> UIPopupSlideTransition::SlideTo(Vector2 place, float seconds, float (*ease)(float)) {
    const Vector2 start = target->pos;
    co_await Animate(seconds, ease, Clock::Real, [&](float share) { target->pos = start + (place - start) * share; });
}
