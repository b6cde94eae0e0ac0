#include "PlayTest.h"
#include "contract/GuidanceCommands.h"
#include "contract/MineCommands.h"
#include "contract/TownCommands.h"
#include "guide/UnlockBeaconData.h"
#include "save/SaveSetup.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"
#include "services/NeedSettings.h"

// A jump in the onboarding relies on what commands say they leave in a save, and so does the walk that looks for what
// nobody can reach.
TEST_F(PlayTest, EachCommandLeavesInTheSaveWhatItSays) {
    ResourceService& resources = game->bootstrap->resources;
    std::vector<NextCommand> commands;
    for (const UnlockBeaconData& pad :
         NeedSettings<UnlockBeaconDataGroupSO>(resources, "Data/UnlockBeaconDataGroup.asset").datas)
        commands.insert(commands.end(), pad.completeCommands.begin(), pad.completeCommands.end());
    const auto add = [&](const auto& command) {
        commands.push_back(std::make_shared<std::decay_t<decltype(command)>>(command));
    };
    add(UnlockMineToolCommand(MineToolType::Drill));
    add(BuildMineToolMockupCommand(MineToolType::Drill));  // it is sold, and stays so
    add(BuildTrashCanCommand());
    add(UpgradeTrainingCenterCommand(1));  // one floor less
    add(UnlockTrainingCenterCommand(2));
    add(UpgradeOreContainerCommand(OreType::Silver, 2));
    add(UpgradeFacilityCommand(PlaceType::DisplayStand_Axe_01));
    add(UpgradeFacilityCommand(PlaceType::TrainingDummy_03));
    for (int i = 0; i < 30; ++i) add(UpgradeWorkerCommand(PlaceType::Worker_Axe));  // more than he can learn
    add(ContentsUnlockCommand(ContentsUnlockType::ViewShop));

    for (const NextCommand& command : commands) {
        const InGameCommand& asked = *command;
        SCOPED_TRACE(NameOf(typeid(asked)));
        UserCacheService paper(resources, {}, [] { return 0; });
        UserDataRuntime& expected = paper.Data();
        expected = User().Data();
        command->ApplyTo(paper, resources);
        Phase().RequestInGameCommand(command);
        const UserDataRuntime& found = User().Data();
        EXPECT_EQ(found.places, expected.places);
        EXPECT_EQ(found.unlockedMineToolIDs, expected.unlockedMineToolIDs);
        EXPECT_EQ(found.equippedMineToolID, expected.equippedMineToolID);
        EXPECT_EQ(found.workerUpgradeByPlace, expected.workerUpgradeByPlace);
        EXPECT_EQ(found.facilityUpgrade, expected.facilityUpgrade);
        for (const auto& [part, isUnlocked] : expected.contentsUnlock)  // a track may have gone on and unlocked more
            EXPECT_EQ(found.contentsUnlock.GetOr(part, false), isUnlocked) << ToText(part);
    }
}
