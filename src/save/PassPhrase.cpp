/*
 * Opens saved bytes with the phrase of the build first, and then with those from the player's own
 * file and its copy. A box for such a phrase stays in a map for the next call.
 */
#include "save/PassPhrase.h"

#include <system_error>

#include "engine/Files.h"
#include "save/SavePassPhrase.h"

static constexpr std::size_t length = 44;  // 32 bytes in Base64

// It stands there three times: of each letter, the one that two of them agree on. Nothing if there is none.
static std::optional<std::string> PhraseIn(const std::string& kept) {
    if (kept.size() < length) return {};
    std::string phrase = kept.substr(0, length);
    // Letters that have no third copy are taken from the first. Otherwise a, b, b gives b; a, b, a
    // keeps a; and a, b, c gives nothing.
    for (std::size_t i = 0; i < length && i + 2 * length < kept.size(); ++i) {
        const char second = kept[i + length], third = kept[i + 2 * length];
        if (second != third && phrase[i] != second && phrase[i] != third) return {};
        if (second == third) phrase[i] = second;
    }
    return phrase;
}

PassPhrase::PassPhrase(std::filesystem::path own) : own(std::move(own)), box(savePassPhrase) {}

std::optional<std::string> PassPhrase::Open(std::string_view locked) {
    if (auto bytes = box.Open(locked)) return bytes;
    std::exception_ptr failure;
    for (const char* copy : {"", ".copy"}) {
        try {
            const auto phrase = PhraseIn(ReadFile(own.string() + copy).value_or(""));
            if (!phrase) continue;
            if (auto bytes = earlier.try_emplace(*phrase, *phrase).first->second.Open(locked)) return bytes;
        } catch (const std::system_error&) {
            // Not the end yet, as the copy may still do. It is thrown only if nothing opens, so
            // that a failing disk doesn't pass for a wrong phrase.
            failure = std::current_exception();
        }
    }
    if (failure) std::rethrow_exception(failure);
    return {};
}
