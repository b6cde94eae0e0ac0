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
    for (std::size_t size = whole.size(); size >= made.size(); --size) {
        WriteFile(folder.path / "key", whole.substr(0, size));
        EXPECT_EQ(PassPhraseIn(folder.path / "key"), made) << size;
    }
    for (const std::string& lost : {whole.substr(0, made.size() - 1), std::string(whole.size(), '\0')}) {
        WriteFile(folder.path / "key", lost);
        const std::string next = PassPhraseIn(folder.path / "key");
        EXPECT_NE(next, made);
        EXPECT_EQ(PassPhraseIn(folder.path / "key"), next);
    }
    EXPECT_TRUE(std::filesystem::exists(folder.path / "key.unreadable-2"));
}
