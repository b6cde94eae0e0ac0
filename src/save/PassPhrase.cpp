#include "save/PassPhrase.h"

#include "engine/Cryptography.h"
#include "engine/Files.h"

static constexpr std::size_t length = 44;  // 32 bytes in Base64

std::string PassPhraseIn(const std::filesystem::path& file) {
    const auto kept = ReadFile(file);
    if (kept && kept->size() >= length) {
        std::string phrase = kept->substr(0, length);
        for (std::size_t i = 0; i < length && i + 2 * length < kept->size(); ++i)
            if ((*kept)[i + length] == (*kept)[i + 2 * length]) phrase[i] = (*kept)[i + length];
        if (phrase.find('\0') == phrase.npos) return phrase;  // after a power cut, a file may be all zeros
    }
    if (kept) SetFileAside(file, file.string() + ".unreadable");
    const std::string made = ToBase64(RandomBytes(32));
    WriteFile(file, made + made + made);
    return made;
}
