/*
 * Checks a store of small named files that answers reads at once while the disk is written later.
 * The tests call WaitUntilWritten before looking at the disk, and the fixture gathers the log
 * lines so that they can be counted.
 */
#include <gtest/gtest.h>

#include "TempFolder.h"
#include "engine/Files.h"
#include "engine/SmallFiles.h"

struct SmallFilesTest : testing::Test {
    SmallFilesTest() {
        log = [this](const std::string& line) { told.push_back(line); };
    }
    Log log;
    std::vector<std::string> told;
    const TempFolder folder;
};

TEST_F(SmallFilesTest, WhatTheDiskRefusesIsKeptAndWrittenLater) {
    const std::filesystem::path place = folder.path / "data";
    SmallFiles files(log, place);
    files.Write("a", "old");
    files.Write("b", "other");
    EXPECT_FALSE(files.WaitUntilWritten()) << "there is no such folder";
    EXPECT_EQ(files.Read("a"), "old");
    create_directory(place);
    files.Write("a", "new");
    EXPECT_TRUE(files.WaitUntilWritten() || files.WaitUntilWritten()) << "one more try was on its way without a folder";
    EXPECT_EQ(ReadFile(place / "a"), "new");
    EXPECT_EQ(ReadFile(place / "b"), "other");
    // The failure is told once, however many tries fail before the folder exists.
    EXPECT_EQ(told.size(), 2u) << "that it fails, and that it works again";
}

TEST_F(SmallFilesTest, WithoutAFolderAllIsForgottenInTheEnd) {
    SmallFiles files(log);
    EXPECT_FALSE(files.Read("a"));
    files.Write("a", "1");
    EXPECT_EQ(files.Read("a"), "1");
    files.Delete("a");
    EXPECT_FALSE(files.Read("a"));
    EXPECT_TRUE(files.WaitUntilWritten());
}

TEST_F(SmallFilesTest, WhatCanNotBeReadIsKeptAndANewOneBegins) {
    create_directory(folder.path / "a");
    // Both names exist but fail when read: a directory has no bytes to give, and reading process
    // memory from address zero is an error.
    std::filesystem::create_symlink("/proc/self/mem", folder.path / "b");
    SmallFiles files(log, folder.path);
    for (const char* name : {"a", "b"}) {
        EXPECT_FALSE(files.Read(name));
        files.Write(name, "new");
        EXPECT_TRUE(files.WaitUntilWritten());
        EXPECT_EQ(ReadFile(folder.path / name), "new");
        // The status of the link itself is asked for, since following it would say nothing about
        // whether the link was moved.
        EXPECT_TRUE(exists(symlink_status(folder.path / (std::string(name) + ".unreadable"))));
    }
}
