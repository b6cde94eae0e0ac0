/*
 * Turns moments and lengths of time into texts and back. To write a moment, it is split into
 * calendar parts, which replace the letters of a format; to read one, the same kind of format
 * becomes a pattern of digits, and the parts found are checked against the calendar. The ISO
 * functions build on both ways and handle the fraction and the distance from UTC themselves.
 * Lengths of time need no calendar and have their own pair of functions.
 */
#include "kit/TimeUtil.h"

#include <chrono>
#include <ctime>
#include <vector>

#include "engine/Format.h"
#include "kit/LogClassPrinter.h"
#include "kit/TextReading.h"

using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, ticksPerSecond>>;
static constexpr std::chrono::sys_days firstDay = std::chrono::year(1) / 1 / 1;

double HoursFromUtc(std::int64_t utc) {
    // The first day lies before 1970, so its count is negative and the minus turns it round: these
    // are the seconds to take off for Unix time.
    constexpr std::int64_t year1970 = -std::chrono::seconds(firstDay.time_since_epoch()).count();
    const std::time_t seconds = utc / ticksPerSecond - year1970;
    std::tm local{};
    return localtime_r(&seconds, &local) ? static_cast<double>(local.tm_gmtoff) / 3600 : 0;
}

std::int64_t ToLocalTime(std::int64_t utc) {
    return utc + static_cast<std::int64_t>(HoursFromUtc(utc) * 3600) * ticksPerSecond;
}

namespace {

// The order of the fields counts, as they are filled and unpacked by position. A part that a
// format does not name keeps its value here; without a year ToDateTime gives nothing, since it
// refuses year 0.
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
    // Rounding down, not towards zero, keeps the clock from going negative for moments before the
    // year 1.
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
        // A number ends only at a character that is no letter of the format, so parts need a
        // separator between them when a text is read.
        if (IsLetter(letter) && !pattern.ends_with('0')) {
            // ReadDigits adds digits behind what is there: with the default month 1 left in, "12"
            // would become 112.
            numbers.push_back(&parts.By(letter));
            *numbers.back() = 0;
        }
        pattern += IsLetter(letter) ? '0' : letter;
    }
    if (!ReadDigits(text, pattern, numbers)) return {};
    const auto [year, month, day, hour, minute, second] = parts;
    const std::chrono::year_month_day date = std::chrono::year(year) / month / day;
    // The pattern checks only the form, and would let 2025/02/30 or 25:61 through.
    if (!date.ok() || year < 1 || hour > 23 || minute > 59 || second > 59) return {};
    const std::int64_t days = (std::chrono::sys_days(date) - firstDay).count();
    return days * ticksPerDay + (hour * 3600 + minute * 60 + second) * ticksPerSecond;
}

std::int64_t ParseDateTime(const Log& log, const std::string& text, std::string_view format) {
    const auto moment = ToDateTime(text, format);
    // The 0 returned then is also a real moment; who must tell the two apart calls ToDateTime.
    if (!moment)
        LogClassPrinter(log, "TimeUtil").GetFuncPrinter("ParseDateTime").Error(text + "를 파싱할 수 없습니다.");
    return moment.value_or(0);
}

std::string DateTimeToString(std::int64_t moment, std::string_view format) {
    DateParts parts = PartsOf(moment);
    std::string text;
    for (std::size_t i = 0, end = 0; i < format.size(); i = end) {
        // A run of one letter is one number with as many digits: "yyyy" gives 4 and so {0:D4}. The
        // last run finds no other character, and the minimum ends it with the format.
        end = IsLetter(format[i]) ? std::min(format.find_first_not_of(format[i], i), format.size()) : i + 1;
        text += IsLetter(format[i]) ? Format("{0:D" + std::to_string(end - i) + "}", {parts.By(format[i])})
                                    : std::string(1, format[i]);
    }
    return text;
}

std::string ToGeneralDateText(std::int64_t moment) {
    const auto [year, month, day, hour, minute, second] = PartsOf(moment);
    // Hours 0 and 12 are both written as 12, with AM and PM; 15 becomes 3 PM.
    return Format("{0}/{1}/{2} {3}:{4:D2}:{5:D2} {6}",
                  {month, day, year, hour % 12 == 0 ? 12 : hour % 12, minute, second, hour < 12 ? "AM" : "PM"});
}

// T is no letter of the format and stands for itself. Texts of this form have 19 characters, which
// ReadIsoText counts on.
static constexpr const char* isoFormat = "yyyy-MM-ddTHH:mm:ss";

std::string ToIsoText(std::int64_t utc) {
    return DateTimeToString(utc, isoFormat) + Format(".{0:D7}Z", {utc % ticksPerSecond});
}

std::string ToLocalIsoText(std::int64_t utc) {
    const std::int64_t local = ToLocalTime(utc);
    const std::int64_t minutes = (local - utc) / ticksPerSecond / 60;
    // The sign is written apart from the amounts: -210 minutes become "-", 3 and 30, thus
    // "-03:30".
    return DateTimeToString(local, isoFormat) +
           Format(".{0:D7}{1}{2:D2}:{3:D2}",
                  {utc % ticksPerSecond, minutes < 0 ? "-" : "+", std::abs(minutes) / 60, std::abs(minutes) % 60});
}

// Takes ".5000000" from the front of a text.
static std::int64_t TakeFraction(std::string_view& text) {
    if (!text.starts_with('.')) return 0;
    text.remove_prefix(1);
    std::int64_t ticks = 0;
    // The first digit is worth a tenth of a second, so ".5" and ".5000000" both give 5,000,000
    // ticks. From the eighth digit on the worth is 0: they are taken off the text but add nothing.
    for (std::int64_t digit = ticksPerSecond / 10; !text.empty() && text[0] >= '0' && text[0] <= '9'; digit /= 10) {
        ticks += (text[0] - '0') * digit;
        text.remove_prefix(1);
    }
    return ticks;
}

std::optional<std::int64_t> ReadIsoText(std::string_view text) {
    const std::size_t length = std::min<std::size_t>(text.size(), 19);
    const auto moment = ToDateTime(text.substr(0, length), isoFormat);
    text.remove_prefix(length);
    const std::int64_t fraction = TakeFraction(text);
    int hours = 0, minutes = 0;
    int* const numbers[] = {&hours, &minutes};
    const bool isBehind = text.starts_with('-');
    const bool hasOffset = (isBehind || text.starts_with('+')) && ReadDigits(text.substr(1), "00:00", numbers);
    if (!moment || (text != "Z" && !hasOffset)) return {};
    const std::int64_t ahead = (hours * 60 + minutes) * 60 * ticksPerSecond;
    // Clocks that are ahead show a later time, so their lead is taken off: 00:04:05+09:00 is
    // 15:04:05 UTC of the day before.
    return *moment + fraction - (isBehind ? -ahead : ahead);
}

std::string TimeSpanToString(std::int64_t ticks) {
    const std::int64_t length = std::abs(ticks);
    const std::int64_t seconds = length / ticksPerSecond;
    std::string text = ticks < 0 ? "-" : "";
    if (length >= ticksPerDay) text += std::to_string(length / ticksPerDay) + ".";
    text += Format("{0:D2}:{1:D2}:{2:D2}", {seconds / 3600 % 24, seconds / 60 % 60, seconds % 60});
    if (length % ticksPerSecond) text += Format(".{0:D7}", {length % ticksPerSecond});
    return text;
}

std::int64_t ToTimeSpan(std::string_view text) {
    const bool isNegative = text.starts_with('-');
    if (isNegative) text.remove_prefix(1);
    std::int64_t days = 0;
    // Only a point before the first colon ends the days; in "00:00:01.5" it comes later and
    // belongs to the fraction.
    if (const std::size_t point = text.find('.'); point < text.find(':')) {
        days = ToNumber<std::uint16_t>(text.substr(0, point)).value_or(0);
        text.remove_prefix(point + 1);
    }
    int hours = 0, minutes = 0, seconds = 0;
    int* const numbers[] = {&hours, &minutes, &seconds};
    // This fails for less than 8 characters, so the next line never cuts beyond the end.
    if (!ReadDigits(text.substr(0, 8), "00:00:00", numbers)) return 0;
    text.remove_prefix(8);
    const std::int64_t ticks =
        days * ticksPerDay + ((hours * 60 + minutes) * 60 + seconds) * ticksPerSecond + TakeFraction(text);
    return isNegative ? -ticks : ticks;
}
