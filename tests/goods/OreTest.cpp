/*
 * Drives pieces of ore, and one mineral, through their life: thrown out by Drop, lying ready to be
 * picked up, kicked, carried and given back to the pool. The fixture is itself the context they
 * are initialised with, so it answers where the player is and counts the registered ore. Time
 * mostly passes through Watch, called between an action and its checks. Floor, rock and miner are
 * colliders in the same scene, because landing and touching come out of the physics.
 */
#include "TestGame.h"
#include "contract/IMineInteractor.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "goods/Mineral.h"
#include "goods/Ore.h"
#include "save/SnapshotEntries.h"

class OreTest : public TestGame {
protected:
    OreTest() {
        // The box is 10 high around y = -5, so its top lies at y = 0 and the heights in the tests
        // count from the ground.
        Collider::AddTo(scene.Root().AddChild("Floor"),
                        {.layer = "Ground", .centre = {0, -5, 0}, .size = {60, 10, 60}});
    }

    Ore& Make(OreType type = OreType::Bronze) {
        auto& ore = *resources.Get<Ore>("Ore/Ore.prefab");
        ore.Initialize(*this, type, ids.Next());
        return ore;
    }
    void Watch(RockLoot& loot, float seconds) {
        // Rounding gives whole frames: 0.7 s make 42. The loot gets its Tick by hand after the
        // frame, because RegisterOre below only counts.
        for (int i = 0; i < std::lround(seconds * 60); ++i) {
            Frame(1 / 60.0f);
            loot.Tick(1 / 60.0f);
        }
    }

    Vector3 GetPlayerPosition() override { return player; }
    void RegisterOre(Ore&) override { ++oreCount; }
    void UnRegisterOre(Ore&) override { --oreCount; }

    Vector3 player;
    int oreCount = 0;
};

TEST_F(OreTest, JumpsOutFallsAndIsThereForTheMinerAfterAMoment) {
    Ore& ore = Make();
    int landings = 0;
    const Subscription landed = ore.OnDroppedEnter.Subscribe([&](RockLoot&) { ++landings; });
    ore.Drop({0, 0.6f, 0}, {0.3f, 1, 0});
    Watch(ore, 0.2f);
    EXPECT_GT(ore.Object().Position().y, 0.8f);
    // 12 and 42 frames make 0.9 s, when it cannot be taken yet; 12 more make 1.1 s, when it can.
    // The wait has to end between the two.
    Watch(ore, 0.7f);
    EXPECT_FALSE(ore.CanPickUp());
    Watch(ore, 0.2f);
    EXPECT_TRUE(ore.CanPickUp());
    EXPECT_TRUE(ore.IsMiningDrop());
    EXPECT_EQ(landings, 1);
    EXPECT_NEAR(ore.Object().Position().y, 0.15f, 0.02f);
}

TEST_F(OreTest, OfOneKindLooksNowLikeThisNowLikeThat) {
    for (const OreType type : {OreType::Bronze, OreType::Silver, OreType::Gold, OreType::Stone}) {
        std::set<std::string> shapes;
        // Each new piece draws its own shape. If the three were equally likely, 30 draws would
        // miss one of them about once in 60000 tries.
        for (int i = 0; i < 30; ++i) shapes.insert(Make(type).Object().Need<Visual>().Model());
        EXPECT_EQ(shapes.size(), 3u) << ToText(type);
    }
}

TEST_F(OreTest, CastsAShadowOnlyWhereItWasMined) {
    Ore& ore = Make();
    auto& look = ore.Object().Need<Visual>();
    ore.SetMineRoomAddress(MineType::Bronze, 0);
    EXPECT_TRUE(look.Current().castsShadow);
    ore.SetStableAddress(PlaceType::OreStand_Bronze);
    EXPECT_FALSE(look.Current().castsShadow);
}

TEST_F(OreTest, ComesToLieOnTheGroundAndBesideWhateverStandsThere) {
    Collider::AddTo(scene.Root().AddChild("Rock", {5, 0, 0}),
                    {.layer = "Rock", .centre = {0, 0.6f, 0}, .radius = 0.9f});
    const Ore& ore = Make();
    // The second place is inside the rock, 0.2 from its middle, so the ore is pushed out along x
    // by the rock's radius and its own 0.15, to 6.05.
    const Vector3 free = ore.RestingPlaceNear({2, 0, 0}), beside = ore.RestingPlaceNear({5.2f, 0, 0});
    EXPECT_EQ(free, (Vector3{2, 0.15f, 0}));
    EXPECT_NEAR(beside.x, 5 + 0.9f + 0.15f, 0.01f);
    EXPECT_NEAR(beside.y, 0.15f, 0.001f);
}

TEST_F(OreTest, BobsStraightUpOnlyNearTheMiner) {
    Ore& ore = Make();
    ore.Restore({5, 0.2f, 0});
    const SceneObject& look = *ore.Object().Children().front();
    Watch(ore, 1);
    EXPECT_GT(look.WorldPosition().y, 0.25f);
    EXPECT_NEAR(look.WorldPosition().x, 5, 1e-4f);
    // The miner was 5 away and is now 11 away, where the look has to keep exactly the place it
    // had.
    player = {-6, 0, 0};
    const Vector3 before = look.WorldPosition();
    Watch(ore, 1);
    EXPECT_EQ(look.WorldPosition(), before);
}

TEST_F(OreTest, LiesStillOnAWeakDevice) {
    Game weak({.machine = {.SystemMemorySize = 2000}});
    auto& ore = *weak.bootstrap->resources.Get<Ore>("Ore/Ore.prefab");
    ore.Initialize(*this, OreType::Bronze, 1);
    ore.Restore({5, 0.2f, 0});
    const Vector3 before = ore.Object().Children().front()->WorldPosition();
    // The player is as near as in the test above, so only the small memory given to this machine
    // can explain that nothing moves.
    ore.Tick(1);
    EXPECT_EQ(ore.Object().Children().front()->WorldPosition(), before);
    weak.scene.Root().Destroy();
}

TEST_F(OreTest, KickedItRollsAwayAndCanBePickedUpWhereItStops) {
    Ore& ore = Make();
    ore.Restore({0, 0.15f, 0});
    int landings = 0;
    const Subscription landed = ore.OnDroppedEnter.Subscribe([&](RockLoot&) { ++landings; });
    ore.Kick({0, 3, 0});  // no direction at all, so forward
    EXPECT_TRUE(ore.CanKick());
    EXPECT_FALSE(ore.CanPickUp());
    Watch(ore, 0.8f);
    EXPECT_TRUE(ore.CanPickUp());
    EXPECT_FALSE(ore.IsMiningDrop());
    EXPECT_EQ(landings, 1);
    EXPECT_GT(ore.Object().Position().z, 0.5f);
    EXPECT_NEAR(ore.Object().Position().x, 0, 1e-4f);

    // Picked up, it is idle, and a kick does nothing to idle ore.
    ore.ToIdle();
    ore.Kick({1, 0, 0});
    EXPECT_FALSE(ore.CanKick());
}

TEST_F(OreTest, TellsThatItIsTakenOnlyIfItLayThere) {
    Ore& ore = Make();
    int exits = 0;
    const Subscription taken = ore.OnDroppedExit.Subscribe([&](RockLoot& one) {
        ++exits;
        // The event comes before the state changes, so a listener still finds ore that can be
        // picked up.
        EXPECT_TRUE(one.CanPickUp());
    });
    // Ore in the air does not lie anywhere yet, so taking it tells nothing. Further down the
    // second ToIdle finds it idle already, which leaves one exit in all.
    ore.Drop({}, {});
    ore.ToIdle();
    EXPECT_EQ(exits, 0);
    ore.ToDropped();
    ore.ToIdle();
    ore.ToIdle();
    EXPECT_EQ(exits, 1);
}

TEST_F(OreTest, OnlyFeetThatTouchItWhereItLiesKickIt) {
    struct Feet final : Component, IMineInteractor {
        SceneObject& Transform() const override { return Object(); }
        void Interaction(Ore&) override { ++touched; }
        int touched = 0;
    };
    SceneObject& miner = scene.Root().AddChild("Miner", {3, 0, 0});
    Feet& feet = miner.Add<Feet>();
    Collider::AddTo(miner, {.layer = "Reach", .isTrigger = true, .radius = 0.3f});
    Ore& ore = Make();
    ore.Object().SetPosition({0, 0.1f, 0});
    ore.ToIdle();
    miner.SetPosition({});
    Watch(ore, 0.1f);
    EXPECT_EQ(feet.touched, 0);
    // He steps away before the ore is made to lie there, so that the touch that counts begins
    // while it lies.
    miner.SetPosition({3, 0, 0});
    ore.ToDropped();
    Watch(ore, 0.1f);
    miner.SetPosition({});
    Watch(ore, 0.1f);
    EXPECT_EQ(feet.touched, 1);
}

TEST_F(OreTest, ASavedGameKnowsOfItOnlyWhileSomebodyHasIt) {
    Ore& ore = Make(OreType::SpecialGold);
    ore.SetMineRoomAddress(MineType::Gold, 2);
    ore.SetMineRoomDropDiff({1, 2});
    // An address alone does not make it worth saving. That begins with MarkMinePlayerCarry and
    // ends when SetStableAddress gives it a stand.
    EXPECT_FALSE(ore.TryCaptureMisplaced());
    ore.MarkMinePlayerCarry();
    const auto carried = ore.TryCaptureMisplaced().value();
    EXPECT_EQ(carried.addressType, AddressType::MineRoom);
    EXPECT_EQ(carried.mineType, MineType::Gold);
    EXPECT_EQ(carried.roomIndex, 2);
    EXPECT_EQ(carried.diff, (Vector2{1, 2}));
    ore.SetStableAddress(PlaceType::OreStand_Gold);
    EXPECT_FALSE(ore.TryCaptureMisplaced());
}

TEST_F(OreTest, TheNextOneFromThePoolIsAsNew) {
    Ore& first = Make(OreType::SpecialSilver);
    first.SetMisplaced(MisplacedOreState::TownCarry, PlaceType::OreStand_Silver);
    // It goes back misplaced and in mid-air, so that whatever was kept over would show in the
    // second piece, which is the same object.
    first.Drop({1, 1, 1}, {0, 1, 0});
    first.Release();
    EXPECT_EQ(oreCount, 0);
    EXPECT_TRUE(first.Object().Children().empty());

    Ore& second = Make(OreType::Stone);
    EXPECT_EQ(&second, &first);
    EXPECT_EQ(oreCount, 1);
    EXPECT_FALSE(second.CanKick() || second.CanPickUp() || second.IsMiningDrop());
    EXPECT_EQ(second.Address(), GoodsAddress());
    EXPECT_FALSE(second.TryCaptureMisplaced());
}

TEST_F(OreTest, AMineralFallsLikeOre) {
    auto& mineral = *resources.Get<Mineral>("Mineral/Mineral.prefab");
    mineral.Initialize(*this, 7);
    mineral.Drop({0, 0.6f, 0}, {0, 1, 0});
    Watch(mineral, 1.1f);
    EXPECT_TRUE(mineral.CanPickUp());
    mineral.ToIdle();
    mineral.Release();
    EXPECT_THROW(mineral.ToDropped(), std::logic_error);
}
