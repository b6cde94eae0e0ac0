/*
 * Turns bytes into text and back, and makes digests, random ids and AES texts with OpenSSL.
 * Strings serve as buffers: they are made long enough first, the library writes into them through
 * Raw, and they are cut where less came out. Digests, random bytes and ciphers pass their results
 * to Check, which turns a failure into an exception.
 */
#include "engine/Cryptography.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

// OpenSSL reports success here as exactly 1; failures can be 0 or negative, so a test for 0 would
// miss some.
static void Check(int isDone, const char* problem) {
    if (isDone != 1) throw std::runtime_error(problem);
}

std::string ToBase64(std::string_view bytes) {
    // Three bytes become four letters, rounded up: 4 bytes need 8 letters and so 9 places. The
    // returned size doesn't count the zero, so the resize cuts it off.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // with the zero that the library writes behind it
    text.resize(EVP_EncodeBlock(Raw(text), Raw(bytes), static_cast<int>(bytes.size())));
    return text;
}

std::string FromBase64(std::string_view text) {
    std::string letters(text);
    std::erase_if(letters,
                  [](char letter) { return std::string_view(" \t\r\n").find(letter) != std::string_view::npos; });
    // Without padding, find gives npos, which min turns into the end of the text, so that the
    // padding is 0.
    const std::size_t paddingStart = std::min(letters.find('='), letters.size());
    const std::size_t padding = letters.size() - paddingStart;
    const bool isPaddingLast = letters.find_first_not_of('=', paddingStart) == std::string::npos;
    std::string bytes(letters.size() / 4 * 3, '\0');
    // The library decodes padding as zero bytes and counts them: "TQ==" gives 3 bytes, and the
    // resize below drops 2, which leaves "M".
    const int size = EVP_DecodeBlock(Raw(bytes), Raw(std::string_view(letters)), static_cast<int>(letters.size()));
    if (letters.size() % 4 != 0 || padding > 2 || !isPaddingLast || size != static_cast<int>(bytes.size()))
        throw std::runtime_error("this is no Base64");
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    static constexpr char digits[] = "0123456789abcdef";
    std::string text;
    // The byte must be unsigned, or else values from 128 on would give a negative index. 0xaf
    // becomes "af".
    for (const unsigned char byte : bytes) text += {digits[byte >> 4], digits[byte & 15]};
    return text;
}

static std::string Digest(std::string_view bytes, const EVP_MD* kind) {
    // The length comes from the kind: 16 bytes for MD5, 32 for SHA-256.
    std::string digest(EVP_MD_size(kind), '\0');
    Check(EVP_Digest(bytes.data(), bytes.size(), Raw(digest), nullptr, kind, nullptr), "there is no such digest");
    return digest;
}

std::string Md5(std::string_view bytes) { return Digest(bytes, EVP_md5()); }
std::string Sha256(std::string_view bytes) { return Digest(bytes, EVP_sha256()); }

std::string RandomBytes(int count) {
    std::string bytes(count, '\0');
    Check(RAND_bytes(Raw(bytes), count), "there are no random bytes");
    return bytes;
}

std::string ToGuid(std::string_view bytes) {
    std::string id = ToHex(bytes);
    // From back to front, so that a new dash doesn't shift the places still to come. 32 digits
    // become groups of 8, 4, 4, 4 and 12.
    for (const int place : {20, 16, 12, 8}) id.insert(place, "-");
    return id;
}

std::string NewGuid() {
    std::string bytes = RandomBytes(16);
    // The masks replace only the upper bits: 0xab becomes 0x4b here, and 0xff becomes 0xbf in the
    // next line.
    bytes[6] = static_cast<char>((bytes[6] & 0x0f) | 0x40);  // these two say that it was made by chance
    bytes[8] = static_cast<char>((bytes[8] & 0x3f) | 0x80);
    return ToGuid(bytes);
}

static std::string RunAes(std::string_view bytes, std::string_view key, std::string_view start, bool isEncrypting) {
    const EVP_CIPHER* kind = key.size() == 16   ? EVP_aes_128_cbc()
                             : key.size() == 24 ? EVP_aes_192_cbc()
                             : key.size() == 32 ? EVP_aes_256_cbc()
                                                : nullptr;
    // The library gets bare pointers and reads as many bytes as the cipher needs, so the lengths
    // must be checked before.
    if (!kind || start.size() != 16) throw std::runtime_error("a key has 16, 24 or 32 bytes, and the start 16");
    // The context is freed even if a Check below throws.
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so this is enough: 5 bytes become 16, and 16 become 32.
    std::string result(bytes.size() + 16, '\0');
    int size = 0, lastSize = 0;
    Check(EVP_CipherInit_ex(cipher.get(), kind, nullptr, Raw(key), Raw(start), isEncrypting), "the cipher fails");
    Check(EVP_CipherUpdate(cipher.get(), Raw(result), &size, Raw(bytes), static_cast<int>(bytes.size())),
          "the cipher fails");
    // Writes behind what Update has written. When decrypting, this step checks the padding, which
    // a wrong key can still pass by chance.
    Check(EVP_CipherFinal_ex(cipher.get(), Raw(result) + size, &lastSize), "wrong key or damaged bytes");
    result.resize(size + lastSize);
    return result;
}

std::string EncryptAes(std::string_view bytes, std::string_view key, std::string_view start) {
    return RunAes(bytes, key, start, true);
}

std::string DecryptAes(std::string_view bytes, std::string_view key, std::string_view start) {
    return RunAes(bytes, key, start, false);
}

// Unlike a plain memset, this isn't optimised away. The string keeps its length, and copies made
// elsewhere are not touched.
void Wipe(std::string& secret) { OPENSSL_cleanse(secret.data(), secret.size()); }
