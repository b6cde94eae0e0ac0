#pragma once
#include <string>

// Sheets that not everybody shall read: Base64 of 16 random bytes and what AES makes of the text. The key is Base64,
// too. What cannot be read throws.
struct CSVAesCrypto {
    static constexpr const char* keyFile = "sheets.key";  // beside the sheets, but kept from the repository

    static std::string Encrypt(std::string_view plainText, std::string_view keyBase64);
    static std::string Decrypt(std::string_view cipherTextBase64, std::string_view keyBase64);
};
