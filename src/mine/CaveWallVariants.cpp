/*
 * Turns a room's visual state into a list of hidden parts; WallIndex 4, for example, leaves
 * "wall2", since 4 % 3 is 1.
 */
#include "mine/CaveWallVariants.h"

#include "engine/graphics/Visual.h"

static const Registered<CaveWallVariants> registeredCaveWallVariants;

void CaveWallVariants::Show(const MineRoomVisualState& state) {
    LookOptions options;
    for (int i = 0; i < 3; ++i)
        if (i != state.WallIndex % 3) options.hidden.insert("wall" + std::to_string(i + 1));
    if (!state.IsOnFence) options.hidden.insert("fence");
    if (!state.LightOn) options.hidden.insert("light");
    auto& visual = Object().Need<Visual>();
    visual.Show(visual.Model(), options);
    // Not a required field, so a wall may come without one.
    if (light) light->SetActive(state.LightOn);
}
