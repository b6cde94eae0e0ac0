#include "PlayTest.h"
#include "data/FacilityUpgradeType.h"
#include "engine/physics/WalkAgent.h"
#include "ingame/contract/MineCommands.h"
#include "ingame/contract/TownCommands.h"
#include "shop/DisplayStand.h"
#include "shop/WorkerBase.h"

class UpgradeGifts : public PlayTest {
protected:
    UserCacheService& User() const { return game->bootstrap->userCache; }
    template <class Command> void Ask(auto... what) {
        Phase().RequestInGameCommand(std::make_shared<Command>(what...));
    }
};

TEST_F(UpgradeGifts, AWorkerIsBetterAtOnceAndAShelfHoldsMore) {
    Ask<HireDisplayWorkerCommand>(1);
    Ask<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Play(1);
    const float& speed = World().FindWorker(PlaceType::Worker_Display_01)->Object().Find<WalkAgent>()->speed;
    const float speedBefore = speed;
    const auto room = [&] {
        return Phase().GetFacilityUpgradeValue(PlaceType::DisplayStand_Sword_01,
                                               FacilityUpgradeType::DisplayStandCapacity);
    };
    const int roomBefore = room();
    const int gold = User().GetGold();
    Ask<UpgradeWorkerCommand>(PlaceType::Worker_Display_01);
    Ask<UpgradeFacilityCommand>(PlaceType::DisplayStand_Sword_01);
    EXPECT_GT(speed, speedBefore);
    EXPECT_GT(room(), roomBefore);
    EXPECT_EQ(User().GetGold(), gold);
}

TEST_F(UpgradeGifts, ABetterCartAndASoldToolStayAsTheyAre) {
    Ask<BuildOreContainerCommand>(OreType::Bronze, 1);
    Ask<UpgradeOreContainerCommand>(OreType::Bronze, 1);
    EXPECT_EQ(User().GetPlace(PlaceType::OreContainer_Bronze_Room01), 2);

    const PlaceType mockup = TownLayout::GetMineToolMockupPlaceType(MineToolType::Hammer);
    Ask<UnlockMineToolCommand>(MineToolType::Hammer);
    Ask<BuildMineToolMockupCommand>(MineToolType::Hammer);
    EXPECT_EQ(User().GetPlace(mockup), 2);
}
