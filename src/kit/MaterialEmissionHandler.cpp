/*
 * Blends a visual's glow between its own and another colour.
 */
#include "kit/MaterialEmissionHandler.h"

#include "engine/graphics/Visual.h"

MaterialEmissionHandler::MaterialEmissionHandler(Visual& lit) : visual(lit), own(lit.Current().glow) {}

void MaterialEmissionHandler::SetColor(Colour colour, float share) const {
    // A share of 0.25 keeps three quarters of its own glow.
    if (visual) visual->Current().glow = own * (1 - share) + colour * share;
}

Task<> FlashEmission(Ref<Visual> visual, Colour colour, float seconds) {
    // Lives through both animations; its destructor then puts the old glow back.
    const MaterialEmissionHandler emission(*visual);
    co_await Animate(seconds, OutQuad, Clock::Game, [&](float share) { emission.SetColor(colour, share); });
    co_await Animate(seconds, InQuad, Clock::Game, [&](float share) { emission.SetColor(colour, 1 - share); });
}
