#include "devtools/DeveloperTools.h"

#include "contract/InGameOrder.h"
#include "devtools/GameSpeed.h"
#include "ingame/BrannicManager.h"
#include "ingame/InGameScreens.h"
#include "save/UserCacheService.h"

DeveloperTools::DeveloperTools(const DeveloperAccess& access) : game(access) {
    const auto inMine = [this](void (MineLayout::*act)()) {
        return [this, act] {
            if (MineLayout* mine = game.parts.world.GetMineLayout(game.parts.order.CurrentPlaygroundType()))
                (mine->*act)();
        };
    };
    game.screens.SetDeveloperButtons({.areVisible = true,
                                      .changeSpeed = [this] { return GameSpeed::Change(game.parts.scene); },
                                      .breakRocks = inMine(&MineLayout::BreakFirstUnclearedRoomRocks),
                                      .releaseOres = inMine(&MineLayout::ReleaseCurrentRoomDroppedOres),
                                      .onGold = [this] { game.parts.user.AddGold(1000); },
                                      .onSpecialOre = [this] { game.parts.user.AddSpecialOre(10); }});
}

void DeveloperTools::Tick() {}
