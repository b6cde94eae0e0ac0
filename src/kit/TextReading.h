#pragma once
#include <charconv>
#include <cmath>
#include <concepts>
#include <optional>
#include <span>
#include <string_view>

// Without the white space of any script at both ends.
std::string_view Trimmed(std::string_view text);

// The number that the whole text is, whatever the language of the machine. Blanks around it and a plus are allowed,
// commas between thousands are not.
template <class T> std::optional<T> ToNumber(std::string_view text) {
    constexpr std::string_view blanks = " \t\n\v\f\r";
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    text.remove_suffix(text.size() - (text.find_last_not_of(blanks) + 1));
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);

    T number{};
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc{} || rest != end) return {};
    if constexpr (std::floating_point<T>)
        if (!std::isfinite(number)) return {};
    return number;
}

// The numbers of a text that has the form of a pattern, in which 0 stands for one digit: "0000-00-00".
bool ReadDigits(std::string_view text, std::string_view pattern, std::span<int* const> numbers);
