/*
 * Writes and reads single values of a record, with 0 or false for text that is no number.
 */
#include "kit/RecordMembers.h"

#include "engine/Format.h"
#include "engine/Saturate.h"
#include "kit/CollectionExtensions.h"

// JSON knows neither infinity nor NaN.
void RecordMembers::Add(float value) { *written += std::isfinite(value) ? TextValue(value).Write() : "null"; }

void RecordMembers::Take(const std::string& text, bool& value) {
    value = BoolValue(text, false) || DoubleValue(text, 0) != 0;
}

void RecordMembers::Take(const std::string& text, std::int64_t& value) {
    const double number = DoubleValue(text, 0);
    // The limit keeps the cast within 64 bits; NaN fails the comparison too and gives 0.
    value = LongValue(text, std::abs(number) < 9e18 ? static_cast<std::int64_t>(number) : 0);
}

void RecordMembers::Take(const std::string& text, int& value) {
    std::int64_t number = 0;
    Take(text, number);
    // Too large a number ends at the limit of an int instead of wrapping round.
    value = ClampToInt(number);
}

void RecordMembers::Take(const std::string& text, float& value) { value = FloatValue(text, 0); }
void RecordMembers::Take(const std::string& text, double& value) { value = DoubleValue(text, 0); }
