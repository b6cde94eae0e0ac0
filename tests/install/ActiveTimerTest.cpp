/*
 * Builds timers from remote config rows and moves a clock of its own past their dates. A timer is
 * live from START to END, both included, and its grace period lasts EXTRA minutes longer.
 */
#include <gtest/gtest.h>

#include "install/ActiveTimer.h"
#include "kit/TimeUtil.h"

TEST(ActiveTimer, IsLiveBetweenItsDatesAndForSomeMinutesMore) {
    Log log;
    DataBase data(log);
    data.Parse<RemoteConfig>(R"([{"key": ""}, {"key": "ON", "value": "1"}, {"key": "OFF", "value": "2"},
        {"key": "START", "value": "2026/01/31/18/00"}, {"key": "END", "value": "2026/02/01/00/00"}, {"key": "EXTRA", "value": "60"}])");
    // The timers read this variable through a reference, so setting it moves the time for those
    // already made.
    std::int64_t now = 0;
    const auto make = [&](const char* enable) {
        return ActiveTimer::CreateFromRemoteConfig(data, enable, "START", "END", "EXTRA", [&] { return now; });
    };
    ActiveTimer timer = make("ON");
    // With 60 minutes extra after midnight, 01:00 is still within the grace period and 01:01 is
    // not.
    const std::tuple<const char*, bool, bool> times[] = {{"2026/01/31/17/59", false, false},
                                                         {"2026/01/31/18/00", true, true},
                                                         {"2026/02/01/00/00", true, true},
                                                         {"2026/02/01/01/00", false, true},
                                                         {"2026/02/01/01/01", false, false}};
    for (const auto& [time, isLive, isGrace] : times) {
        now = *ToDateTime(time);
        EXPECT_EQ(timer.IsLivePeriod(), isLive) << time;
        EXPECT_EQ(timer.IsGracePeriod(), isGrace) << time;
        EXPECT_FALSE(make("OFF").IsGracePeriod());
    }
    // The clock still stands at 01:01, the last row. Time is counted to END without the extra
    // hour, hence 61 minutes below zero.
    EXPECT_EQ(timer.RemainTime(), -61 * 60 * ticksPerSecond);
    log = [](const std::string&) {};
    timer.ForceActive_ForCheat(log);
    EXPECT_TRUE(timer.IsLivePeriod());
    timer.SetEnd();
    EXPECT_FALSE(timer.IsGracePeriod());
}
