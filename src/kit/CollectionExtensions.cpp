/*
 * Reads truth values and separated lists out of foreign text.
 */
#include "kit/CollectionExtensions.h"

#include <algorithm>

bool BoolValue(std::string_view text, bool fallback) {
    const auto is = [word = Trimmed(text)](std::string_view wanted) {
        const auto small = [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; };
        return std::ranges::equal(word, wanted, {}, small);
    };
    // Text that is neither word gives the fallback.
    return is("true") || (!is("false") && fallback);
}

std::vector<std::string> ToStringList(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    if (separator == '\0' || IsNullOrEmpty(text)) return pieces;
    for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        pieces.emplace_back(text.substr(0, end));
    // The rest after the last separator counts too, even if empty: "a,,b" gives three pieces, and
    // "a," gives two.
    pieces.emplace_back(text);
    return pieces;
}
