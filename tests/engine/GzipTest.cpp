/*
 * Compresses texts and unpacks them again under a limit for the size; damage or too much content
 * gives no value instead of a part.
 */
#include <gtest/gtest.h>

#include "engine/Gzip.h"

TEST(Gzip, GivesBackWhatItTook) {
    for (const std::string& bytes : {std::string(), std::string("ore"), std::string(1'000'000, 'x')}) {
        const std::string compressed = Compress(bytes);
        EXPECT_LT(compressed.size(), 5'000);
        EXPECT_EQ(Decompress(compressed, 2'000'000), bytes);
    }
}

TEST(Gzip, RefusesWhatIsDamagedOrGrowsTooLarge) {
    const std::string compressed = Compress(std::string(1'000'000, 'x'));
    // One byte below the real size is already too little.
    EXPECT_FALSE(Decompress(compressed, 999'999));
    EXPECT_FALSE(Decompress(compressed.substr(0, compressed.size() - 1), 2'000'000));
    EXPECT_FALSE(Decompress("", 100));
    EXPECT_FALSE(Decompress("neither gzip nor anything else", 100));
    std::string changed = compressed;
    // Gzip ends with four bytes of checksum and four of length, so the sixth from the end belongs
    // to the checksum.
    changed[changed.size() - 6] ^= 1;  // in the checksum
    EXPECT_FALSE(Decompress(changed, 2'000'000));
}
