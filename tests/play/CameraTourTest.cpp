#include "PlayTest.h"
#include "ingame/contract/CameraCommands.h"

// One place that does not exist spoils the tour; the others are shown, and then the miner can go on.
TEST_F(PlayTest, ATourShowsAllItsPlacesOrNone) {
    const auto tour = std::make_shared<CameraMultiFocusCommand>();
    tour->targets.resize(2);
    tour->targets[0].placeType = PlaceType::OreStand_Bronze;
    Phase().RequestInGameCommand(tour);
    EXPECT_FALSE(Phase().GetCameraFollow()->IsPingPongPlaying());

    const auto whole = std::make_shared<CameraMultiFocusCommand>(*tour);
    whole->targets[1].placeType = PlaceType::Entrance_Silver;
    Phase().RequestInGameCommand(whole);
    EXPECT_TRUE(Phase().GetCameraFollow()->IsPingPongPlaying());
    EXPECT_TRUE(PlayUntil(20, [&] { return !Phase().IsSequenceRunning(); }));
    const Vector3 before = Miner();
    WalkTo(before + Vector3{1, 0, -1}, 2);
    EXPECT_GT((Miner() - before).Length(), 0.5f);
}
