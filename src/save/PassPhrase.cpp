#include "save/PassPhrase.h"

#include "engine/Cryptography.h"
#include "engine/Files.h"

std::string PassPhraseIn(const std::filesystem::path& file) {
    if (const auto kept = ReadFile(file)) {
        const std::size_t size = kept->size() / 3;
        const std::string first = kept->substr(0, size);
        return first == kept->substr(size, size) ? first : kept->substr(2 * size);
    }
    const std::string made = ToBase64(RandomBytes(32));
    WriteFile(file, made + made + made);
    return made;
}
