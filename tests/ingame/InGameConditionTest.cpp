/*
 * Asks single conditions whether they hold for a player made of a few plain values. A test sets
 * the fields of KnownPlayer, and the conditions read them through the InGameConditionContext
 * interface, so no save or scene is needed. Many checks stand right at a limit, with one value
 * that just holds and one that just fails.
 */
#include <gtest/gtest.h>

#include <map>

#include "contract/InGameConditions.h"

// A player of whom only a few things are known.
struct KnownPlayer final : InGameConditionContext {
    // A place that was not set counts as state 0, not built.
    int GetPlace(PlaceType placeType) const override {
        const auto found = places.find(placeType);
        return found == places.end() ? 0 : found->second;
    }
    // Throws for a room that was not set, so a condition that asks for a room without checking
    // that it exists fails its test.
    int GetRemainRockCount(MineType, int room) const override { return remaining.at(room); }
    int GetTotalRockCount(MineType, int room) const override { return remaining.contains(room) ? total : 0; }
    // The rooms are counted, not searched for the highest number, so tests have to number them
    // from 1 without gaps.
    int GetMineRoomCount(MineType) const override { return static_cast<int>(remaining.size()); }
    int GetMineExitCount(MineType) const override { return 3; }
    int GetPlayerUpgradeLevel(PlayerUpgradeType) const override { return playerLevel; }
    bool GetMineToolUnlocked(MineToolType) const override { return true; }
    std::int64_t GetGuideQuestFocusProgressValue() const override { return 2; }

    std::map<PlaceType, int> places;
    std::map<int, int> remaining;  // rocks by room
    int total = 10;
    int playerLevel = 1;
};

class InGameConditionTest : public testing::Test {
protected:
    bool Holds(const InGameCondition& condition) const { return condition.IsSatisfied(player); }
    KnownPlayer player;
};

TEST_F(InGameConditionTest, PlacesAreBuiltOrNot) {
    player.places = {
        {PlaceType::TrainingDummy_01, 1}, {PlaceType::TrainingDummy_04, 1}, {PlaceType::TrainingDummy_05, 2}};
    EXPECT_TRUE(Holds(PlaceStateCondition(PlaceType::TrainingDummy_05, 1)));
    EXPECT_FALSE(Holds(PlaceStateCondition(PlaceType::TrainingDummy_02, 1)));
    // A condition that names no place holds whatever state it asks for.
    EXPECT_TRUE(Holds(PlaceStateCondition(PlaceType::None, 7)));

    PlaceStateCountCondition dummies;
    dummies.group = GuideQuestPlaceGroup::TrainingDummies;
    dummies.target = 2;
    // Three dummies have a state above 0 but the count is 2, so not every one of them counts for
    // this group.
    EXPECT_EQ(dummies.GetCurrent(player), 2);
    EXPECT_TRUE(Holds(dummies));
    dummies.group = GuideQuestPlaceGroup::None;
    // Even a target of 0 does not hold without a group, although nothing would have to be counted.
    dummies.target = 0;
    EXPECT_FALSE(Holds(dummies));
}

TEST_F(InGameConditionTest, UpgradesCountFromTheFirstThatWasBought) {
    PlayerUpgradeLevelCondition upgrade;
    EXPECT_TRUE(Holds(upgrade));
    // Level 1 is where he starts, before any purchase. Level 2 is therefore one upgrade and too
    // few for a target of 2; level 3 is two.
    upgrade.target = 2;
    player.playerLevel = 2;
    EXPECT_FALSE(Holds(upgrade));
    player.playerLevel = 3;
    EXPECT_TRUE(Holds(upgrade));
}

TEST_F(InGameConditionTest, RoomsAreMined) {
    player.remaining = {{1, 5}, {2, 2}};
    EXPECT_TRUE(Holds(MineRoomRemainRockCondition(MineType::Bronze, 1, 5)));
    EXPECT_FALSE(Holds(MineRoomRemainRockCondition(MineType::Bronze, 1, 4)));
    // Room 1 has 5 of its 10 rocks left, exactly 50 percent, and the limit itself still counts.
    EXPECT_TRUE(Holds(MineRoomRemainRockRatioCondition(MineType::Bronze, 1, 50)));
    EXPECT_FALSE(Holds(MineRoomRemainRockRatioCondition(MineType::Bronze, 1, 49)));
    EXPECT_TRUE(Holds(MineLastRoomRemainRockCondition(MineType::Bronze, 2)));

    MineRoomRemainingRockAtMostCondition atMost;
    atMost.roomNum = 1;
    atMost.maxRemainCount = 2;
    // Progress is told in rocks already mined: 10 - 5 = 5 so far, and 10 - 2 = 8 are needed to
    // leave at most 2.
    EXPECT_EQ(atMost.GetCurrent(player), 5);
    EXPECT_EQ(atMost.GetTarget(player), 8);
    EXPECT_FALSE(Holds(atMost));

    player.remaining.clear();
    // Without rooms there is no last one, so not even a limit of 99 holds.
    EXPECT_FALSE(Holds(MineLastRoomRemainRockCondition(MineType::Bronze, 99)));  // no rooms at all
}

TEST_F(InGameConditionTest, CountsSinceTheQuestCameIntoFocus) {
    MineEnterCountCondition visits;
    visits.accessType = GuideQuestMineAccessType::Exit;
    visits.target = 3;
    EXPECT_TRUE(Holds(visits));
    // From here on only visits since the focus count: 3 exits in all less the 2 noted at that time
    // leave 1, short of 3.
    visits.scope = GuideQuestRecordScope::Focus;
    EXPECT_FALSE(Holds(visits));
    visits.mineType = MineType::None;
    visits.target = 0;
    EXPECT_FALSE(Holds(visits));
}

// KnownPlayer says yes to any tool, so the refusal has to come from the condition itself, both for
// the unset tool and for a number outside the enum.
TEST_F(InGameConditionTest, NobodyHasAToolThatDoesNotExist) {
    MineToolUnlockCondition tool;
    EXPECT_FALSE(Holds(tool));
    tool.toolType = MineToolType::Drill;
    EXPECT_TRUE(Holds(tool));
    tool.toolType = MineToolType(9);
    EXPECT_FALSE(Holds(tool));
}
