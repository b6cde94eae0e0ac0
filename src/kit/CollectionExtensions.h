#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "kit/TextReading.h"

// Values out of texts that somebody else wrote: remote settings, kept preferences. What is no such value is the
// fallback.

// Some senders write the word for nothing.
inline bool IsNullOrEmpty(std::string_view text) { return text.empty() || text == "null"; }

bool BoolValue(std::string_view text, bool fallback);  // "True" or "False", in any letter case

inline float FloatValue(std::string_view text, float fallback) { return ToNumber<float>(text).value_or(fallback); }
inline double DoubleValue(std::string_view text, double fallback) { return ToNumber<double>(text).value_or(fallback); }

inline std::int8_t SbyteValue(std::string_view text, std::int8_t fallback) {
    return ToNumber<std::int8_t>(text).value_or(fallback);
}
inline std::int16_t ShortValue(std::string_view text, std::int16_t fallback) {
    return ToNumber<std::int16_t>(text).value_or(fallback);
}
inline std::int32_t IntValue(std::string_view text, std::int32_t fallback) {
    return ToNumber<std::int32_t>(text).value_or(fallback);
}
inline std::int64_t LongValue(std::string_view text, std::int64_t fallback) {
    return ToNumber<std::int64_t>(text).value_or(fallback);
}
inline std::uint8_t ByteValue(std::string_view text, std::uint8_t fallback) {
    return ToNumber<std::uint8_t>(text).value_or(fallback);
}
inline std::uint16_t UshortValue(std::string_view text, std::uint16_t fallback) {
    return ToNumber<std::uint16_t>(text).value_or(fallback);
}
inline std::uint32_t UintValue(std::string_view text, std::uint32_t fallback) {
    return ToNumber<std::uint32_t>(text).value_or(fallback);
}
inline std::uint64_t UlongValue(std::string_view text, std::uint64_t fallback) {
    return ToNumber<std::uint64_t>(text).value_or(fallback);
}

// The pieces between the separators, also empty ones. Nothing has none.
std::vector<std::string> ToStringList(std::string_view text, char separator);
