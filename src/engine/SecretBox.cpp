/*
 * Encrypts bytes with a key that scrypt derives from the pass phrase, and checks them when they
 * are opened. Lock draws one salt for the object's lifetime and a new nonce for each box; Open
 * cuts a box into its parts and returns the bytes only if the tag fits. Both get their key from
 * KeyFor, which derives it once for each salt. Opening a box before the first Lock therefore saves
 * a second derivation.
 */
#include "engine/SecretBox.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

#include "engine/Cryptography.h"

// A box: salt (16 bytes), nonce (12), tag (16), and the bytes under AES-256-GCM. The key is made of pass phrase and
// salt.

static constexpr int saltSize = 16;
static constexpr int nonceSize = 12;
static constexpr int tagSize = 16;
// 16 + 12 + 16 = 44 bytes, by which a box is longer than its content.
static constexpr int headSize = saltSize + nonceSize + tagSize;

// For OpenSSL calls that return 1 when they succeed.
static void Check(int isDone) {
    if (isDone != 1) throw std::runtime_error("the cryptography library fails");
}

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;
static Cipher MakeCipher() { return {EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free}; }

const std::string& SecretBox::KeyFor(const std::string& salt) {
    // A new salt gets an empty entry, which means that its key is still to be made.
    std::string& key = keys[salt];
    if (key.empty()) {
        // It takes some milliseconds, for which every start waits. That is enough for a pass phrase that is a setting
        // and nobody's favourite word.
        constexpr int work = 1024;
        // Together with the work this sets the memory scrypt needs: 128 * 1024 * 8 bytes, 1 MiB.
        constexpr int blockSize = 8;
        key.resize(32);
        Check(EVP_PBE_scrypt(passPhrase.data(), passPhrase.size(), Raw(std::string_view(salt)), saltSize, work,
                             blockSize, 1, 0, Raw(key), key.size()));
    }
    return key;
}

std::string SecretBox::Lock(std::string_view bytes) {
    if (salt.empty()) salt = RandomBytes(saltSize);
    const std::string nonce = RandomBytes(nonceSize);  // never the same twice, or it would tell the key
    std::string tag(tagSize, '\0');
    std::string hidden(bytes.size(), '\0');
    const Cipher cipher = MakeCipher();
    int size = 0;
    Check(EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Raw(std::string_view(KeyFor(salt))),
                             Raw(std::string_view(nonce))));
    Check(EVP_EncryptUpdate(cipher.get(), Raw(hidden), &size, Raw(bytes), static_cast<int>(bytes.size())));
    Check(EVP_EncryptFinal_ex(cipher.get(), Raw(hidden) + size, &size));
    // The tag exists only once the encryption is final.
    Check(EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, tagSize, tag.data()));
    return salt + nonce + tag + hidden;
}

std::optional<std::string> SecretBox::Open(std::string_view locked) {
    // Exactly 44 bytes pass: that is a box with empty content.
    if (locked.size() < headSize) return {};
    const std::string itsSalt(locked.substr(0, saltSize));
    const std::string_view nonce = locked.substr(saltSize, nonceSize);
    std::string tag(locked.substr(saltSize + nonceSize, tagSize));
    const std::string_view hidden = locked.substr(headSize);

    std::string bytes(hidden.size(), '\0');
    const Cipher cipher = MakeCipher();
    int size = 0;
    Check(EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Raw(std::string_view(KeyFor(itsSalt))),
                             Raw(nonce)));
    Check(EVP_DecryptUpdate(cipher.get(), Raw(bytes), &size, Raw(hidden), static_cast<int>(hidden.size())));
    // Must be set before the final step, which compares it with the bytes.
    Check(EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, tagSize, tag.data()));
    // A tag that doesn't fit is an ordinary answer, not a failure of the library, so nothing is
    // thrown. Until here the decrypted bytes are unproven.
    if (EVP_DecryptFinal_ex(cipher.get(), Raw(bytes) + size, &size) != 1) return {};
    // Only after the check, so that a damaged box can't hand on its salt.
    if (salt.empty()) salt = itsSalt;
    return bytes;
}
