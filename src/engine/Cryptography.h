#pragma once
#include <string>
#include <string_view>

// The common building blocks, as bytes in strings. What cannot be done throws.

std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);  // white space in it doesn't count

std::string ToHex(std::string_view bytes);  // two small letters or digits for each

std::string Md5(std::string_view bytes);  // no protection of anything: for names and comparisons
std::string Sha256(std::string_view bytes);

std::string RandomBytes(int count);  // that nobody can guess

std::string ToGuid(std::string_view bytes);  // 16 of them: "0f8fad5b-d9cb-469f-a165-70867728950e"
std::string NewGuid();                       // one that nobody else has

// AES in CBC mode with PKCS7 padding. The key has 16, 24 or 32 bytes, `start` has 16 that were never used before.
// It hides, but doesn't show whether somebody changed the text: for that, see SecretBox.
std::string EncryptAes(std::string_view bytes, std::string_view key, std::string_view start);
std::string DecryptAes(std::string_view bytes, std::string_view key, std::string_view start);

// Overwrites a secret, which would else stay in memory.
void Wipe(std::string& secret);

// As libraries of C want them.
inline unsigned char* Raw(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }
inline const unsigned char* Raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
