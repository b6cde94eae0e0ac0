/*
 * Pins down the layout of the text that the analytics states print: each level of nesting is
 * indented by two more spaces, and an empty list shows as one line "- None".
 */
#include <gtest/gtest.h>

#include "data/names/FacilityUpgradeType.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "save/AnalyticsUserState.h"

TEST(AnalyticsUserState, CanBeRead) {
    AnalyticsUserState player;
    player.gold = 70;
    player.furnitureUpgradeLevels = {
        {PlaceType::DisplayStand_Sword_01, {{FacilityUpgradeType::DisplayStandCapacity, 2}}},
        {PlaceType::TrainingDummy_01, {}}};
    player.mineEnterCounts = {{MineType::Silver, 3}};
    player.currentGuideQuestState = {.step = 4, .current = 1, .target = 5};
    const std::string text = player.Text();
    // Only parts are looked for, so other lines may stand between them, but within a part the
    // order and the line breaks must match. SpecialOre and OreStand are never set here and must
    // still be printed, as zeros.
    for (const char* part : {"[AnalyticsUserState]\n  Gold: 70\n  SpecialOre: 0\n", "  PlayerUpgrades:\n    - None\n",
                             "  FurnitureUpgrades:\n    - DisplayStand_Sword_01:\n      - DisplayStandCapacity: 2\n"
                             "    - TrainingDummy_01:\n      - None\n",
                             "  MineEnterCounts:\n    - Silver: 3\n", "  FieldRewardOfferRecords:\n    - None\n",
                             "  OreStand: 0/0/0\n  GuideQuest: 4/1/5\n"})
        EXPECT_NE(text.find(part), text.npos) << part << text;
    EXPECT_EQ(
        (AnalyticsStepRecordState{9, 7, {{MineType::Bronze, 2}}}.Text()),
        "[AnalyticsStepRecordState]\n  RecordTime: 9\n  TownRecordTime: 7\n  MineRecordTimes:\n    - Bronze: 2\n");
}
