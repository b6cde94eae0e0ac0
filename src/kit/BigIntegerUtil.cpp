/*
 * Turns long whole numbers into a short form with letters and back. Both work on the digits as
 * text, so no number type limits the length. The short form drops digits without rounding, so the
 * way back gives zeros in their place.
 */
#include "kit/BigIntegerUtil.h"

static constexpr std::size_t longestUnit = 3;  // letters; nobody has that much, and each one more is 26 times the zeros

std::string ToUnitString(const std::string& digits) {
    if (digits.size() < 4) return digits;
    std::string unit;
    // Letters count from 1, without a zero, hence the minus one: 26 thousands are Z, and 27 are
    // AA.
    for (std::size_t thousands = (digits.size() - 1) / 3; thousands > 0; thousands = (thousands - 1) / 26)
        unit.insert(unit.begin(), static_cast<char>('A' + (thousands - 1) % 26));
    // One to three digits stand before the point: 12345 has two, giving "12.3A", and 123456 has
    // three, giving "123A" without a point.
    const std::size_t whole = (digits.size() - 1) % 3 + 1;
    return digits.substr(0, whole) + (whole < 3 ? "." : "") + digits.substr(whole, 3 - whole) + unit;
}

std::string ParseFromUnitString(const Log& log, const std::string& text) {
    if (text.empty()) return "0";
    const auto refuse = [&](const char* why) {
        log.Warn(std::string("[ParseFromDigitString] ") + why + "\n\nValue: " + text);
        return "0";
    };
    const std::size_t unit = std::min(text.find_first_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ"), text.size());
    std::string digits;
    std::size_t decimals = 0;
    bool isBehindPoint = false;
    for (const char letter : text.substr(0, unit)) {
        isBehindPoint |= letter == '.';
        if (letter == '.') continue;
        if (letter < '0' || letter > '9' || digits.size() == 3) return refuse("Is Not Unit String!");
        digits += letter;
        decimals += isBehindPoint;
    }
    std::size_t thousands = 0;
    for (const char letter : text.substr(unit)) {
        if (unit == 0 || letter < 'A' || letter > 'Z' || text.size() - unit > longestUnit)
            return refuse("Is Not Unit String!");
        // "AA" is 1 * 26 + 1 = 27 powers of a thousand.
        thousands = thousands * 26 + (letter - 'A' + 1);
    }
    if (digits.empty()) return refuse("Failed to Parse!");
    if (thousands == 0)
        digits.resize(digits.size() - decimals);  // a part of one is nothing
    else
        digits.append(3 * thousands - decimals, '0');
    digits.erase(0, digits.find_first_not_of('0'));
    return digits.empty() ? "0" : digits;
}
