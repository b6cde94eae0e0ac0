#pragma once
#include "engine/Component.h"
#include "ingame/DeveloperAccess.h"
#include "mine/RailPath.h"

class PlayerEntity;

// Draws on the ground what the miner notices (blue) and what his tool reaches (red).
class PlayerMineAreaGizmoDrawer final : public Component {
public:
    static void Toggle(const DeveloperAccess& game);

    void OnLateFrame(float) override;

private:
    void Draw(const RailPath& outline, int area);

    const PlayerEntity* miner = nullptr;
};
