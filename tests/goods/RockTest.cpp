/*
 * Checks rocks from the bare arithmetic up to the whole object. RockStatus and EntityStatus turn
 * blows into hit points and phases, RockDrops shares out the loot whenever a phase changes, and
 * Rock joins them with events, glow, flying pieces and the pool. The first tests need no scene.
 * Those on RockTest hit a prefab and then let time run, because some effects come within
 * TakeDamage and others, such as the end of a rock that falls apart, only some time later.
 */
#include "TestGame.h"
#include "contract/MineEvents.h"
#include "data/DesignData.h"
#include "data/tables/RockData.h"
#include "data/tables/RockDropData.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "goods/Rock.h"
#include "save/SnapshotEntries.h"

// A phase ends where a third of the hit points is gone: of 100, 67 is still Intact because 67 * 3
// = 201 exceeds 200, while 66 * 3 = 198 does not. Likewise 34 * 3 = 102 exceeds 100 and 33 * 3 =
// 99 does not. The last case has hit points that would overflow an int if they were multiplied by
// three in that type.
TEST(RockStatusTest, HasThreePhasesOfAlmostTheSameLength) {
    const struct {
        int hp, max;
        RockPhase phase;
    } cases[] = {{100, 100, RockPhase::Intact},
                 {67, 100, RockPhase::Intact},
                 {66, 100, RockPhase::Damage1},
                 {34, 100, RockPhase::Damage1},
                 {33, 100, RockPhase::Damage2},
                 {1, 100, RockPhase::Damage2},
                 {0, 100, RockPhase::Destroy},
                 {7, 10, RockPhase::Intact},
                 {6, 10, RockPhase::Damage1},
                 {3, 10, RockPhase::Damage2},
                 {1, 2, RockPhase::Damage1},
                 {1, 1, RockPhase::Intact},
                 {2000000000, 2147483647, RockPhase::Intact}};
    for (const auto& [hp, max, phase] : cases) EXPECT_EQ(RockStatus::GetPhase(hp, max), phase) << hp << " of " << max;
}

TEST(RockStatusTest, NoBlowIsTooHardAndAWeakOneDoesNothing) {
    RockStatus status;
    // Taking a defence of -5 off the greatest int would overflow an int, and the blow must still
    // destroy.
    status.Initialize(10, -5);
    EXPECT_TRUE(status.ApplyDamage(2147483647).Destroyed());
    status.Initialize(10, 3);
    EXPECT_FALSE(status.ApplyDamage(3).PhaseChanged());
    EXPECT_EQ(status.CurrentHp(), 10);
}

TEST(EntityStatusTest, DefenceTakesItsShareOffEachBlowAndNothingFallsBelowZero) {
    EntityStatus status;
    int changes = 0;
    const Subscription changed = status.OnHpChanged.Subscribe([&] { ++changes; });
    EXPECT_EQ(status.HpRatio(), 0);
    status.Initialize(100, 5);
    // The defence of 5 comes off first: 5 leaves 100, 25 takes 20 and leaves 80, -7 must not heal,
    // and 1000 stops at 0. All four blows tell, even those that take nothing.
    const struct { int power, left; } blows[] = {{5, 100}, {25, 80}, {-7, 80}, {1000, 0}};
    for (const auto& [power, left] : blows) {
        status.TakeDamage(power);
        EXPECT_EQ(status.CurrentHp(), left) << power;
    }
    EXPECT_TRUE(status.IsDead());
    EXPECT_EQ(changes, 4);
    status.SetHp(40);
    EXPECT_FLOAT_EQ(status.HpRatio(), 0.4f);
    status.SetHp(-1);
    EXPECT_EQ(status.CurrentHp(), 0);
    EXPECT_EQ(changes, 4) << "only blows tell";
}

class RockDropsTest : public testing::Test {
protected:
    static int Count(const std::vector<RockDrop>& drops, RockDropType type) {
        int count = 0;
        // Adds up the pieces, not the entries, since one entry can stand for several.
        for (const RockDrop& drop : drops) count += drop.dropType == type ? drop.count : 0;
        return count;
    }
    Random random;
    RockDrops drops;
};

TEST_F(RockDropsTest, EachPhaseGivesAThirdAndTheLastOneTheRest) {
    const std::vector<RockDropData> rows = {{1, RockDropType::Ore, OreType::Bronze, 5},
                                            {1, RockDropType::Mineral, OreType::None, 4},
                                            {1, RockDropType::Ore, OreType::Stone, 2}};
    drops.Fill(rows, random);
    // The rows hold 5 + 2 = 7 ores, and a third of that is 2 whole ones. The next step jumps over
    // Damage2 straight to Destroy and must bring the other 5. Of the minerals only the sum of 4 is
    // certain, not how it is split.
    const auto first = drops.Collect({RockPhase::Intact, RockPhase::Damage1}, random);
    EXPECT_EQ(Count(first, RockDropType::Ore), 2);
    EXPECT_FALSE(first[0].isFinalDrop);
    const auto rest = drops.Collect({RockPhase::Damage1, RockPhase::Destroy}, random);
    EXPECT_EQ(Count(rest, RockDropType::Ore), 5);
    EXPECT_EQ(Count(first, RockDropType::Mineral) + Count(rest, RockDropType::Mineral), 4);
    for (const RockDrop& drop : rest) EXPECT_TRUE(drop.isFinalDrop);
}

TEST_F(RockDropsTest, WhatWasSavedIsAllStillToCome) {
    const std::vector<UserPersistedRockDropEntry> saved = {{RockDropType::Ore, OreType::Silver, 5},
                                                           {RockDropType::Mineral, OreType::None, 1}};
    // From Damage1 two changes of phase are still to come, so the 5 saved ores are split in two: 2
    // now and 3 at the end. Dividing by three again would give 1 first.
    drops.Restore(saved, RockPhase::Damage1);
    EXPECT_EQ(Count(drops.Collect({RockPhase::Damage1, RockPhase::Damage2}, random), RockDropType::Ore), 2);
    const auto last = drops.Collect({RockPhase::Damage2, RockPhase::Destroy}, random);
    EXPECT_EQ(Count(last, RockDropType::Ore), 3);
    EXPECT_EQ(Count(last, RockDropType::Mineral), 1);
}

class RockTest : public TestGame {
protected:
    Rock& Make(int id) {
        auto& rock = *resources.Get<Rock>("Rock/Rock.prefab");
        rock.Initialize(*this, id);
        return rock;
    }
    MineAttacker Blow(MineAttackerType type = MineAttackerType::Player) {
        // The cause is left Unknown, so the rock has to work it out from the tool; the first test
        // below expects MineToolPickaxe.
        return {type, miner, MineToolType::Pickaxe, RockDestructionCause::Unknown};
    }
    void Watch(Rock& rock, float seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) {
            Frame(1 / 60.0f);
            rock.Tick(1 / 60.0f);
        }
    }

    SceneObject& miner = scene.Root().AddChild("Miner", {0, 0, -2});
};

TEST_F(RockTest, GivesItsOreBlowByBlowAndIsGoneOnceItHasFallenApart) {
    Rock& rock = Make(1011);
    const int all = rock.CurrentHp();
    int ores = 0, blows = 0, deaths = 0;
    const Subscription damaged = rock.OnDamaged.Subscribe(
        [&](Rock&, int, const std::vector<RockDrop>& drops, Vector3, RockDestructionCause cause) {
            ++blows;
            EXPECT_EQ(cause, RockDestructionCause::MineToolPickaxe);
            for (const RockDrop& drop : drops) ores += drop.count;
        });
    const Subscription dead = rock.OnDead.Subscribe([&](Rock&) { ++deaths; });
    // Has to be added up before the first blow, because the blows use up what remains.
    int promised = 0;
    for (const RockDrop& drop : rock.RemainDrops()) promised += drop.count;

    while (rock.CanBeMined()) {
        // The division rounds down, so no blow takes more than a fifth and at least five are
        // needed. The lower limit of 1 keeps the loop from running forever on a rock with fewer
        // than 5 hit points.
        rock.TakeDamage(std::max(all / 5, 1), Blow());
        Watch(rock, 0.3f);
    }
    EXPECT_GE(blows, 5);
    EXPECT_EQ(ores, promised);
    EXPECT_EQ(CountOf(MineEvent(MineEventType::BreakRock)), 1);
    // The collider goes off as soon as the rock is broken, while OnDead waits until it has fallen
    // apart.
    EXPECT_FALSE(rock.Object().Find<Collider>()->IsEnabled());
    EXPECT_EQ(deaths, 0);
    Watch(rock, 2);
    EXPECT_EQ(deaths, 1);
}

TEST_F(RockTest, ACartLeavesNothingOfItAtOnce) {
    Rock& rock = Make(1011);
    std::string told;
    const Subscription damaged =
        rock.OnDamaged.Subscribe([&](Rock&, int, const auto&, Vector3, RockDestructionCause) { told += "damaged "; });
    const Subscription dead = rock.OnDead.Subscribe([&](Rock&) { told += "dead "; });
    rock.TakeDamage(2147483647, Blow(MineAttackerType::MineCart));
    // For a cart both events come within TakeDamage, with no Tick between, and death is told
    // first.
    EXPECT_EQ(told, "dead damaged ");
}

TEST_F(RockTest, GlowsAgainAsBeforeWhenABlowIsOver) {
    Rock& rock = Make(1011);
    const auto glow = [&]() -> Colour& { return rock.Object().Need<Visual>().Current().glow; };
    rock.TakeDamage(rock.CurrentHp() / 2, Blow());
    Watch(rock, 1);
    glow() = {0, 0.5f, 0};
    for (const float pause : {0.05f, 1.0f}) {  // the second blow comes while it flashes
        rock.TakeDamage(1, Blow());
        Watch(rock, pause);
        // After 0.05 s the flash still adds red, after 1 s it is over. Had the second blow taken
        // the flashing colour for the usual one, red would stay.
        EXPECT_EQ(glow().red > 0, pause < 0.1f);
    }
    EXPECT_EQ(glow().green, 0.5f);
}

TEST_F(RockTest, ABlastThrowsPiecesThatAreBackInTheirPlacesForTheNext) {
    Collider::AddTo(scene.Root().AddChild("Floor"), {.layer = "Ground", .centre = {0, -5, 0}, .size = {60, 10, 60}});
    // Finds the flying pieces by name among the active bodies, so that the same piece can be
    // compared at different moments. Pieces that have been put away are left out.
    const auto places = [&] {
        std::map<std::string, Vector3> found;
        for (const Body* piece : scene.Root().FindInChildren<Body>())
            if (piece->Object().IsActive()) found[piece->Object().name] = piece->Object().WorldPosition();
        return found;
    };
    const auto blast = [&](int damage) {
        Rock& rock = Make(1011);
        rock.TakeDamage(damage,
                        {MineAttackerType::Explosion, miner, MineToolType::None, RockDestructionCause::Dynamite});
        // Read before any frame runs, so these are the places the pieces start from.
        return places();
    };
    const auto whole = blast(2147483647);
    EXPECT_GE(whole.size(), 5u);
    Play(0.3f);
    const auto flying = places();
    ASSERT_EQ(flying.size(), whole.size());
    for (const auto& [name, place] : flying) EXPECT_GT((place - whole.at(name)).Length(), 0.3f) << name;
    Play(1);
    EXPECT_TRUE(places().empty());
    // The maps must be equal to the last digit: the pieces start again from their places and not
    // from where they came down.
    EXPECT_EQ(blast(2147483647), whole);
    Play(2);
    EXPECT_TRUE(blast(1).empty());  // it has not come to another phase
}

TEST_F(RockTest, TheNextOneFromThePoolIsWhole) {
    Rock& first = Make(1011);
    first.TakeDamage(first.CurrentHp(), Blow());
    // The rock is destroyed when it goes back, with its collider off, so the second Make has to
    // undo all of that.
    first.CleanUp();
    resources.Release(&first);
    Rock& second = Make(1011);
    ASSERT_EQ(&second, &first);
    EXPECT_TRUE(second.CanBeMined());
    EXPECT_TRUE(second.Object().Find<Collider>()->IsEnabled());
    EXPECT_EQ(second.Object().Children().size(), 2u);  // where dynamite is stuck to it, and one look
}
