/*
 * Lets the miner live through short scenes and checks what can be seen of him: his place, his
 * animation state, the hits on rocks, his load and the events he raises. The scenes cover walking,
 * digging, collecting ore, dynamite and buffs. Most set up the ground, place something near the
 * origin and let time pass, because he digs and picks up by himself. Calls such as
 * ReturnCarriedOreList change what he holds, so the order of the checks matters.
 */
#include "MinerTest.h"
#include "beacons/UnlockBeaconBase.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/MineToolData.h"
#include "goods/Dynamite.h"
#include "goods/MineTool.h"
#include "goods/Mineral.h"
#include "goods/Product.h"
#include "player/PlayerGoldAbsorbEffect.h"

TEST_F(MinerTest, WalksInTheFrameInWhichTheThumbPointsAndStandsWhenItLetsGo) {
    stick = {0, 1};
    // A single frame has to move him already; a start delayed by one frame would fail here.
    Play(1 / 60.0f);
    EXPECT_GT(Place().z, 0);
    Play(1);
    EXPECT_EQ(Movement(), "Player_Walk");
    const Vector3 place = Place();
    stick = {};
    Play(0.5f);
    EXPECT_NEAR(Place().z, place.z, 0.001f);
    EXPECT_EQ(Movement(), "Player_IDLE");
}

TEST_F(MinerTest, TurnsToWhereHeWalksWithoutGoingTheLongWay) {
    // From 170 to -170 degrees it is 20 degrees across 180, but 340 the other way. On the short
    // way the angle never drops below 170 in size, and the limit of 169 leaves room for rounding.
    miner.TeleportTo({}, {0, 170, 0});
    stick = Vector2{-0.17f, -0.98f};  // to -170 degrees
    for (int i = 0; i < 30; ++i) {
        Play(1 / 60.0f);
        EXPECT_GE(std::abs(std::remainder(Heading(), 360.0f)), 169);
    }
    // 190 is the same direction as -170. He may still be about 10 degrees off when he walks
    // straight on.
    EXPECT_NEAR(std::remainder(Heading() - 190, 360.0f), 0, 10.1f);
}

TEST_F(MinerTest, TellsTheTownOfEveryTwoMetresAndTheMineOfEveryFrame) {
    stick = {0, 1};
    Play(2);
    const int told = CountOf(MasterEvent(MasterEventType::MoveStart));
    // The cast rounds down: at 7.5 metres he has passed 2, 4 and 6, which makes three reports.
    EXPECT_EQ(told, static_cast<int>(Place().z / 2));
    EnterMine();
    Play(0.5f);
    // Half a second has 30 frames. The stick is still pushed from before, so each of them adds a
    // report.
    EXPECT_EQ(CountOf(MasterEvent(MasterEventType::MoveStart)), told + 30);
}

TEST_F(MinerTest, HisStepsSoundAsTheGroundDoes) {
    auto& floor = scene.Root().FindChild("Floor")->Need<GroundEntity>();
    // Runs through all named ground types, so a newly added one without a known sound fails here
    // under its own name.
    for (const auto& [type, name] : NamesOf(EGroundType{})) {
        floor.groundType = type;
        const auto step = miner.GetFootstepSoundData();
        ASSERT_TRUE(step) << name;
        EXPECT_TRUE(GroundEntity::IsFootstepKey(step->key));
        EXPECT_TRUE(scene.services.Get<SoundService>().SecondsOf(step->key)) << step->key;
        EXPECT_EQ(step->volume, type == EGroundType::OnGround_Wood ? 0.2f : 0.1f);
    }
    // Ground that isn't walkable gives no step at all, whatever its type, hence the empty result.
    floor.isWalkable = false;
    EXPECT_FALSE(miner.GetFootstepSoundData());
}

TEST_F(MinerTest, AsleepHeIgnoresTheThumbButCanBeWalked) {
    miner.Sleep();
    stick = {0, 1};
    Play(0.5f);
    EXPECT_EQ(Place().z, 0);
    const float duration = miner.GetAutoMoveDuration({3, 0, 0});
    scene.Run(miner.AutoMoveToAsync({3, 0, 0}));
    // The extra 0.05 seconds are about three frames, enough for the walk to end and the standing
    // animation to take over.
    Play(duration + 0.05f);
    EXPECT_NEAR(Place().x, 3, 0.01f);
    EXPECT_EQ(Movement(), "Player_IDLE");
}

TEST_F(MinerTest, WalkedThroughAMineHeStandsWithFreeArmsWhateverIsInHisBackpack) {
    EnterMine();
    // At 0.3 the ore is within reach, so he takes it without being steered. The check below makes
    // sure that the walk really happens with a load.
    AddOre({0, 0, 0.3f});
    Play(1);
    ASSERT_TRUE(miner.HasCarriedObject());
    miner.Sleep();
    scene.Run(miner.AutoMoveToAsync({3, 0, 0}));
    Play(miner.GetAutoMoveDuration({3, 0, 0}) + 0.05f);
    EXPECT_EQ(Movement(), "Player_IDLE");
}

TEST_F(MinerTest, DigsByHimselfAtTheRockBeforeHim) {
    EnterMine();
    TestRock& near = AddRock({0, 0, 1.5f});
    TestRock& far = AddRock({0, 0, 6});
    Play(4);
    EXPECT_GE(near.hits, 2);
    EXPECT_EQ(far.hits, 0);
    // One event for each blow that landed. The far rock, 6 away, must not have drawn any.
    EXPECT_EQ(CountOf(MineEvent(MineEventType::AttackToRock)), near.hits);
    EXPECT_EQ(Movement(), "Player_Pickaxe");
}

TEST_F(MinerTest, TurnsToWhateverRockHeTouchesWithAnyTool) {
    EnterMine();
    for (const MineToolType tool : {MineToolType::Pickaxe, MineToolType::Hammer, MineToolType::Drill}) {
        miner.EquipMineTool(design.GetMineToolData(tool)->ID);
        for (const float side : {0, 90, 180, 270}) {
            // Puts him back at the origin with heading 0, so that for each side he has to turn by
            // the full angle again.
            miner.TeleportTo({}, {});
            TestRock& rock = AddRock(Placement::Turned({0, side, 0}).forward * 1.1f);
            Play(2);
            EXPECT_GT(rock.hits, 0) << ToText(tool) << " " << side;
            // The remainder folds the difference into -180 to 180: a heading of -90 against the
            // side 270 gives -360, which counts as 0.
            EXPECT_LT(std::abs(std::remainder(Heading() - side, 360.0f)), 10.1f) << ToText(tool) << " " << side;
            rock.Object().Destroy();
            // Gives him a moment without a rock, so that the next one is found afresh.
            Play(0.3f);
        }
    }
}

TEST_F(MinerTest, PushedAgainstARockHeStandsAndDigsAndWalksAwayWhenPulled) {
    EnterMine();
    TestRock& rock = AddRock({0, 0, 2.5f});
    stick = {0, 1};
    Play(3);
    EXPECT_GE(rock.hits, 1);
    const Vector3 place = Place();
    Play(0.5f);
    // Compared exactly: the thumb still pushes, yet he must not creep forward while he digs.
    EXPECT_EQ(Place().z, place.z);
    stick = {0, -1};
    Play(1);
    EXPECT_LT(Place().z, place.z - 1);
    EXPECT_EQ(Movement(), "Player_Walk");
}

TEST_F(MinerTest, OnAPadThatHeCanNotPayHeDoesNotDig) {
    EnterMine();
    auto& pad = Create<UnlockBeaconBase>("Beacon/UnlockSilverOreBeacon");
    pad.Initialize(*this);
    const TestRock& rock = AddRock({0, 0, 1.5f});
    // The pad lies where he stands but has no target yet. The hits in this time show that the pad
    // as such doesn't keep him from digging.
    Play(2);
    EXPECT_GT(rock.hits, 0);
    pad.SetTarget(UnlockBeacon::CraftStandAxe, {UnlockPaymentType::SilverOre, 5});
    // Lets a blow that has already begun come to its end before the hits are counted.
    Play(0.2f);
    const int before = rock.hits;
    Play(2);
    EXPECT_EQ(rock.hits, before);
}

TEST_F(MinerTest, PutsOreInReachIntoHisBackpackUntilItIsFull) {
    EnterMine();
    const auto capacity = static_cast<int>(GetPlayerUpgradeValue(PlayerUpgradeType::BackpackCapacity));
    // Two more than fit, spread over five spots from 0 to 0.4 to the side, all within his reach.
    for (int i = 0; i < capacity + 2; ++i) AddOre({0.1f * (i % 5), 0, 0.3f});
    Play(2);
    EXPECT_EQ(CountOf(MasterEvent(MasterEventType::BackpackFull)), 1);
    EXPECT_TRUE(miner.HasCarriedObject());
    // This call also empties the backpack, so the check that he carries something has to come
    // before it. The two ores left over must not have raised a second report of a full backpack.
    EXPECT_EQ(std::ssize(miner.ReturnCarriedOreList()), capacity);
    EXPECT_FALSE(miner.HasCarriedObject());
}

TEST_F(MinerTest, KicksWhatHeCanNotCarryAndPaysWithWhatHeCan) {
    EnterMine();
    const auto capacity = static_cast<int>(GetPlayerUpgradeValue(PlayerUpgradeType::BackpackCapacity));
    for (int i = 0; i < capacity; ++i) AddOre({0.1f * (i % 5), 0, 0.3f});
    Play(1);
    // Lies on his way with the backpack already full. He can't take it, so it has to be pushed on
    // from 2 to beyond 2.5.
    const Ore& surplus = AddOre({0, 0, 2});
    stick = {0, 1};
    Play(1);
    EXPECT_GT(surplus.Object().WorldPosition().z, 2.5f);
    // There is only bronze in the backpack. Asking for silver must fail without taking anything,
    // so that just the one bronze is missing at the end.
    EXPECT_FALSE(miner.TryConsumeCarriedOre(OreType::Silver));
    EXPECT_TRUE(miner.TryConsumeCarriedOre(OreType::Bronze));
    EXPECT_EQ(std::ssize(miner.ReturnCarriedOreList()), capacity - 1);
}

TEST_F(MinerTest, StarOreCountsAtOnceAndThenFliesToHim) {
    EnterMine();
    auto& star = *resources.Get<Mineral>("Mineral/Mineral.prefab");
    star.Initialize(*this, ids.Next());
    star.Restore({0, 0, 0.5f});
    Play(0.1f);
    // The count has gone up while the star is still to be seen in flight; half a second later the
    // object is gone as well.
    EXPECT_EQ(user.GetSpecialOre(), 1);
    EXPECT_TRUE(star.Object().IsActive());
    Play(0.5f);
    EXPECT_FALSE(star.Object().IsActive());
}

TEST_F(MinerTest, GoldThatBurstsOutOfHimComesBackTogetherWhereverHeGoes) {
    const std::string coin = "Object/Gold.prefab";
    int landed = 0;
    auto& gold = miner.Transform().Need<PlayerGoldAbsorbEffect>();
    // Coins in use are all that the pool has made less those that rest in it.
    const auto coins = [&] { return resources.GetTotalPoolCount(coin) - resources.GetInactivePoolCount(coin); };
    gold.Play(23, [&] { ++landed; });
    stick = {0, 1};
    Play(0.85f);
    EXPECT_EQ(coins(), 5);
    EXPECT_EQ(landed, 0);
    Play(0.1f);
    EXPECT_EQ(coins(), 0);
    // Five coins come in, but the callback runs once for all of them together.
    EXPECT_EQ(landed, 1);
    // With no gold the callback runs within the call itself: no time passes before the count is
    // checked.
    gold.Play(0, [&] { ++landed; });
    EXPECT_EQ(landed, 2) << "there is nothing to wait for";
}

// What still flies to him belongs to him.
TEST_F(MinerTest, GivesOreThatIsOnItsWayWithTheRest) {
    EnterMine();
    AddOre({0, 0, 0.5f});
    Play(0.1f);
    miner.Sleep();
    // After 0.1 seconds the ore is still in flight, and it has to be among what he returns. The
    // second that follows shows that it doesn't arrive in his backpack after all.
    EXPECT_EQ(miner.ReturnCarriedOreList().size(), 1);
    Play(1);
    EXPECT_FALSE(miner.HasCarriedObject());
}

// Weapons that he is given in a mine lie on his arms. His ore stays in his backpack, and is nobody's burden afterwards.
TEST_F(MinerTest, AGiftLeavesHisOreWhereItIs) {
    EnterMine();
    for (int i = 0; i < 3; ++i) AddOre({0.1f * i, 0, 0.3f});
    Play(1);
    auto* sword = resources.Get<Product>("Product/Product.prefab");
    sword->Initialize(*this, ProductType::Sword, OreType::Bronze);
    miner.ReceiveHandProducts(std::vector{sword});
    // All three ores still hang on the backpack's anchor, so the gift hasn't displaced any.
    EXPECT_EQ(holder.Visual().CarryAnchor().FindInChildren<Ore>().size(), 3);
    // Near the bottom of its anchor: the sword isn't stacked on top of an ore pile.
    EXPECT_LT(sword->Object().Position().y, 0.5f);

    miner.Sleep();
    Ore& ore = *miner.ReturnCarriedOreList().front();
    miner.SetPlayground(PlaygroundType::OnGround);
    miner.WakeUp();
    // The ore has been returned and is now moved away by hand. If he still arranged it as part of
    // his load, it wouldn't stay there while he walks.
    ore.Object().SetPosition({10, 0, 10});
    stick = {0, 1};
    Play(0.5f);
    EXPECT_EQ(ore.Object().Position(), (Vector3{10, 0, 10}));
    EXPECT_TRUE(miner.HasCarriedProduct());
}

TEST_F(MinerTest, ANewToolWorksFromTheFirstMoment) {
    EnterMine();
    AddRock({0, 0, 1.5f});
    Play(1);
    miner.EquipMineTool(design.GetMineToolData(MineToolType::Drill)->ID);
    Play(0.1f);
    // He has several tools on him, and just the active one counts. It must be in its digging state
    // 0.1 seconds after the change, without waiting for the next rock.
    for (const MineTool* tool : miner.Transform().FindInChildren<MineTool>())
        if (tool->Object().IsActive()) EXPECT_EQ(tool->Object().Need<Animator>().State(), "Mining");
}

// At about the same distance, the one straight ahead comes first; a tool takes only so many.
TEST_F(MinerTest, HitsTheRockThatHeLooksAt) {
    EnterMine();
    // This rock is in fact a little nearer, about 1.28 against 1.35, but lies some 39 degrees to
    // the side. Choosing by distance alone would hit the wrong one.
    TestRock& aside = AddRock({0.8f, 0, 1.0f});
    TestRock& ahead = AddRock({0, 0, 1.35f});
    Play(3);
    EXPECT_GE(ahead.hits, 2);
    EXPECT_EQ(aside.hits, 0);
}

TEST_F(MinerTest, LeavesDynamiteOnARockWhichThenHitsAllAroundOnce) {
    EnterMine();
    // This name hides the fixture's stick within the test, so the thumb stays at rest throughout.
    auto& stick = *resources.Get<Dynamite>("Dynamite/Dynamite.prefab", Vector3{0.3f, 0, 0});
    stick.Initialize(*this);
    Play(5);
    EXPECT_EQ(Movement(), "Player_Dynamite_Idle") << "he keeps it";
    TestRock& rock = AddRock({0, 0, 1.5f});
    TestRock& beside = AddRock({1.5f, 0, 1.5f});
    Play(1);
    EXPECT_EQ(Movement(), "Player_Dynamite_Install");
    const Widget& castRing = *holder.FeedbackView().dynamiteCastView.canvasGroup;
    EXPECT_EQ(castRing.opacity, 1);
    Play(2.5f);
    EXPECT_FALSE(stick.CanPickUp());
    // The dynamite is placed but hasn't gone off yet, and he hasn't used his pickaxe while his
    // hands were busy.
    EXPECT_EQ(rock.hits, 0);
    EXPECT_EQ(castRing.opacity, 0) << "he has stood up again";
    miner.Sleep();  // so that he does not dig meanwhile
    Play(4);
    EXPECT_EQ(rock.hits, 1);
    // The neighbour, 1.5 beside the rock, is hit by the same blast, and both exactly once.
    EXPECT_EQ(beside.hits, 1);
    EXPECT_FALSE(stick.Object().IsActive());
}

// The next stick may lie at his feet, so that he has it in his hand before he moves in any other way.
TEST_F(MinerTest, PlacesOneStickOfDynamiteAfterTheOther) {
    EnterMine();
    AddRock({0, 0, 1.5f});
    // One lies on each side, both within reach from where he stands, so that the second can follow
    // without a step.
    for (const float side : {-0.3f, 0.3f})
        resources.Get<Dynamite>("Dynamite/Dynamite.prefab", Vector3{side, 0, 0})->Initialize(*this);
    Play(11);
    EXPECT_EQ(user.GetUserProgressRecord(UserProgressRecordType::DynamiteExplodedCount), 2);
    EXPECT_EQ(Movement(), "Player_Pickaxe") << "his hands are free again";
}

// The camera may show him something else in any moment.
TEST_F(MinerTest, CalledAwayHeKeepsTheDynamiteUnlessHeHasPlacedIt) {
    EnterMine();
    AddRock({0, 0, 1.5f});
    auto& dynamite = *resources.Get<Dynamite>("Dynamite/Dynamite.prefab", Vector3{0.3f, 0, 0});
    dynamite.Initialize(*this);
    const auto callAway = [&] {
        miner.Sleep();
        Play(0.1f);
        miner.WakeUp();
        // One frame after waking, so that what he does first can be checked before anything else
        // happens.
        Play(1 / 60.0f);
    };
    Play(1.5f);
    callAway();
    Play(0.1f);
    // Had the cast gone on from where it was, the ring would be well filled. Starting from zero,
    // it has hardly more than 0.1 seconds behind it.
    EXPECT_LT(holder.FeedbackView().dynamiteCastView.progressFill->share, 0.1f) << "he begins anew";
    while (dynamite.CanPickUp()) Play(0.1f);
    // By now the dynamite can no longer be picked up, so it is placed. Called away at this point
    // he doesn't get it back and wakes with empty hands.
    callAway();
    EXPECT_EQ(Movement(), "Player_IDLE");
}

TEST_F(MinerTest, ABuffLetsHimRunAsLongAsItLasts) {
    // The distance covered in one second from the origin, which serves as his speed. Each call
    // starts from the same place, so the results can be compared.
    const auto pace = [&] {
        miner.TeleportTo({}, {});
        stick = {0, 1};
        Play(1);
        return Place().z;
    };
    const float walking = pace();
    // A multiplying buff counts in thousandths: 1500 makes 1.5 times the speed.
    BeginBuff(BuffEffectType::MoveSpeed, BuffValueMode::Multiply, 1500);
    EXPECT_NEAR(pace(), 1.5f * walking, 0.01f);
    EXPECT_EQ(Movement(), "Player_Run");
    EndBuff();
    EXPECT_NEAR(pace(), walking, 0.01f);
    EXPECT_EQ(Movement(), "Player_Walk");
}

TEST_F(MinerTest, WithABuffHisBackpackHoldsAnythingAndHisHandsReachFar) {
    EnterMine();
    const auto capacity = static_cast<int>(GetPlayerUpgradeValue(PlayerUpgradeType::BackpackCapacity));
    BeginBuff(BuffEffectType::BackpackCapacity, BuffValueMode::Unlimited, 0);
    EXPECT_TRUE(Sees("∞"));
    for (int i = 0; i < 2 * capacity; ++i) AddOre({0.1f * (i % 5), 0, 0.3f});
    Play(2);
    // Taken out while the buff still lasts, so the backpack is empty again when the normal limit
    // returns.
    EXPECT_EQ(std::ssize(miner.ReturnCarriedOreList()), 2 * capacity);
    EndBuff();

    const Ore& far = AddOre({0, 0, 2.5f});
    Play(0.5f);
    // Out of reach at 2.5 without a buff. With 3000, which is three times the radius, the same ore
    // is taken although nobody has moved.
    EXPECT_TRUE(far.CanPickUp());
    BeginBuff(BuffEffectType::PickupRadius, BuffValueMode::Multiply, 3000);
    Play(0.5f);
    EXPECT_FALSE(far.CanPickUp());
}

TEST_F(MinerTest, WithABuffABlowHitsMoreRocks) {
    EnterMine();
    const TestRock& ahead = AddRock({0, 0, 1.2f});
    // Lies about 30 degrees to the side and slightly farther away, so a tool that takes one rock
    // prefers the other.
    const TestRock& aside = AddRock({0.7f, 0, 1.2f});
    Play(2);
    EXPECT_GT(ahead.hits, 0);
    EXPECT_EQ(aside.hits, 0);
    BeginBuff(BuffEffectType::DiggingCount, BuffValueMode::Add, 2);
    Play(2);
    EXPECT_GT(aside.hits, 0);
}
