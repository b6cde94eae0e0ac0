#pragma once
#include <cstdint>

enum class TokenCycle;

// Whether a token's last use still counts, and how long its pause lasts. Moments are UTC, in 100 ns since the beginning
// of the year 1; one that no calendar knows counts as never.
struct TokenUsageTimeRules {
    static bool IsValidUtcTicks(std::int64_t ticks);
    static bool IsUsageInCurrentCycle(TokenCycle cycle, std::int64_t recordedAt, std::int64_t nowTicks);
    static int GetCooldownRemainingSeconds(std::int64_t recordedAt, int cooldownSeconds, std::int64_t nowTicks);
};
