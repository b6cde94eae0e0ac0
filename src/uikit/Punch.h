#pragma once
#include "engine/Animate.h"
#include "engine/ui/Widget.h"

// It grows for a moment and comes to rest.
inline Task<> Punch(Widget& widget, Vector2 strength, float duration) {
    co_await Animate(duration, Linear, Clock::Game, [&](float share) {
        widget.stretch = Vector2{1, 1} + strength * ((1 - share) * std::sin(share * std::numbers::pi_v<float>));
    });
    widget.stretch = {1, 1};
}
