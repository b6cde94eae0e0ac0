/*
 * Checks that locked text can be opened again under the phrase that PassPhrase finds for its path.
 * First two paths without a phrase of their own must understand each other. Then the fixture locks
 * a text with a random phrase, and the tests spoil the file, its copy or both to see how much
 * damage the phrase survives.
 */
#include <gtest/gtest.h>

#include "TempFolder.h"
#include "engine/Cryptography.h"
#include "engine/Files.h"
#include "save/PassPhrase.h"

namespace fs = std::filesystem;

TEST(PassPhraseTest, IsTheSameForEveryInstallation) {
    const std::string locked = PassPhrase("here.key").Lock("40 gold");
    EXPECT_EQ(PassPhrase("there.key").Open(locked), "40 gold");
    EXPECT_EQ(locked.find("40 gold"), locked.npos);
}

// What an earlier version left: a pass phrase three times in a file, and once more in a copy of it.
struct OwnPassPhraseTest : testing::Test {
    OwnPassPhraseTest() { WriteFile(copy, whole); }
    bool Opens() const { return PassPhrase(file).Open(locked) == "40 gold"; }

    // The order of these members matters: the paths need the folder, and the locked text needs the
    // phrase. The constructor writes only the copy, so the file itself does not exist at first.
    const TempFolder folder;
    const fs::path file = folder.path / "key", copy = folder.path / "key.copy";
    const std::string phrase = ToBase64(RandomBytes(32)), whole = phrase + phrase + phrase;
    const std::string locked = SecretBox(phrase).Lock("40 gold");
};

TEST_F(OwnPassPhraseTest, OpensWhatItHasLockedEvenIfOneFileIsLostOrAnothers) {
    const std::string other = ToBase64(RandomBytes(32));
    for (const fs::path& lost : {file, copy}) {
        for (const std::string& left : {phrase.substr(1), std::string(whole.size(), '\0'), other + other + other}) {
            WriteFile(lost, left);
            EXPECT_TRUE(Opens()) << lost << left;
        }
        fs::remove(lost);
        fs::create_directory(lost);
        EXPECT_TRUE(Opens()) << lost;
        fs::remove(lost);
        // The next round spoils the copy and needs this file as the whole one.
        WriteFile(file, whole);
    }
    fs::remove(file);
    EXPECT_FALSE(Opens());
}

TEST_F(OwnPassPhraseTest, OutlivesADamagedByteOrALostEnd) {
    fs::remove(copy);
    for (std::size_t i = 0; i < whole.size(); i += 7) {
        std::string damaged = whole;
        damaged[i] ^= 1;
        WriteFile(file, damaged);
        EXPECT_TRUE(Opens()) << i;
        // The cut leaves at least one full phrase: for i = 7 the length is still phrase.size().
        WriteFile(file, whole.substr(0, std::max(i, phrase.size())));
        EXPECT_TRUE(Opens()) << i;
    }
}

TEST_F(OwnPassPhraseTest, IsNotGivenUpWhileTheDiskFails) {
    // With no copy to turn to, a failed read must come out as an exception and not pass for a
    // missing phrase.
    fs::remove(copy);
    fs::create_symlink("/proc/self/mem", file);  // can be opened, but not read
    EXPECT_THROW(Opens(), std::system_error);
}
