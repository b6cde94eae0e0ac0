#pragma once
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <variant>

// A value that is put into a text.
class TextValue {
public:
    TextValue(std::string text) : value(std::move(text)) {}
    TextValue(std::string_view text) : value(std::string(text)) {}
    TextValue(const char* text) : value(text) {}
    TextValue(std::integral auto number) : value(static_cast<std::int64_t>(number)) {}
    TextValue(double number) : value(number) {}
    TextValue(float number);  // means the decimals that one would write: 0.1f is 0.1

    // The number formats are "N2" (1,234.50), "F2" (1234.50), "D3" (007), and patterns of digits: "00", "0.##", "#,0".
    // Halves are rounded away from zero. A text takes any format and stays as it is. Any other format throws.
    std::string Write(std::string_view format = {}) const;

private:
    std::variant<std::int64_t, double, std::string> value;
};

// Fills in values: Format("{0} of {1:N0}", {3, 1000}) is "3 of 1,000". Braces of the text itself are doubled. Throws
// if the text is malformed or asks for a value that there is not. The same on every machine, whatever its language.
std::string Format(std::string_view pattern, std::span<const TextValue> values);
inline std::string Format(std::string_view pattern, std::initializer_list<TextValue> values) {
    return Format(pattern, {values.begin(), values.size()});
}
