#pragma once
#include <algorithm>
#include <functional>
#include <string>

// The texts that only code names. Written as "UI_TEXT_MAX"_text, a key stands on the list of them by itself, so that
// content without it is refused at the start. `_text1` is a text into which one value is put.
class CodeTexts {
public:
    using Tell = std::function<void(const std::string& key, int values)>;

    // For keys that are put together: `name` tells all that can come out.
    explicit CodeTexts(std::function<void(const Tell& tell)> name);

    static void ForEach(const Tell& tell);
};

template <std::size_t size> struct TextKey {
    consteval TextKey(const char (&key)[size]) { std::copy_n(key, size, letters); }
    char letters[size];
};

template <TextKey key, int values> struct CodeText {
    static inline const CodeTexts listed{[](const CodeTexts::Tell& tell) { tell(key.letters, values); }};
    static constexpr const char* Key() {
        static_cast<void>(&listed);
        return key.letters;
    }
};

template <TextKey key> constexpr const char* operator""_text() { return CodeText<key, 0>::Key(); }
template <TextKey key> constexpr const char* operator""_text1() { return CodeText<key, 1>::Key(); }
