/*
 * Exercises reading and writing of moments and lengths of time, both held as whole ticks of 100
 * ns.
 */
#include <gtest/gtest.h>

#include "kit/TimeUtil.h"

TEST(TimeUtil, ReadsMomentsOfAnyZone) {
    const std::int64_t noon = *ReadIsoText("2025-01-02T12:00:00Z");
    // 5 ticks are 0.0000005 s, the last of the seven decimals.
    EXPECT_EQ(ToIsoText(noon + 5), "2025-01-02T12:00:00.0000005Z");
    // 21:00 at +09:00 and 08:30 at -03:30 are both 12:00 in UTC.
    for (const char* same :
         {"2025-01-02T12:00:00.0000000Z", "2025-01-02T21:00:00+09:00", "2025-01-02T08:30:00.0-03:30"})
        EXPECT_EQ(ReadIsoText(same), noon) << same;
    EXPECT_EQ(ReadIsoText(ToLocalIsoText(noon + 5)), noon + 5);
    for (const char* none : {"", "yesterday", "2025-01-02", "2025-01-02T12:00:00", "2025-02-30T12:00:00Z",
                             "2025-01-02T12:00:00x09:00", "2025-01-02T12:00:00+9"})
        EXPECT_EQ(ReadIsoText(none), std::nullopt) << none;
}

TEST(TimeUtil, ReadsLengthsOfTime) {
    // One day and two hours are 86400 + 7200 = 93600 s.
    for (const auto& [text, seconds] :
         {std::pair("00:00:00", 0.0), {"1.02:00:00", 93600.0}, {"-00:00:01.5000000", -1.5}, {"23:59:59", 86399.0}}) {
        EXPECT_EQ(ToTimeSpan(text), static_cast<std::int64_t>(seconds * ticksPerSecond)) << text;
        EXPECT_EQ(TimeSpanToString(ToTimeSpan(text)), text);
    }
    // Unreadable text gives 0, the same as a length of zero.
    for (const char* none : {"", "soon", "1", "00:00", "99999999999999.00:00:0"})
        EXPECT_EQ(ToTimeSpan(none), 0) << none;
}
