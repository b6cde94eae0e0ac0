#include "PlayTest.h"
#include "contract/MineCommands.h"
#include "contract/TownCommands.h"
#include "data/names/FacilityUpgradeType.h"
#include "engine/physics/WalkAgent.h"
#include "shop/DisplayStand.h"
#include "shop/WorkerBase.h"

TEST_F(PlayTest, AnUpgradeAsAGiftWorksAtOnceAndCostsNothing) {
    Request<HireDisplayWorkerCommand>(1);
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Play(1);
    const float& speed = World().FindWorker(PlaceType::Worker_Display_01)->Object().Find<WalkAgent>()->speed;
    const float speedBefore = speed;
    const auto room = [&] {
        return Phase().GetFacilityUpgradeValue(PlaceType::DisplayStand_Sword_01,
                                               FacilityUpgradeType::DisplayStandCapacity);
    };
    const int roomBefore = room();
    const int gold = User().GetGold();
    Request<UpgradeWorkerCommand>(PlaceType::Worker_Display_01);
    Request<UpgradeFacilityCommand>(PlaceType::DisplayStand_Sword_01);
    EXPECT_GT(speed, speedBefore);
    EXPECT_GT(room(), roomBefore);
    EXPECT_EQ(User().GetGold(), gold);
}

TEST_F(PlayTest, ABetterCartAndASoldToolStayAsTheyAre) {
    Request<BuildOreContainerCommand>(OreType::Bronze, 1);
    Request<UpgradeOreContainerCommand>(OreType::Bronze, 1);
    EXPECT_EQ(User().GetPlace(PlaceType::OreContainer_Bronze_Room01), 2);

    const PlaceType mockup = TownLayout::GetMineToolMockupPlaceType(MineToolType::Hammer);
    Request<UnlockMineToolCommand>(MineToolType::Hammer);
    Request<BuildMineToolMockupCommand>(MineToolType::Hammer);
    EXPECT_EQ(User().GetPlace(mockup), 2);
}
