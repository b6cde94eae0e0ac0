/*
 * Gives an ore a shape by chance, marks special ore with its own ink and starts it without a
 * shadow.
 */
#include "goods/OreVisual.h"

#include "engine/Random.h"
#include "engine/graphics/Visual.h"

static const Registered<OreVisual> registeredOreVisual;

void OreVisual::Initialize(OreType type) {
    auto& visual = Object().Need<Visual>();
    visual.Show(variants[Service<Random>().Below(static_cast<int>(variants.size()))]);
    visual.SetInk(IsSpecial(type) ? "special" : "");
    // Follows Show, because the flag belongs to what is shown at the moment.
    SetShadow(false);
}

void OreVisual::SetShadow(bool isCast) { Object().Need<Visual>().Current().castsShadow = isCast; }
