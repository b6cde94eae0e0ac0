#include "save/PassPhrase.h"

#include <gtest/gtest.h>

#include "TempFolder.h"
#include "engine/Files.h"

TEST(PassPhrase, StaysTheSameEvenIfItsFileIsDamaged) {
    const TempFolder folder;
    const std::string made = PassPhraseIn(folder.path / "data");
    EXPECT_GE(made.size(), 32);
    EXPECT_EQ(PassPhraseIn(folder.path / "data"), made);
    EXPECT_NE(PassPhraseIn(folder.path / "other"), made);

    const std::string whole = *ReadFile(folder.path / "data" / "key");
    for (std::size_t i = 0; i < whole.size(); ++i) {
        std::string damaged = whole;
        damaged[i] ^= 1;
        WriteFile(folder.path / "data" / "key", damaged);
        EXPECT_EQ(PassPhraseIn(folder.path / "data"), made) << i;
    }
}
