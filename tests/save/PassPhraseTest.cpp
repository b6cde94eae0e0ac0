#include <gtest/gtest.h>

#include "TempFolder.h"
#include "engine/Files.h"
#include "save/PassPhrase.h"

namespace fs = std::filesystem;

struct PassPhraseTest : testing::Test {
    std::string AfterStart() {
        const PassPhrase phrase(file);
        phrase.Keep();
        return phrase.Text();
    }
    const TempFolder folder;
    const fs::path file = folder.path / "key", copy = folder.path / "key.copy";
};

TEST_F(PassPhraseTest, StaysTheSameEvenIfItsFileIsDamaged) {
    const std::string made = AfterStart();
    EXPECT_GE(made.size(), 32);
    EXPECT_NE(PassPhrase(folder.path / "other").Text(), made);

    const std::string whole = *ReadFile(file);
    for (std::size_t i = 0; i < whole.size(); ++i) {
        std::string damaged = whole;
        damaged[i] ^= 1;
        fs::remove(copy);
        WriteFile(file, damaged);
        EXPECT_EQ(AfterStart(), made) << i;
    }
    for (std::size_t size = whole.size(); size >= made.size(); --size) {
        fs::remove(copy);
        WriteFile(file, whole.substr(0, size));
        EXPECT_EQ(AfterStart(), made) << size;
    }
}

TEST_F(PassPhraseTest, StaysTheSameIfOneOfItsFilesIsLost) {
    const std::string made = AfterStart();
    const std::string whole = *ReadFile(file);
    std::string noise = whole;
    for (char& letter : noise) letter = static_cast<char>('a' + (&letter - noise.data()) * 7 % 23);
    for (const fs::path& lost : {file, copy}) {
        for (const std::string& left : {whole.substr(0, made.size() - 1), std::string(whole.size(), '\0'), noise}) {
            WriteFile(lost, left);
            EXPECT_EQ(AfterStart(), made) << lost << left;
        }
        fs::remove(lost);
        fs::create_directory(lost);
        EXPECT_EQ(AfterStart(), made) << lost;
        EXPECT_EQ(ReadFile(lost), whole) << "it is mended";
    }
    fs::remove(file);
    fs::remove(copy);
    const std::string next = AfterStart();
    EXPECT_NE(next, made);
    EXPECT_EQ(AfterStart(), next);
}

TEST_F(PassPhraseTest, IsNotReplacedWhileTheDiskFails) {
    fs::create_symlink("/proc/self/mem", file);  // can be opened, but not read
    EXPECT_THROW(PassPhrase{file}, std::system_error);
}
