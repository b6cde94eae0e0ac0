/*
 * Shows the body in one outfit's colours: with three outfits, turns 0 to 4 give plain, first,
 * second, third, plain.
 */
#include "shop/Outfits.h"

#include "engine/graphics/Visual.h"

static const Registered<Outfits> registeredOutfits;

void Outfits::Wear(int turn) {
    LookOptions look;
    if (const std::size_t outfit = turn % (colours.size() + 1); outfit > 0)
        look.colours = {colours[outfit - 1].begin(), colours[outfit - 1].end()};
    auto& visual = Object().Need<Visual>();
    visual.Show(visual.Model(), look);
}
