#include "data/CSVAesCrypto.h"

#include <algorithm>
#include <stdexcept>

#include "engine/AtExit.h"
#include "engine/Cryptography.h"

static constexpr int IvLength = 16;

std::string CSVAesCrypto::Encrypt(std::string_view plainText, std::string_view keyBase64) {
    std::string key = FromBase64(keyBase64);
    const AtExit clearKey([&] { Wipe(key); });
    const std::string start = RandomBytes(IvLength);
    return ToBase64(start + EncryptAes(plainText, key, start));
}

std::string CSVAesCrypto::Decrypt(std::string_view cipherTextBase64, std::string_view keyBase64) {
    std::string key = FromBase64(keyBase64);
    const AtExit clearKey([&] { Wipe(key); });
    const std::string stored = FromBase64(cipherTextBase64);
    if (stored.size() < IvLength) throw std::runtime_error("the text is too short");
    const std::string_view bytes = stored;
    std::string text = DecryptAes(bytes.substr(IvLength), key, bytes.substr(0, IvLength));
    // One wrong key in 256 makes something, too, but no text.
    if (std::ranges::any_of(text, [](char letter) { return letter >= 0 && letter < '\t'; }))
        throw std::runtime_error("the key doesn't fit");
    return text;
}
