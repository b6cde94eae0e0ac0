/*
 * Sets the glow of a visual at once, after a countdown that Tick runs down, or as a pulse that
 * rises and falls back.
 */
#include "shell/EmissionPulse.h"

#include "engine/Animate.h"
#include "engine/AtExit.h"

void MaterialEmissionHandler::SetColor(Colour colour) {
    // Drops a colour that is still waiting, so Tick applies a pending one only once.
    isPending = false;
    if (visual) visual->Current().glow = colour;
}

void MaterialEmissionHandler::SetColorAfter(Colour colour, float seconds) {
    pendingColour = colour;
    delay = seconds;
    isPending = true;
}

void MaterialEmissionHandler::Tick(float deltaTime) {
    if (!isPending) return;
    delay -= deltaTime;
    if (delay <= 0) SetColor(pendingColour);
}

Task<> PulseEmission(Ref<Visual> visual, Colour colour, float intensity, float duration) {
    const Colour base = visual->Current().glow;
    const AtExit restore([&] {
        if (visual) visual->Current().glow = base;
    });
    const auto show = [&](float share) {
        if (!visual) return;
        // With a base of 0.2, a colour of 0.5 and intensity 2 the peak is 1.0; a share of 0.5
        // gives 0.6.
        const auto mix = [&](float from, float to) { return from + (to * intensity - from) * share; };
        visual->Current().glow = {mix(base.red, colour.red), mix(base.green, colour.green),
                                  mix(base.blue, colour.blue)};
    };
    co_await Animate(duration, OutQuad, Clock::Game, show);
    // Runs from 1 down to 0, so it starts at the peak where the rise ended.
    co_await Animate(
        duration, [](float share) { return 1 - share * share; }, Clock::Game, show);
}
