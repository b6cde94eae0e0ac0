/*
 * Fills values into texts without using the machine's locale. Format walks the pattern and hands
 * each hole to TextValue::Write, which first writes a number with its shortest plain digits;
 * ReadFormat turns the format into a Digits, and the other Write then rounds, pads and groups
 * these digits as text. Because rounding works on the written digits and not on the binary value,
 * 2.675 with F2 becomes 2.68. Unknown formats and broken patterns end in std::invalid_argument.
 */
#include "engine/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace {

// How many digits a number gets.
struct Digits {
    int leastWhole = 1;
    int leastFraction = 0;
    int mostFraction = 0;
    bool isGrouped = false;
};

// A number as one would write it down: the shortest digits that mean it, and no exponent.
std::string Plain(double number) {
    // The longest need about 330 characters: 5e-324 has 324 places after the point.
    char digits[400];
    return {digits, std::to_chars(digits, std::end(digits), number, std::chars_format::fixed).ptr};
}

// Rounds a number that is written down, halves away from zero.
void Round(std::string& whole, std::string& fraction, std::size_t places) {
    if (fraction.size() <= places) return;
    const bool isUp = fraction[places] >= '5';
    fraction.resize(places);
    if (!isUp) return;
    // With 9.995 and two places, "99" turns into "00", the carry goes on and turns the 9 of whole
    // into 0, and the 1 put in front makes it 10.00.
    for (std::string* part : {&fraction, &whole}) {
        for (auto digit = part->rbegin(); digit != part->rend(); ++digit) {
            if (*digit != '9') {
                ++*digit;
                return;
            }
            *digit = '0';
        }
    }
    whole.insert(0, "1");
}

std::string Write(std::string plain, const Digits& digits) {
    const bool isNegative = plain.starts_with('-');
    if (isNegative) plain.erase(0, 1);
    const std::size_t point = std::min(plain.find('.'), plain.size());
    std::string whole = plain.substr(0, point);
    std::string fraction = point < plain.size() ? plain.substr(point + 1) : "";
    Round(whole, fraction, digits.mostFraction);
    while (std::ssize(fraction) > digits.leastFraction && fraction.ends_with('0')) fraction.pop_back();
    fraction.resize(std::max<std::size_t>(fraction.size(), digits.leastFraction), '0');

    // Leading zeros go first and come back only as leastWhole asks: 0.5 is ".5" with "#.#" and
    // "0.5" with "0.#".
    whole.erase(0, whole.find_first_not_of('0'));
    if (std::ssize(whole) < digits.leastWhole) whole.insert(0, digits.leastWhole - whole.size(), '0');
    // What was rounded to nothing loses its sign: -0.004 with F2 is 0.00.
    const bool isZero = (whole + fraction).find_first_not_of('0') == std::string::npos;
    // Goes from the right, so that a comma doesn't shift the places still to come: 1234567,
    // 1234,567, 1,234,567.
    if (digits.isGrouped)
        for (int at = static_cast<int>(whole.size()) - 3; at > 0; at -= 3) whole.insert(at, ",");
    return (isNegative && !isZero ? "-" : "") + whole + (fraction.empty() ? "" : "." + fraction);
}

[[noreturn]] void RefuseFormat(std::string_view format) {
    throw std::invalid_argument("there is no number format '" + std::string(format) + "'");
}

// "00", "0.##", "#,0"
Digits ReadDigitPattern(std::string_view format) {
    Digits digits{.leastWhole = 0};
    bool isFraction = false;
    for (const char sign : format) {
        if (sign == '.' && !isFraction) {
            isFraction = true;
        } else if (sign == ',' && !isFraction) {
            digits.isGrouped = true;
        } else if (sign != '0' && sign != '#') {
            RefuseFormat(format);
        } else if (isFraction) {
            ++digits.mostFraction;
            // The last 0 decides: "0.0##" writes one to three places, "0.#0" two.
            if (sign == '0') digits.leastFraction = digits.mostFraction;
        } else if (sign == '0' || digits.leastWhole > 0) {
            // From the first 0 on, each place counts, so "0#" asks for two digits; a # before it
            // asks for none.
            ++digits.leastWhole;
        }
    }
    return digits;
}

Digits ReadFormat(std::string_view format) {
    const char letter = format.front();
    if (letter != 'N' && letter != 'F' && letter != 'D') return ReadDigitPattern(format);
    // These count for a letter alone: N is N2, D is D1.
    int count = letter == 'D' ? 1 : 2;
    if (format.size() > 1) {
        const auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), count);
        if (error != std::errc() || end != format.data() + format.size() || count < 0 || count > 99)
            RefuseFormat(format);
    }
    if (letter == 'D') return {.leastWhole = count};
    return {.leastFraction = count, .mostFraction = count, .isGrouped = letter == 'N'};
}

}  // namespace

TextValue::TextValue(float number) : value(static_cast<double>(number)) {
    // Going by the float's own shortest digits keeps 0.1f from turning into 0.10000000149011612.
    char digits[64];
    const char* end = std::to_chars(digits, std::end(digits), number).ptr;
    std::from_chars(digits, end, std::get<double>(value));
}

std::string TextValue::Write(std::string_view format) const {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    const auto* whole = std::get_if<std::int64_t>(&value);
    if (!whole && !std::isfinite(std::get<double>(value))) return std::isnan(std::get<double>(value)) ? "NaN" : "∞";
    const std::string plain = whole ? std::to_string(*whole) : Plain(std::get<double>(value));
    if (format.empty()) return plain == "-0" ? "0" : plain;
    if (format.front() == 'D' && !whole) RefuseFormat(format);  // it would hide that there is a fraction
    return ::Write(plain, ReadFormat(format));
}

std::string Format(std::string_view pattern, std::span<const TextValue> values) {
    const auto refuse = [&] { throw std::invalid_argument("this can't be filled in: " + std::string(pattern)); };
    std::string text;
    for (std::size_t at = 0; at < pattern.size(); ++at) {
        const char sign = pattern[at];
        if (sign != '{' && sign != '}') {
            text += sign;
            continue;
        }
        // At the end of the pattern, substr gives an empty text, so a last single brace doesn't
        // match and is refused below.
        if (pattern.substr(at + 1, 1) == std::string_view(&sign, 1)) {
            text += sign;
            ++at;
            continue;
        }
        const std::size_t end = pattern.find('}', at);
        if (sign == '}' || end == std::string_view::npos) refuse();
        const std::string_view hole = pattern.substr(at + 1, end - at - 1);
        std::size_t index = 0;
        const auto [afterIndex, error] = std::from_chars(hole.data(), hole.data() + hole.size(), index);
        const std::string_view rest = hole.substr(afterIndex - hole.data());
        // For "{1:N0}", index is 1 and rest is ":N0"; "{1x}" and an empty hole are refused.
        if (error != std::errc() || index >= values.size() || (!rest.empty() && rest.front() != ':')) refuse();
        text += values[index].Write(rest.empty() ? rest : rest.substr(1));
        at = end;
    }
    return text;
}
