/*
 * Compares events as patterns and turns them into records, with no game running. In IsSame the
 * amounts that differ from one occasion to the next are mostly ignored, while what tells occasions
 * apart has to agree. GetRecord maps an event to a counter, a product and an amount, or to an
 * empty record if there is nothing to count.
 */
#include <gtest/gtest.h>

#include "contract/GuidanceEvents.h"
#include "contract/InGameEventRecordMapper.h"
#include "contract/MineEvents.h"
#include "contract/MinerEvents.h"
#include "contract/TownEvents.h"
#include "contract/TradeEvents.h"

TEST(InGameEvent, PatternsCompareOnlyWhatTellsOccasionsApart) {
    EXPECT_TRUE(GlobalEvent(GlobalEventType::TakeCoin, 1).IsSame(GlobalEvent(GlobalEventType::TakeCoin, 250)));
    EXPECT_FALSE(GlobalEvent(GlobalEventType::TakeCoin).IsSame(GlobalEvent(GlobalEventType::Checkout)));
    EXPECT_FALSE(MasterEvent().IsSame(GlobalEvent()));
    EXPECT_TRUE(InteractionBlocked().IsSame(InteractionBlocked()));
    // The level is part of what a step may wait for, unlike the amount of coins above, so 5 and 6
    // are different occasions.
    EXPECT_FALSE(PlayerEvent(PlayerEventType::LevelUp, 5).IsSame(PlayerEvent(PlayerEventType::LevelUp, 6)));
    EXPECT_TRUE(UnlockBeaconEvent(UnlockBeacon::Workbench)
                    .IsSame(UnlockBeaconEvent(UnlockBeacon::Workbench, UnlockBeaconEventType::Completed)));

    // No mine is named here, yet a break in Bronze matches and one in Silver does not. The
    // amounts, 5 against 1, play no part.
    const MineEvent anyBreak(MineEventType::BreakRock, 1);
    EXPECT_TRUE(MineEvent(MineEventType::BreakRock, MineType::Bronze, 5).IsSame(anyBreak));
    EXPECT_FALSE(MineEvent(MineEventType::BreakRock, MineType::Silver, 1).IsSame(anyBreak));
}

TEST(InGameEvent, ARoomIsAsEmptyAsThePatternWantsItOrEmptier) {
    MineRoomRemainRockRatioEvent pattern;
    pattern.roomNum = 2;
    pattern.remainPercent = 25;
    // The pattern is asked and the event is the argument. The order matters, because the event may
    // be emptier than the pattern but not fuller.
    const auto matches = [&](int remaining, int total) {
        return pattern.IsSame(MineRoomRemainRockRatioEvent(MineType::Bronze, 2, remaining, total));
    };
    // 4 of 12 is about 33 percent and above the 25 wanted; 3 of 12 is exactly 25 and enough. With
    // a total of 0 there is no ratio to work out, and the room counts as empty.
    EXPECT_FALSE(matches(4, 12));
    EXPECT_TRUE(matches(3, 12));
    EXPECT_TRUE(matches(0, 12));
    EXPECT_TRUE(matches(1, 0));  // a room without rocks is as good as mined
    EXPECT_FALSE(pattern.IsSame(MineRoomRemainRockRatioEvent(MineType::Bronze, 3, 0, 12)));
}

TEST(InGameEvent, CountsForTheRecordsOfThePlayer) {
    using enum UserProgressRecordType;
    const auto record = [](const InGameEvent& event) { return InGameEventRecordMapper::GetRecord(event); };
    const InGameEventRecord nothing;

    EXPECT_EQ(record(CraftStand(CraftStandEventType::MakingEnd, ProductType::Axe)),
              (InGameEventRecord{CraftCompleteCount, ProductType::Axe, 1}));
    // A finished piece without a valid product gives no record at all, not one for
    // ProductType::None. The next line does the same with a number outside the enum.
    EXPECT_EQ(record(CraftStand(CraftStandEventType::MakingEnd, ProductType::None)), nothing);
    EXPECT_EQ(record(CraftStand(CraftStandEventType::MakingEnd, ProductType(7))), nothing);
    EXPECT_EQ(record(CraftStand(CraftStandEventType::MakingStart, ProductType::Axe)), nothing);
    // The amount of the event becomes the amount of the record. An amount of 0, as below, leaves
    // nothing to write down.
    EXPECT_EQ(record(GlobalEvent(GlobalEventType::TakeCoin, 250)),
              (InGameEventRecord{GoldBeaconCollectedGold, ProductType::None, 250}));
    EXPECT_EQ(record(GlobalEvent(GlobalEventType::TakeCoin, 0)), nothing);
    EXPECT_EQ(record(MineEvent(MineEventType::GetSpecialOre, 1)),
              (InGameEventRecord{SpecialOreMinedAmount, ProductType::None, 1}));
    EXPECT_EQ(record(MineEvent(MineEventType::EnterMine, 1)), nothing);
    EXPECT_EQ(record(UIEvent(UIEventType::UpgradePlayer)), nothing);
}
