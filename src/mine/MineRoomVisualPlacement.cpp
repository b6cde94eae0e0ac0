/*
 * Maps each kind of cave piece to its template and sets a piece up as its placement says.
 */
#include "mine/MineRoomVisualPlacement.h"

#include "data/ResourceKey.h"
#include "mine/CaveWallVariants.h"

const std::string& GetResourceKey(MineRoomVisualKind kind) {
    // Indexed by the enum's value, so the order here must match MineRoomVisualKind, and a new kind
    // needs its key at the same position.
    static const std::string keys[] = {
        ResourceKey::LAYOUT_MINE_PART_CAVE_TILE01,           ResourceKey::LAYOUT_MINE_PART_CAVEWALLFIRSTWITHOUTGATE,
        ResourceKey::LAYOUT_MINE_PART_CAVEWALLFIRSTWITHGATE, ResourceKey::LAYOUT_MINE_PART_CAVEWALL2GRIDSFRONT,
        ResourceKey::LAYOUT_MINE_PART_CAVEWALL3GRIDS,        ResourceKey::LAYOUT_MINE_PART_CAVEWALL2GRIDSBACK,
        ResourceKey::LAYOUT_MINE_PART_CAVEWALLBETWEENROOM,   ResourceKey::LAYOUT_MINE_PART_CAVEWALLLAST};
    return keys[static_cast<int>(kind)];
}

void MineRoomVisualPlacement::Apply(SceneObject& piece) const {
    piece.SetPosition(LocalPosition);
    piece.SetRotation({0, Yaw, 0});
    piece.SetScale(LocalScale);
    if (auto* variants = piece.Find<CaveWallVariants>()) variants->Show(State);
}
