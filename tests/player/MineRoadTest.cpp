/*
 * Drives one miner through the real mine with nothing but stick input. The constructor equips him
 * and puts him in room 1, then SteerTo turns a target place into a stick direction and lets the
 * mine run until a condition on the game state holds. The test strings three such walks together,
 * and each needs the one before: the broken rock yields the ore, and the cart can be filled only
 * from what he picked up.
 */
#include "contract/MineEvents.h"
#include "goods/Rock.h"
#include "mine/MineTest.h"
#include "player/MinerTest.h"

// The road of a miner's first minutes, in the real mine: a thumb steers him from rock to ore to cart.
class MineRoadTest : public MineTest {
protected:
    MineRoadTest() {
        // The world keeps just a pointer. Taking the address here is sound because members are
        // built before the constructor's body runs, although man is declared further down.
        scene.Root().AddChild("World").Add<TestWorld>().miner = &man;
        visuals.camera.placement = {};
        user.UnlockMineTool(1);
        man.EquipMineTool(1);
        man.TeleportTo(mine->GetRoom(1)->MiningOnBoardingPoint().WorldPosition(), {});
        man.SetPlayground(PlaygroundType::UnGround_Bronze);
        man.WakeUp();
        mine->SetFocusRoom(1);
    }

    Vector3 Place() const { return man.Transform().WorldPosition(); }
    Vector3 GetMinePlayerPosition() override { return Place(); }
    Vector3 GetPlayerPosition() override { return Place(); }
    // Reads the table row of level 1, whatever level the user has reached. The row is used
    // unchecked, so the table must have one for each type asked for.
    float GetPlayerUpgradeValue(PlayerUpgradeType type) override {
        return design.TryGetPlayerUpgradeLevelData(design.GetPlayerUpgradeData(type)->ID, 1)->Value;
    }

    // Pushes the stick towards a place until something is true.
    template <class Condition> bool SteerTo(Vector3 place, float seconds, Condition isOver) {
        // Ten steps make a second, so 30 seconds allow up to 300 steps. The condition is asked
        // before a step and once more after the loop, so success in the last step still counts.
        for (int i = 0; i < seconds * 10; ++i) {
            if (isOver()) break;
            const Vector3 way = place - Place();
            // Height is left out. Within 0.3 of the place the stick rests, which also keeps the
            // division below away from a length of zero.
            const bool isThere = std::hypot(way.x, way.z) < 0.3f;
            stick = isThere ? Vector2{} : Vector2{way.x, way.z} * (1 / std::hypot(way.x, way.z));
            PlayMine(0.1f);
        }
        stick = {};
        return isOver();
    }

    PlayerHolder& holder = Create<PlayerHolder>("Player/Player");
    Vector2 stick;
    // Must stay below holder and stick: the first is used to build him, the second is read anew
    // whenever he asks for the thumb.
    PlayerEntity man{holder, *this, [this] { return stick; }};
};

TEST_F(MineRoadTest, BreaksARockPicksUpItsOreAndLoadsTheCart) {
    PlayMine(0.5f);
    const int standing = user.GetValidRocksCount(MineType::Bronze, 0);
    const SceneObject* rock = mine->GetRoom(1)->TryGetNearestMineableRock(Place());
    ASSERT_TRUE(rock);
    const Vector3 place = rock->WorldPosition();
    EXPECT_TRUE(SteerTo(place, 30, [&] { return user.GetValidRocksCount(MineType::Bronze, 0) < standing; }));
    EXPECT_GT(CountOf(MineEvent(MineEventType::AttackToRock)), 0);

    PlayMine(1.5f);  // the ore comes to lie
    for (int i = 0; i < 10 && !ores.empty(); ++i) {
        // Ore that can't be picked up yet, or no longer, is passed over. When none is left to
        // take, the loop ends before its ten tries.
        const auto lying = std::ranges::find_if(ores, [](const Ore* ore) { return ore->CanPickUp(); });
        if (lying == ores.end()) break;
        const Ore& ore = **lying;
        EXPECT_TRUE(SteerTo(ore.Object().WorldPosition(), 10, [&] { return !ore.CanPickUp(); }));
    }
    PlayMine(0.5f);
    ASSERT_TRUE(man.HasCarriedObject());

    OreContainer& cart = mine->GetOreContainer();
    EXPECT_TRUE(SteerTo(cart.GoPos4Onboarding().WorldPosition(), 15, [&] { return !man.HasCarriedObject(); }));
    EXPECT_GT(cart.Count(), 0);
    // Ties the event to the result: one report for each ore that the cart holds, neither more nor
    // fewer.
    EXPECT_EQ(CountOf(MineEvent(MineEventType::InsertOreToContainer)), cart.Count());
}
