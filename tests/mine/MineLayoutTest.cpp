/*
 * Plays through the mine as a whole: which rooms are filled, what the save keeps of rocks and ore,
 * the gates, the endless rock and the cart on its rails. The focus room decides what stands in the
 * scene, while the user's data outlives it, so a room can be emptied and filled again from there.
 * Filling and riding take time, so the tests play some seconds before they look. Places that are
 * bought must be set in the user's data before the mine loads or the cart sets off.
 */
#include <nlohmann/json.hpp>

#include "MineTest.h"
#include "contract/MineAttacker.h"
#include "contract/MineEvents.h"
#include "contract/TradeEvents.h"
#include "data/names/FieldRewardOfferTriggerType.h"
#include "data/names/MineToolType.h"
#include "data/names/RockDestructionCause.h"
#include "engine/graphics/Visual.h"
#include "mine/GateOcclusionTrigger.h"
#include "mine/ImmortalRock.h"
#include "mine/TeleportCave.h"
#include "save/UserDataRuntime.h"
#include "shop/Door.h"

class MineLayoutTest : public MineTest {
protected:
    // Rooms are numbered from 1, but the save and the design data count them from 0.
    int CountStanding(int roomNo) { return user.GetValidRocksCount(MineType::Bronze, roomNo - 1); }
    int CountActive(const std::string& name) {
        int count = 0;
        mine->Object().VisitTree([&](SceneObject& object) { count += object.name == name && object.IsActive(); });
        return count;
    }
};

TEST_F(MineLayoutTest, OnlyTheRoomOfTheMinerAndItsNeighboursAreFilled) {
    EXPECT_EQ(CountActive("Rock"), 0);
    mine->SetFocusRoom(2);
    // The focus room is filled at once, before any time has passed. Its neighbours follow while
    // the mine plays, which is why 3 s go by before they are checked.
    EXPECT_EQ(CountActive("Rock"), design.GetMineLayoutDesignData(MineType::Bronze)->GetRoomRockCount(1));
    PlayMine(3);
    EXPECT_TRUE(mine->GetRoom(1)->IsLoaded() && mine->GetRoom(3)->IsLoaded());
    EXPECT_FALSE(mine->GetRoom(4)->IsLoaded());
    mine->SetFocusRoom(4);
    PlayMine(3);
    // Room 3 stays because it is next to room 4; rooms 1 and 2 are now too far away.
    EXPECT_FALSE(mine->GetRoom(1)->IsLoaded() || mine->GetRoom(2)->IsLoaded());
    EXPECT_TRUE(mine->GetRoom(3)->IsLoaded() && mine->GetRoom(4)->IsLoaded());
    mine->ReleaseAllRoomVisuals();
    EXPECT_EQ(CountActive("Rock") + CountActive("Cave_tile01"), 0);
}

TEST_F(MineLayoutTest, AFocusThatMovesOnLeavesNoRoomHalfFilled) {
    mine->SetFocusRoom(1);
    PlayMine(0.1f);
    // Room 2 has had just 0.1 s to fill as a neighbour of room 1. It has to stop and give back
    // what it had, or its rocks would show up in the count at the end.
    mine->SetFocusRoom(4);
    EXPECT_EQ(mine->GetRoom(2)->IsLoaded(), false);
    PlayMine(3);
    EXPECT_TRUE(mine->GetRoom(3)->IsLoaded());
    const auto* bronze = design.GetMineLayoutDesignData(MineType::Bronze);
    EXPECT_EQ(CountActive("Rock"), bronze->GetRoomRockCount(2) + bronze->GetRoomRockCount(3));
}

TEST_F(MineLayoutTest, BrokenRocksStayBrokenAndTheirOreStaysWhereItLies) {
    miner = mine->GetRoom(1)->ContainerCreatePoint();
    mine->SetFocusRoom(1);
    PlayMine(0.5f);
    const int before = CountStanding(1);
    mine->BreakFirstUnclearedRoomRocks();
    // The count comes from the save, so the rocks are gone there at once and not merely in the
    // scene.
    EXPECT_EQ(CountStanding(1), 0);
    EXPECT_GT(before, 0);
    PlayMine(3);
    const std::size_t lying = ores.size();
    EXPECT_GT(lying, 0);
    const Vector3 place = ores.front()->Object().WorldPosition();
    mine->ReleaseAllRoomVisuals();
    EXPECT_EQ(ores.size(), 0);
    mine->SetFocusRoom(1);
    // Filling the room again brings the ore back from the save and leaves the broken rocks out.
    EXPECT_EQ(ores.size(), lying);
    EXPECT_EQ(CountActive("Rock"), 0);
    const Vector3 moved = ores.front()->Object().WorldPosition() - place;
    // Height is left out of the comparison; on the ground the ore may be off by less than 1 cm.
    EXPECT_LT(std::hypot(moved.x, moved.z), 0.01f);
}

TEST_F(MineLayoutTest, ARoomOpensOnce) {
    // Room 1 is open from the start, and a number beyond the last room is refused in the same way
    // as a second purchase.
    EXPECT_FALSE(mine->UnlockRoom(1));
    EXPECT_TRUE(mine->UnlockRoom(2));
    EXPECT_FALSE(mine->UnlockRoom(2));
    EXPECT_EQ(user.GetPlace(PlaceType::Entrance_Bronze_Room02), 1);
    EXPECT_FALSE(mine->UnlockRoom(99));
}

TEST_F(MineLayoutTest, KnowsInWhichRoomAPlaceIs) {
    for (int roomNo = 1; roomNo <= mine->RoomCount(); ++roomNo) {
        EXPECT_EQ(mine->GetRoomNoAtWorldPosition(mine->GetRoom(roomNo)->ContainerCreatePoint()), roomNo);
        EXPECT_EQ(mine->GetRoomNo(mine->GetTeleportExit(roomNo)), roomNo);
    }
    // This point lies in none of the rooms. The answer is then the focus room, as the same point
    // gives 3 once the focus has moved there.
    EXPECT_EQ(mine->GetRoomNoAtWorldPosition({0, 0, -500}), 1);
    mine->SetFocusRoom(3);
    EXPECT_EQ(mine->GetRoomNoAtWorldPosition({0, 0, -500}), 3);
}

// The beam over the gate would hide him.
TEST_F(MineLayoutTest, OneSeesTheMinerInTheGate) {
    const auto& gates = mine->Object().FindInChildren<GateOcclusionTrigger>();
    ASSERT_EQ(static_cast<int>(gates.size()), mine->RoomCount() - 1);
    SceneObject& gate = gates.front()->Object();
    const auto isShown = [&](const std::string& part) {
        for (const Visual* visual : gate.FindInChildren<Visual>())
            if (visual->Object().name == part) return visual->IsEnabled();
        // A part that isn't there ends the test, so a changed name can't pass for a hidden beam.
        throw std::out_of_range(part);
    };
    mine->GetRoom(2)->ApplyOpenState(true);
    PlayMine(2);
    SceneObject& walker = templates.Create("miner", scene.Root());
    // He stands 4 m before the gate, in it, and 4 m behind it. The beam gives way to its ends in
    // the middle case and must return after it.
    for (const float way : {-4, 0, 4}) {
        walker.SetWorldPosition(gate.WorldPosition() + Vector3{0, 0, way});
        PlayMine(0.1f);
        EXPECT_EQ(isShown("Beam"), way != 0);
        EXPECT_EQ(isShown("BeamEnds"), way == 0);
    }

    const char* both = R"({"sourceRenderer": "Beam", "overlayRenderers": ["BeamEnds"],
                           "hideSourceRendererWhileOverlayVisible": false})";
    // Overwrites the fields of this one gate, so that the beam stays while its ends are shown. It
    // shows that the hiding depends on the setting and not on the overlay.
    Fields::Fill(*gates.front(), "Gate", Json::parse(both), gate);
    walker.SetWorldPosition(gate.WorldPosition());
    PlayMine(0.1f);
    EXPECT_TRUE(isShown("Beam") && isShown("BeamEnds"));
}

TEST_F(MineLayoutTest, OffersHaveTheirPlaceInARoomAndKnowWhatIsInTheirWay) {
    mine->SetFocusRoom(2);
    const MineRoom& room = *mine->GetRoom(2);
    const auto& bronze = design.GetMineLayoutDesignData(MineType::Bronze)->Rooms[1];
    ASSERT_TRUE(room.FieldRewardOfferArea());
    const FieldRewardOfferAreaData& area = *room.FieldRewardOfferArea();
    const int last = area.PointCount() - 1;
    const Vector3 begin = area.GetWorldPoint(0), end = area.GetWorldPoint(last);
    EXPECT_TRUE(room.ContainsWorldPosition(begin) && room.ContainsWorldPosition(end));
    const FieldRewardOfferPlacementConfig& config = *design.GetFieldRewardOfferPlacementConfig();
    const float toEdges = config.samplePointSpacing;  // half of it to each
    // A grid cell is 3 m wide. The points lie in the middle of their share of the area, so from
    // first to last they span the padded width less one spacing: 12 m of points 1 m apart would
    // span 11 m.
    EXPECT_NEAR(end.x - begin.x, bronze.Columns * 3 - 2 * config.mineSidePadding - toEdges, 0.1f);
    EXPECT_NEAR(end.z - begin.z, bronze.Rows * 3 - config.mineEntrancePadding - config.mineExitPadding - toEdges, 0.1f);

    std::vector<FieldRewardOfferMineObstacle> obstacles;
    room.CollectFieldRewardOfferObstacles(obstacles);
    const auto countOf = [&](FieldRewardOfferMineObstacleType type) {
        return static_cast<std::size_t>(std::ranges::count(obstacles, type, &FieldRewardOfferMineObstacle::type));
    };
    EXPECT_EQ(countOf(FieldRewardOfferMineObstacleType::Rock), bronze.Rocks.size());
    EXPECT_EQ(countOf(FieldRewardOfferMineObstacleType::BombBarrel), bronze.BombBarrels.size());
    EXPECT_EQ(countOf(FieldRewardOfferMineObstacleType::Beacon), 1U);  // the way out; there are no pads yet
}

TEST_F(MineLayoutTest, WhatTheEndlessRockGivesStaysUntilThePileIsEnormous) {
    // The place must be bought before Load(), which sets up the rock.
    user.SetPlace(PlaceType::ImmortalRock_Bronze, 1);
    mine->Load();
    mine->SetFocusRoom(mine->RoomCount());
    auto& rock = mine->GetImmortalRockObject()->Need<ImmortalRock>();
    MineRoom& room = *mine->GetRoom(mine->RoomCount());
    // A special ore is laid down first, by hand, to be the oldest in the pile.
    room.Loot().DropOre(OreType::SpecialBronze, rock.Object().WorldPosition() + Vector3{2, 1, -2}, {});
    SceneObject& drill = scene.Root().AddChild("Drill", rock.Object().WorldPosition() - Vector3{0, 0, 1});
    const MineAttacker attacker(MineAttackerType::Player, drill, MineToolType::Drill, RockDestructionCause::Unknown);
    const int perOre = design.GetMineLayoutDesignData(MineType::Bronze)->ImmortalRocks.front().RequireDamage;
    // Damage is turned into ore at a fixed rate, so this one blow is worth 225 pieces, and 226 lie
    // there with the special one.
    rock.TakeDamage(225 * perOre, attacker);
    EXPECT_EQ(ores.size(), 226U) << "all that the blow has earned";
    PlayMine(2);
    const FieldRewardOfferTriggerEvent muchOre(FieldRewardOfferTriggerType::DroppedOre);
    EXPECT_EQ(CountOf(muchOre), 1) << "only the other one counts for gifts";

    // Without a limit there would be 226 + 30 * 225 = 6976 pieces. The pile stops at 5001 by
    // refusing new ore, not by removing old, so the special one is still in front.
    for (int blow = 0; blow < 30; ++blow) rock.TakeDamage(225 * perOre, attacker);
    EXPECT_EQ(ores.size(), 5001U);
    EXPECT_EQ(user.GetDroppedOres(MineType::Bronze, room.RoomIndex()).Size(), 5001U);
    EXPECT_EQ(ores.front()->Type(), OreType::SpecialBronze) << "nothing ever goes";
    PlayMine(2);
    const auto seen = [&] {
        // The first child is the part one sees. It can be switched off while the ore itself
        // remains in the pile and in the save.
        return std::ranges::count_if(ores, [](const Ore* one) { return one->Object().Children().front()->IsActive(); });
    };
    const auto seenOfPile = seen();
    EXPECT_LT(seenOfPile, 1000) << "the others lie below them, and cost nothing";
    for (int i = 0; i < 3; ++i) ores[i]->ToIdle();
    EXPECT_GE(seen(), seenOfPile) << "others come to light";
    // Worth ten pieces, but three places are free, so the number in the save returns to 5001 and
    // goes no higher.
    rock.TakeDamage(10 * perOre, attacker);
    EXPECT_EQ(user.GetDroppedOres(MineType::Bronze, room.RoomIndex()).Size(), 5001U) << "he has made room for three";
}

TEST_F(MineLayoutTest, OreAndStarOreOfASavedGameLieThereThoughTheyHaveTheSameNumbers) {
    // Both kinds use the numbers 0 to 4. If the loot were kept by number alone, one kind would
    // push out the other and 5 would be left of the 10.
    for (int uid = 0; uid < 5; ++uid) {
        user.SetOre(MineType::Bronze, 0, uid, {}, OreType::Bronze);
        user.SetMineral(MineType::Bronze, 0, uid, {});
    }
    mine->SetFocusRoom(1);
    EXPECT_EQ(mine->GetRoom(1)->Loot().all.Size(), 10U);
}

TEST_F(MineLayoutTest, TheEndlessRockWithRareOreIsSeenAmongItsNeighbours) {
    user.SetPlace(PlaceType::ImmortalRock_Bronze, 1);
    mine->Load();
    mine->SetFocusRoom(mine->RoomCount());
    int rareOnes = 0;
    for (ImmortalRock* rock : mine->Object().FindInChildren<ImmortalRock>()) {
        const MineAttacker attacker(MineAttackerType::Player, rock->Object(), MineToolType::Drill,
                                    RockDestructionCause::Unknown);
        rock->TakeDamage(1000, attacker);
        // The last ore is the one this rock has just given, so its type tells whether the rock is
        // the rare one. The colour of the outline must agree for the others too.
        const bool isRare = IsSpecial(ores.back()->Type());
        rareOnes += isRare;
        EXPECT_EQ(rock->Object().Need<Visual>().Current().ink.green != Figure::darkInk.green, isRare);
    }
    EXPECT_EQ(rareOnes, 1);
}

TEST_F(MineLayoutTest, TheCartTakesItsOreToTheTownAndComesBack) {
    OreContainer& cart = mine->GetOreContainer();
    const Vector3 place = cart.Object().WorldPosition();
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(cart.TryTake(NewOre(), nullptr));
    PlayMine(1);
    mine->RailSystem().PlayExitTransfer();
    // The change comes in the middle of the ride and must neither lose the five ores nor leave the
    // cart somewhere on its way.
    mine->RailSystem().ApplyState(2);  // a better one is paid for meanwhile
    EXPECT_FALSE(cart.CanTakeOre());
    PlayMine(8);
    EXPECT_EQ(stand.Count(), 5);
    EXPECT_EQ(cart.Count(), 0);
    EXPECT_TRUE(cart.CanTakeOre());
    // The place must be exactly the same, or the cart would wander a little with each ride.
    EXPECT_EQ(cart.Object().WorldPosition(), place);
    EXPECT_EQ(CountOf(MineEvent(MineEventType::CompleteOreContainerTransfer)), 1);
}

TEST_F(MineLayoutTest, ACartThatDoesNotSwayComesBackAllTheSame) {
    // With both steps at 0 there is no swaying at the stop, and the ride must still come to its
    // end and open the cart for ore.
    static const MineRailConfig steady{.brakeStepMin = 0, .brakeStepMax = 0};
    OreContainer& cart = mine->GetOreContainer();
    cart.ApplyRailConfig(steady);
    mine->RailSystem().PlayExitTransfer();
    PlayMine(9);
    EXPECT_TRUE(cart.CanTakeOre());
}

TEST_F(MineLayoutTest, AFullCartSetsOffByItself) {
    OreContainer& cart = mine->GetOreContainer();
    // The last round is one more than fits and is refused. Nobody calls PlayExitTransfer() here:
    // being full is enough to send the cart off.
    for (int i = 0; i < cart.Capacity() + 1; ++i) EXPECT_EQ(cart.TryTake(NewOre(), nullptr), i < cart.Capacity());
    EXPECT_EQ(CountOf(MineEvent(MineEventType::TransferOreContainer)), 1);
}

TEST_F(MineLayoutTest, ANewPlaceForTheCartIsReachedThroughTheRoomsBetween) {
    user.SetPlace(PlaceType::OreContainer_Bronze_Room03, 1);
    mine->RailSystem().PlayCreate(3);
    // The way to room 3 is longer, so it gets 15 s where a ride into room 1 gets 5 s in the tests
    // below.
    PlayMine(15);
    EXPECT_EQ(mine->GetOreContainer().Object().WorldPosition(), mine->GetRoom(3)->ContainerCreatePoint());
    EXPECT_TRUE(mine->GetOreContainer().CanTakeOre());
}

TEST_F(MineLayoutTest, ARidingCartBreaksWhatIsInItsWay) {
    // No cart may stand in room 1 yet, as its arrival is what is tested.
    user.SetPlace(PlaceType::OreContainer_Bronze_Room01, 0);
    mine->SetFocusRoom(1);
    miner = mine->GetRoom(1)->ContainerCreatePoint();
    const int before = CountStanding(1);
    auto* rock = mine->GetRoom(1)->TryGetNearestMineableRock(miner);
    // Puts the rock on the way of the cart, 4 m after its start. The half second that follows
    // shows that moving it there breaks nothing, so the later loss of exactly one rock is due to
    // the ride.
    rock->SetWorldPosition(mine->GetRoom(1)->ContainerStartPoint() + Vector3{0, 0, 4});
    PlayMine(0.5f);
    EXPECT_EQ(CountStanding(1), before);
    user.SetPlace(PlaceType::OreContainer_Bronze_Room01, 1);
    mine->RailSystem().PlayCreate(1);
    PlayMine(5);
    EXPECT_EQ(CountStanding(1), before - 1);
}

TEST_F(MineLayoutTest, ARidingCartGetsNoOreOutOfTheEndlessRock) {
    user.SetPlace(PlaceType::ImmortalRock_Bronze, 1);
    mine->Load();
    SceneObject& rock = *mine->GetImmortalRockObject();
    ASSERT_TRUE(rock.Need<ImmortalRock>().CanBeMined());
    // The rock could be mined and lies where an ordinary one would be broken, yet the ride must
    // not earn ore from it.
    rock.SetWorldPosition(mine->GetRoom(1)->ContainerStartPoint() + Vector3{0, 0, 4});
    mine->RailSystem().PlayCreate(1);
    PlayMine(5);
    EXPECT_EQ(ores.size(), 0U);
}

// The phase may end and begin again within one run.
TEST_F(MineLayoutTest, CanBeBuiltAgain) {
    mine->SetFocusRoom(1);
    PlayMine(1);
    // Both counts must come out the same again. Parts left over from the first mine would make
    // them larger, and parts that were not set up anew would make them smaller.
    const int tiles = CountActive("Cave_tile01"), floors = CountActive("Floor");
    mine->CleanUp();
    resources.Release(mine);
    Start();
    mine->SetFocusRoom(1);
    PlayMine(1);
    EXPECT_EQ(CountActive("Cave_tile01"), tiles);
    EXPECT_EQ(CountActive("Floor"), floors);
}
