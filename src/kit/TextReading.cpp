/*
 * Works on the bytes of texts: one function narrows a view by the blanks at its ends, the other
 * holds a text against a pattern and gathers its digits into numbers. Nothing is copied, so a
 * trimmed view lives only as long as the text it looks into.
 */
#include "kit/TextReading.h"

// In UTF-8: no-break space, ogham, the quads and thin spaces, line and paragraph ends, ideographic space.
static constexpr std::string_view wideBlanks[] = {"\u0085", "\u00a0", "\u1680", "\u2000", "\u2001", "\u2002", "\u2003",
                                                  "\u2004", "\u2005", "\u2006", "\u2007", "\u2008", "\u2009", "\u200a",
                                                  "\u2028", "\u2029", "\u202f", "\u205f", "\u3000"};
static constexpr std::string_view blanks = " \t\n\v\f\r";

std::string_view Trimmed(std::string_view text) {
    // One round may bare a blank of the other kind, like a tab behind a no-break space, so rounds
    // go on until one takes nothing away.
    for (bool isMore = true; isMore && !text.empty();) {
        const std::size_t size = text.size();
        text.remove_prefix(std::min(text.find_first_not_of(blanks), size));
        text.remove_suffix(text.size() - (text.find_last_not_of(blanks) + 1));
        for (const std::string_view blank : wideBlanks) {
            if (text.starts_with(blank)) text.remove_prefix(blank.size());
            if (text.ends_with(blank)) text.remove_suffix(blank.size());
        }
        isMore = text.size() != size;
    }
    return text;
}

// Digits are added behind what a number already holds, so the caller sets the numbers first: from
// 0, "2025" grows as 2, 20, 202, 2025. They may be half filled when the answer is false.
bool ReadDigits(std::string_view text, std::string_view pattern, std::span<int* const> numbers) {
    if (text.size() != pattern.size()) return false;
    auto number = numbers.begin();
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (pattern[i] != '0') {
            if (text[i] != pattern[i]) return false;
            ++number;
        } else if (text[i] < '0' || text[i] > '9') {
            return false;
        } else {
            **number = **number * 10 + (text[i] - '0');
        }
    }
    return true;
}
