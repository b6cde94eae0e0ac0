#include <gtest/gtest.h>

#include "engine/SecretBox.h"

TEST(SecretBox, OpensOnlyWithItsPassPhraseAndUnharmed) {
    SecretBox box("open sesame");
    const std::string locked = box.Lock("40 gold");
    EXPECT_EQ(locked.find("gold"), std::string::npos);
    EXPECT_NE(box.Lock("40 gold"), locked);
    EXPECT_EQ(SecretBox("open sesame").Open(locked), "40 gold");
    EXPECT_EQ(box.Open(box.Lock("")), "");
    EXPECT_FALSE(SecretBox("open barley").Open(locked));

    // The first 16 bytes are the salt: changing one costs a new key, so one is enough.
    for (std::size_t i = 15; i < locked.size(); ++i) {
        std::string changed = locked;
        changed[i] ^= 1;
        EXPECT_FALSE(box.Open(changed)) << i;
        EXPECT_FALSE(box.Open(locked.substr(0, i)));
    }
}
