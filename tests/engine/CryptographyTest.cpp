/*
 * Checks hashes, AES and Base64 against known results, and that decrypting and decoding give back
 * the input.
 */
#include <gtest/gtest.h>

#include "engine/Cryptography.h"

// The bytes are read as unsigned, because a negative char would index in front of the digits. 0xba
// gives "b" (11) and "a" (10).
static std::string Hex(std::string_view bytes) {
    std::string text;
    for (const unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte / 16];
        text += "0123456789abcdef"[byte % 16];
    }
    return text;
}

// Values that others publish.
TEST(CryptographyTest, AgreesWithTheRestOfTheWorld) {
    EXPECT_EQ(Hex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(ToGuid(Md5("abc")), "90015098-3cd2-4fb0-d696-3f7d28e17f72");
    EXPECT_EQ(Hex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    const std::string key = FromBase64("K34VFiiu0qar9xWICc9PPA=="), start = FromBase64("AAECAwQFBgcICQoLDA0ODw==");
    const std::string block = FromBase64("a8G+4i5An5bpPX4Rc5MXKg==");
    // 32 digits are the first 16 bytes, one block of AES; what follows it is not compared.
    EXPECT_EQ(Hex(EncryptAes(block, key, start)).substr(0, 32), "7649abac8119b246cee98e9b12e9197d");
    EXPECT_EQ(DecryptAes(EncryptAes(block, key, start), key, start), block);
}

TEST(CryptographyTest, ReadsAndWritesBase64) {
    // Lengths from 0 to 3 cover two, one and no signs of padding.
    for (const auto& [bytes, text] : {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}}) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    EXPECT_EQ(FromBase64(" Zm\r\n9v\n"), "foo");
    // Missing padding, too much of it, a foreign character and padding in the middle: unlike
    // blanks and line breaks, these are refused.
    for (const char* wrong : {"Zg", "Zg=", "Z===", "Zm9v!", "Zm=v"}) EXPECT_ANY_THROW(FromBase64(wrong)) << wrong;
}
