#pragma once
#include "engine/Fields.h"
#include "mine/MineRoomVisualPlacement.h"

// A piece of wall of which one sees one variant out of three. At the end of a mine it can also have a fence and a
// light.
class CaveWallVariants final : public Component {
public:
    void Authored(Fields& field) override { field("light", light); }

    void Show(const MineRoomVisualState& state);

private:
    Ref<SceneObject> light;  // what shines where the model has its lantern
};
