#include <gtest/gtest.h>

#include "TempFolder.h"
#include "engine/Files.h"
#include "save/PassPhrase.h"

TEST(PassPhrase, StaysTheSameEvenIfItsFileIsDamaged) {
    const TempFolder folder;
    const std::string made = PassPhraseIn(folder.path / "key");
    EXPECT_GE(made.size(), 32);
    EXPECT_EQ(PassPhraseIn(folder.path / "key"), made);
    EXPECT_NE(PassPhraseIn(folder.path / "other"), made);

    const std::string whole = *ReadFile(folder.path / "key");
    for (std::size_t i = 0; i < whole.size(); ++i) {
        std::string damaged = whole;
        damaged[i] ^= 1;
        WriteFile(folder.path / "key", damaged);
        EXPECT_EQ(PassPhraseIn(folder.path / "key"), made) << i;
    }
}
