#include "kit/TimeUtil.h"

#include <chrono>
#include <ctime>
#include <vector>

#include "engine/Format.h"
#include "kit/TextReading.h"

using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, ticksPerSecond>>;
static constexpr std::chrono::sys_days firstDay = std::chrono::year(1) / 1 / 1;

double HoursFromUtc(std::int64_t utc) {
    constexpr std::int64_t year1970 = -std::chrono::seconds(firstDay.time_since_epoch()).count();
    const std::time_t seconds = utc / ticksPerSecond - year1970;
    std::tm local{};
    return localtime_r(&seconds, &local) ? static_cast<double>(local.tm_gmtoff) / 3600 : 0;
}

std::int64_t ToLocalTime(std::int64_t utc) {
    return utc + static_cast<std::int64_t>(HoursFromUtc(utc) * 3600) * ticksPerSecond;
}

namespace {

struct DateParts {
    int year = 0, month = 1, day = 1, hour = 0, minute = 0, second = 0;

    int& By(char letter) {
        switch (letter) {
            case 'y': return year;
            case 'M': return month;
            case 'd': return day;
            case 'H': return hour;
            case 'm': return minute;
            default: return second;
        }
    }
};

DateParts PartsOf(std::int64_t moment) {
    const std::chrono::sys_time<Ticks> time = firstDay + Ticks(moment);
    const auto midnight = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::year_month_day date = midnight;
    const std::chrono::hh_mm_ss clock(std::chrono::floor<std::chrono::seconds>(time - midnight));
    return {int(date.year()),           int(unsigned(date.month())),  int(unsigned(date.day())),
            int(clock.hours().count()), int(clock.minutes().count()), int(clock.seconds().count())};
}

bool IsLetter(char letter) { return std::string_view("yMdHms").find(letter) != std::string_view::npos; }

}  // namespace

std::optional<std::int64_t> ToDateTime(std::string_view text, std::string_view format) {
    DateParts parts;
    std::string pattern;
    std::vector<int*> numbers;
    for (const char letter : format) {
        if (IsLetter(letter) && !pattern.ends_with('0')) {
            numbers.push_back(&parts.By(letter));
            *numbers.back() = 0;
        }
        pattern += IsLetter(letter) ? '0' : letter;
    }
    if (!ReadDigits(text, pattern, numbers)) return {};
    const auto [year, month, day, hour, minute, second] = parts;
    const std::chrono::year_month_day date = std::chrono::year(year) / month / day;
    if (!date.ok() || year < 1 || hour > 23 || minute > 59 || second > 59) return {};
    const std::int64_t days = (std::chrono::sys_days(date) - firstDay).count();
    return days * ticksPerDay + (hour * 3600 + minute * 60 + second) * ticksPerSecond;
}

std::string DateTimeToString(std::int64_t moment, std::string_view format) {
    DateParts parts = PartsOf(moment);
    std::string text;
    for (std::size_t i = 0, end = 0; i < format.size(); i = end) {
        end = IsLetter(format[i]) ? std::min(format.find_first_not_of(format[i], i), format.size()) : i + 1;
        text += IsLetter(format[i]) ? Format("{0:D" + std::to_string(end - i) + "}", {parts.By(format[i])})
                                    : std::string(1, format[i]);
    }
    return text;
}

std::string ToGeneralDateText(std::int64_t moment) {
    const auto [year, month, day, hour, minute, second] = PartsOf(moment);
    return Format("{0}/{1}/{2} {3}:{4:D2}:{5:D2} {6}",
                  {month, day, year, hour % 12 == 0 ? 12 : hour % 12, minute, second, hour < 12 ? "AM" : "PM"});
}
