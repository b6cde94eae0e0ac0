/*
 * Fills numbers and texts into patterns, independent of the machine's language settings, and
 * refuses patterns that make no sense.
 */
#include <gtest/gtest.h>

#include "engine/Format.h"

TEST(Format, WritesNumbersTheSameWayOnEveryMachine) {
    // Halves are rounded away from zero: 0.25 with one digit is 0.3. A negative number that rounds
    // to nothing loses its sign. 1.005f is stored slightly below 1.005 and still gives 1.01, so
    // the rounding goes by its decimal text. A text ignores the number format.
    const struct {
        const char* pattern;
        TextValue value;
        const char* expected;
    } cases[] = {
        {"{0}", 1234567, "1234567"},
        {"{0}", 0.1f, "0.1"},
        {"{0}", 1e15, "1000000000000000"},
        {"{0:N0}", 999, "999"},
        {"{0:N0}", -1234567, "-1,234,567"},
        {"{0:N}", 1234.5, "1,234.50"},
        {"{0:F1}", 0.25, "0.3"},
        {"{0:F0}", 2.5, "3"},
        {"{0:F2}", 9.999f, "10.00"},
        {"{0:F1}", -0.04, "0.0"},
        {"{0:D3}", 7, "007"},
        {"{0:D2}", -7, "-07"},
        {"{0:00}", 5, "05"},
        {"{0:00}", 125, "125"},
        {"{0:0.##}", 1.5, "1.5"},
        {"{0:0.##}", 2.0, "2"},
        {"{0:0.##}", 1.005f, "1.01"},
        {"{0:0.#}%", 12.34, "12.3%"},
        {"{0:#,0}", 1000, "1,000"},
        {"{0:N0}", "many", "many"},
        {"{0}", INT64_MIN, "-9223372036854775808"},
    };
    for (const auto& [pattern, value, expected] : cases) EXPECT_EQ(Format(pattern, {value}), expected) << pattern;
}

// Doubled braces stand for one: in "{{{1}}}" the outer pairs become "{" and "}", and the {1}
// between them becomes 3.
TEST(Format, PutsValuesWhereTheTextWantsThem) { EXPECT_EQ(Format("{1} of {0}, {{{1}}}", {"ten", 3}), "3 of ten, {3}"); }

TEST(Format, RefusesWhatCantBeFilledIn) {
    // One value is given, so {1} already points past the end. The long row of digits checks that
    // an index too large for an integer is refused as well.
    for (const char* pattern :
         {"{1}", "{0", "}", "{x}", "{}", "{-1}", "{0:Q}", "{0:N2x}", "{0 }", "{99999999999999999999}"})
        EXPECT_THROW(Format(pattern, {1}), std::invalid_argument) << pattern;
}
