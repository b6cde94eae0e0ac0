#pragma once
#include <cstdint>
#include <optional>
#include <string>

class Log;

// Moments as texts. A moment is in 100 ns since the beginning of the year 1, as in FrameTime; a local one is what a
// clock on the wall of this machine shows.

constexpr std::int64_t ticksPerSecond = 10'000'000;
constexpr std::int64_t ticksPerDay = 86'400 * ticksPerSecond;

double HoursFromUtc(std::int64_t utc);  // how far the clocks here are ahead at that moment
std::int64_t ToLocalTime(std::int64_t utc);

constexpr const char* DEFAULT_DATE_FORMAT = "yyyy/MM/dd/HH/mm";

// The format has a letter for each digit: y, M, d, H, m, s. Nothing if the text has another form, or no such day is.
std::optional<std::int64_t> ToDateTime(std::string_view text, std::string_view format = DEFAULT_DATE_FORMAT);
// The same; a text that has none is an error in the log, and the beginning of the year 1.
std::int64_t ParseDateTime(const Log& log, const std::string& text, std::string_view format = DEFAULT_DATE_FORMAT);
std::string DateTimeToString(std::int64_t moment, std::string_view format = "yyyy/MM/dd HH:mm:ss");

std::string ToGeneralDateText(std::int64_t moment);  // "1/2/2025 3:04:05 PM"

// As records hold moments: "2025-01-02T15:04:05.0000000Z", or on a clock on the wall, with how far it is ahead:
// "2025-01-03T00:04:05.0000000+09:00". Both are read as UTC; nothing if the text is neither.
std::string ToIsoText(std::int64_t utc);
std::string ToLocalIsoText(std::int64_t utc);
std::optional<std::int64_t> ReadIsoText(std::string_view text);

// As records hold lengths of time: "1.02:00:00" is a day and two hours. What is none is 0.
std::string TimeSpanToString(std::int64_t ticks);
std::int64_t ToTimeSpan(std::string_view text);
