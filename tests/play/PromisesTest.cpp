#include "PlayTest.h"
#include "guide/UnlockBeaconData.h"
#include "save/UserCacheService.h"

// A command that content asks for and the game can't carry out throws; then the player has paid for nothing.
TEST_F(PlayTest, EveryPadKeepsItsPromise) {
    auto& resources = game->bootstrap->resources;
    for (const UnlockBeaconData& pad :
         resources.Load<UnlockBeaconDataGroupSO>("Data/UnlockBeaconDataGroup.asset")->datas)
        for (const NextCommand& command : pad.completeCommands) {
            EXPECT_NO_THROW(Phase().RequestInGameCommand(command)) << ToText(pad.beacon);
            EXPECT_TRUE(PlayUntil(20, [&] { return !Phase().IsSequenceRunning(); })) << ToText(pad.beacon);
        }
    for (const char* last : {"Exit_Gold10", "Worker_Hammer", "DisplayStand_Hammer_02", "TrainingDummy_08"})
        if (const auto place = FromText<PlaceType>(last)) EXPECT_GT(User().GetPlace(*place), 0) << last;
}
