#pragma once
#include "engine/ui/Widget.h"

// Who taps twice must not press what he has not seen.
inline Task<> LetSeeFirst(Ref<Widget> popup) {
    popup->isComing = true;
    co_await Seconds(0.3f, Clock::Real);
    if (popup) popup->isComing = false;
}
