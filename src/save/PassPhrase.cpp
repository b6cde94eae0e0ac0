#include "save/PassPhrase.h"

#include <optional>
#include <system_error>

#include "engine/Cryptography.h"
#include "engine/Files.h"

namespace fs = std::filesystem;

static constexpr std::size_t length = 44;  // 32 bytes in Base64

// Of each letter, the one that two of the three agree on. Nothing if there is none.
static std::optional<std::string> PhraseIn(const std::string& kept) {
    if (kept.size() < length) return {};
    std::string phrase = kept.substr(0, length);
    for (std::size_t i = 0; i < length && i + 2 * length < kept.size(); ++i) {
        const char second = kept[i + length], third = kept[i + 2 * length];
        if (second != third && phrase[i] != second && phrase[i] != third) return {};
        if (second == third) phrase[i] = second;
    }
    if (phrase.find('\0') != phrase.npos) return {};  // after a power cut, a file may be all zeros
    return phrase;
}

PassPhrase::PassPhrase(fs::path newFile) : file(std::move(newFile)), copy(file.string() + ".copy") {
    std::exception_ptr failure;
    for (const fs::path& place : {file, copy}) {
        try {
            if (const auto phrase = PhraseIn(ReadFile(place).value_or(""))) {
                text = *phrase;
                return;
            }
        } catch (const std::system_error&) {
            failure = std::current_exception();
        }
    }
    if (failure) std::rethrow_exception(failure);
    text = ToBase64(RandomBytes(32));
}

void PassPhrase::Keep() const {
    for (const fs::path& place : {file, copy}) {
        std::optional<std::string> kept;
        try {
            kept = ReadFile(place);
            if (kept == text + text + text) continue;
        } catch (const std::system_error&) {  // it makes room for one that can be read
        }
        if (exists(symlink_status(place)) && PhraseIn(kept.value_or("")) != text)
            SetFileAside(place, file.string() + ".unreadable");
        WriteFile(place, text + text + text);
    }
}
