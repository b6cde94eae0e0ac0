#include <gtest/gtest.h>

#include "outside/ReportWords.h"

TEST(ReportWords, SayInPlainWordsWhatHappened) {
    const ReportWords words;
    const std::pair<const char*, const char*> reports[] = {
        {"Onboarding_main_step_004_Start", "Step 004 of the first hour begins."},
        {"Upgrade_move_speed_level_3_player", "The miner: move speed is level 3."},
        {"MineRoomClear_mine_type_Bronze_room_0_Half Cleared",
         "Bronze mine, cave 0 (the first is 0): half the rocks are gone."},
        {"AdsInvImp:reward_video:unit:network", "The network network pays for a reward video."},
        {"silver_mine_unlocked", "The silver mine is open."},
        {"silver_mine_unlocked_twice", ""},
        {"_mine_unlocked", ""},
        {"", ""},
    };
    for (const auto& [report, says] : reports) EXPECT_EQ(words.Explain(report), says) << report;
}
