/*
 * Answers, by arithmetic on UTC ticks alone, whether a recorded use belongs to the day, week or
 * month that runs now, and how much of a pause is left. Invalid moments are turned away first,
 * with false or 0. The caller passes the present moment; no clock is read here.
 */
#include "save/TokenUsageTimeRules.h"

#include <chrono>

#include "data/names/TokenCycle.h"
#include "engine/Saturate.h"

static constexpr std::int64_t second = 10'000'000;
static constexpr std::int64_t lastMoment = 3'155'378'975'999'999'999;  // of the year 9999

// Days since 1 January of the year 1, which was a Monday.
static int DayOf(std::int64_t ticks) { return static_cast<int>(ticks / (24 * 60 * 60 * second)); }

// Keeps the year with the month, so that the Januaries of two years stay apart.
static std::chrono::year_month MonthOf(std::int64_t ticks) {
    using namespace std::chrono;
    const year_month_day day = sys_days(year(1) / January / 1) + days(DayOf(ticks));
    return day.year() / day.month();
}

bool TokenUsageTimeRules::IsValidUtcTicks(std::int64_t ticks) { return ticks > 0 && ticks <= lastMoment; }

bool TokenUsageTimeRules::IsUsageInCurrentCycle(TokenCycle cycle, std::int64_t recordedAt, std::int64_t nowTicks) {
    if (!IsValidUtcTicks(recordedAt) || !IsValidUtcTicks(nowTicks)) return false;
    switch (cycle) {
        case TokenCycle::LifeTime: return true;
        case TokenCycle::Daily: return DayOf(recordedAt) == DayOf(nowTicks);
        // Day 0 was a Monday, so days 0 to 6 make week 0 and day 7 begins week 1.
        case TokenCycle::Weekly: return DayOf(recordedAt) / 7 == DayOf(nowTicks) / 7;
        case TokenCycle::Monthly: return MonthOf(recordedAt) == MonthOf(nowTicks);
        default: return false;
    }
}

int TokenUsageTimeRules::GetCooldownRemainingSeconds(std::int64_t recordedAt, int cooldownSeconds,
                                                     std::int64_t nowTicks) {
    if (cooldownSeconds <= 0 || !IsValidUtcTicks(recordedAt) || !IsValidUtcTicks(nowTicks)) return 0;
    if (recordedAt > nowTicks) return 0;  // the clock was set back, perhaps by years
    // Even the largest int of seconds adds only about 2.1e16 ticks, so the sum fits into 64 bits
    // before it is cut.
    const std::int64_t end = std::min(recordedAt + cooldownSeconds * second, lastMoment);
    // Rounds up: 1 tick left gives 1 s, 10'000'001 ticks give 2, none gives 0.
    return ClampToInt((std::max<std::int64_t>(end - nowTicks, 0) + second - 1) / second);  // the last one counts whole
}
