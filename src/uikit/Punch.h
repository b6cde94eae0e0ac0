#pragma once
#include "engine/Animate.h"
#include "engine/ui/Widget.h"

// It grows for a moment and comes to rest.
inline Task<> Punch(Widget& widget, float strength, float duration) {
    co_await Animate(duration, Linear, Clock::Game, [&](float share) {
        widget.scale = 1 + strength * (1 - share) * std::sin(share * std::numbers::pi_v<float>);
    });
    widget.scale = 1;
}
