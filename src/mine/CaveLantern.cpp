/*
 * Switches the light objects and the glass colour together; each call builds its look anew, so the
 * parts in hidden are listed again whether lit or not.
 */
#include "mine/CaveLantern.h"

#include "engine/graphics/Visual.h"

static const Registered<CaveLantern> registeredCaveLantern;

void CaveLantern::Authored(Fields& field) {
    field("lights", lights, Required);
    field("hidden", hidden, APart);
}

void CaveLantern::SetLit(bool isLit) {
    LookOptions options{.hidden = {hidden.begin(), hidden.end()}};
    if (!isLit) options.colours = {{"emberLight", "slateDeep"}};  // the glass
    auto& visual = Object().Need<Visual>();
    visual.Show(visual.Model(), options);
    for (const auto& light : lights) light->SetActive(isLit);
}
