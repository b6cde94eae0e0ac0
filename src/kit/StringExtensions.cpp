/*
 * Hashes, encodes, renames, cuts and compares texts. Strings are UTF-8 outside; what has to count
 * or encode letters goes through ToUtf16 and, if it returns text, back through ToUtf8. Letters
 * here are therefore UTF-16 units, and one beyond U+FFFF counts as two. The name conversions and
 * comparisons work on single bytes and change the case of plain Latin letters.
 */
#include "kit/StringExtensions.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <utility>

#include "engine/Cryptography.h"

std::string Md5Sum(std::string_view text) { return ToHex(Md5(text)); }
std::string ToSha256(std::string_view text) { return ToBase64(Sha256(text)); }

// Damaged letters become U+FFFD.
static std::u16string ToUtf16(std::string_view text) {
    std::u16string letters;
    for (std::size_t i = 0; i < text.size();) {
        const auto byte = [&](std::size_t place) { return static_cast<unsigned char>(text[place]); };
        // The first byte tells the length; 0 marks a following byte that has no first one.
        const int length = byte(i) < 0x80 ? 1 : byte(i) >= 0xf0 ? 4 : byte(i) >= 0xe0 ? 3 : byte(i) >= 0xc0 ? 2 : 0;
        // Keeps the payload of the first byte: of two bytes the low 5 bits, of three 4, of four 3.
        char32_t letter = length == 1 ? byte(i) : byte(i) & (0x7f >> length);
        std::size_t end = i + 1;
        // Stops at a byte that doesn't belong here, which then begins the next letter instead of
        // being swallowed.
        for (; end < text.size() && end < i + length && (byte(end) & 0xc0) == 0x80; ++end)
            letter = letter << 6 | (byte(end) & 0x3f);
        if (length == 0 || end != i + length || letter > 0x10ffff) letter = 0xfffd;
        i = end;
        if (letter >= 0x10000) {
            // Splits into two halves: U+1F600 becomes d83d and de00. 0xd7c0 is 0xd800 less the
            // 0x40 that 0x10000 leaves after the shift.
            letters += static_cast<char16_t>(0xd7c0 + (letter >> 10));
            letter = 0xdc00 + (letter & 0x3ff);
        }
        letters += static_cast<char16_t>(letter);
    }
    return letters;
}

static std::string ToUtf8(std::u16string_view letters) {
    std::string text;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        char32_t letter = letters[i];
        const bool isHalf = letter >= 0xd800 && letter < 0xe000;
        // Joins two halves again and skips the second: d83d and de00 give U+1F600. A half on its
        // own becomes U+FFFD below.
        if (isHalf && letter < 0xdc00 && i + 1 < letters.size() && (letters[i + 1] & 0xfc00) == 0xdc00) {
            letter = 0x10000 + ((letter - 0xd800) << 10) + (letters[++i] - 0xdc00);
        } else if (isHalf) {
            letter = 0xfffd;
        }
        const int following = letter < 0x80 ? 0 : letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
        // The shifted 0xf00 gives the mark of the first byte: c0, e0 or f0 for one, two or three
        // that follow. These then carry 6 bits each, the highest first.
        text += static_cast<char>(following ? (0xf00 >> (following + 1) & 0xff) | letter >> 6 * following : letter);
        for (int left = following; left-- > 0;) text += static_cast<char>(0x80 | (letter >> 6 * left & 0x3f));
    }
    return text;
}

std::string EncodeToBase64(std::string_view text) {
    std::string bytes;
    for (const char16_t letter : ToUtf16(text)) {
        // The low byte goes first, and DecodeFromBase64 relies on this order. "A" is 41 00 and
        // becomes "QQA=".
        bytes += static_cast<char>(letter & 0xff);
        bytes += static_cast<char>(letter >> 8);
    }
    return ToBase64(bytes);
}

std::string DecodeFromBase64(std::string_view base64) {
    const std::string bytes = FromBase64(base64);
    std::u16string letters;
    // A single byte left at the end is dropped.
    for (std::size_t i = 0; i + 1 < bytes.size(); i += 2)
        letters +=
            static_cast<char16_t>(static_cast<unsigned char>(bytes[i]) | static_cast<unsigned char>(bytes[i + 1]) << 8);
    return ToUtf8(letters);
}

std::string Escaped(std::string_view text) {
    std::string escaped;
    for (const char16_t letter : ToUtf16(text)) {
        if (letter >= 32 && letter <= 126) {
            escaped += static_cast<char>(letter);
        } else {
            // The high byte goes first here, as the four digits are read as one number. A letter
            // beyond U+FFFF gives two such groups.
            const char bytes[] = {static_cast<char>(letter >> 8), static_cast<char>(letter & 0xff)};
            escaped += "\\u" + ToHex({bytes, 2});
        }
    }
    return escaped;
}

std::string ConvertClassString(std::string_view name) {
    std::string converted;
    // Begins as if after an underscore, so the first letter counts as the start of a word.
    char before = '_';
    for (const char letter : name) {
        const bool isFirst = std::exchange(before, letter) == '_';  // of a word
        // "user_name" becomes "UserName", while an underscore at the very beginning stays: "_user"
        // becomes "_User".
        if (letter == '_' && !converted.empty()) continue;
        converted += isFirst && letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 32) : letter;
    }
    return converted;
}

// A run of capitals stays one word.
std::string ToSnakeCase(std::string_view name) {
    const auto isIn = [](char letter, char first, char last) { return letter >= first && letter <= last; };
    std::string converted;
    char before = '_';
    for (const char letter : name) {
        const bool isCapital = isIn(letter, 'A', 'Z');
        // Only a capital after a small letter or a digit begins a word: "userID2Name" becomes
        // "user_id2_name".
        if (isCapital && (isIn(before, 'a', 'z') || isIn(before, '0', '9'))) converted += '_';
        converted += isCapital ? static_cast<char>(letter + 32) : letter;
        before = letter;
    }
    return converted;
}

std::string Short(std::string_view text, std::size_t length) {
    const std::u16string letters = ToUtf16(text);
    // "Hello" cut to 3 is "Hel...", so the result may be longer than `length`. A cut between two
    // halves of a letter leaves U+FFFD.
    return letters.size() > length ? ToUtf8(letters.substr(0, length)) + "..." : std::string(text);
}

std::string Letters(std::string_view text, std::size_t from, std::size_t count) {
    const std::u16string letters = ToUtf16(text);
    // substr throws if it starts beyond the end, so the start is limited and the result is then
    // empty. Too large a count just ends with the text.
    return ToUtf8(letters.substr(std::min(from, letters.size()), count));
}

std::string ReplaceChar(std::string_view value, const std::function<std::optional<char>(char)>& callback) {
    std::string replaced;
    for (const char letter : value)
        if (const auto other = callback(letter)) replaced += *other;
    return replaced;
}

std::string SanitizeString(std::string_view text) {
    return ReplaceChar(text, [](char letter) {
        // "a.b/c" becomes "a_b_c". Different texts can thus become the same.
        return std::string_view(". #$[]/").find(letter) != std::string_view::npos ? '_' : letter;
    });
}

bool IsSameName(std::string_view one, std::string_view other) {
    // Unsigned, because tolower must not get a negative value. Texts of different length are never
    // equal.
    return std::ranges::equal(one, other,
                              [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); });
}

std::string Join(std::span<const std::string> texts, std::string_view delimiter) {
    std::string joined;
    for (const std::string& text : texts) {
        // Compares addresses, not contents, so empty texts keep their delimiters: "a", "" and "b"
        // with "," give "a,,b".
        if (&text != texts.data()) joined += delimiter;
        joined += text;
    }
    return joined;
}
