/*
 * Writes, replaces, appends to and deletes real files in a temporary folder. It checks three
 * promises: a replaced file is complete with nothing left beside it, a failure names the path, and
 * permissions survive a replacement.
 */
#include <gtest/gtest.h>

#include <functional>

#include "TempFolder.h"
#include "engine/Files.h"

namespace fs = std::filesystem;

TEST(Files, AreReplacedWholeAndLeaveNothingElseBehind) {
    const TempFolder folder;
    const fs::path file = folder.path / "a";
    EXPECT_FALSE(ReadFile(file));
    // The length is given because a plain literal would end at the zero byte: 5 + 1 + 6 are 12.
    WriteFile(file, std::string("first\0second", 12));
    EXPECT_EQ(ReadFile(file), std::string("first\0second", 12));
    WriteFiles(folder.path, std::vector<NamedBytes>{{"a", ""}, {"b", std::string(200'000, 'x')}});
    // An empty file is an empty text, whereas a missing one, as at the beginning, is no value at
    // all.
    EXPECT_EQ(ReadFile(file), "");
    EXPECT_EQ(ReadFile(folder.path / "b")->size(), 200'000);
    DeleteFile(file);
    // Deleting what is already gone is no error.
    DeleteFile(file);
    // Only "b" is left, so neither writing nor deleting kept a temporary file.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.path), {}), 1);
}

TEST(Files, SayWhichOneTheDiskRefuses) {
    const TempFolder folder;
    fs::create_directory(folder.path / "taken");
    // /dev/full can be opened but refuses each write as if the disk were full, so this reaches the
    // failure after the opening. The link's name has "taken" in it as well, which the check below
    // looks for.
    fs::create_symlink("/dev/full", folder.path / "taken up");
    const std::vector<std::function<void()>> refused{
        [&] { ReadFile(folder.path / "taken"); },
        [&] { WriteFile(folder.path / "taken", "text"); },
        [&] { WriteFile(folder.path / "taken" / "nowhere" / "file", "text"); },
        [&] { AppendToFile(folder.path / "taken up", "text"); },
    };
    for (const auto& action : refused) {
        try {
            action();
            ADD_FAILURE() << "nothing was refused";
        } catch (const std::system_error& error) {
            EXPECT_NE(std::string(error.what()).find("taken"), std::string::npos) << error.what();
        }
    }
}

TEST(Files, KeepTheirPermissionsAndElseAreTheirOwnersAlone) {
    const TempFolder folder;
    const auto permissionsOf = [&](const char* name) { return fs::status(folder.path / name).permissions(); };
    // Reading and writing for the owner and nothing for others is what a new file gets.
    const fs::perms alone = fs::perms::owner_read | fs::perms::owner_write;
    WriteFile(folder.path / "a", "1");
    AppendToFile(folder.path / "b", "1");
    EXPECT_EQ(permissionsOf("a"), alone);
    EXPECT_EQ(permissionsOf("b"), alone);
    // Widened by hand, this has to be kept when the content is replaced.
    fs::permissions(folder.path / "a", alone | fs::perms::group_read);
    WriteFile(folder.path / "a", "2");
    EXPECT_EQ(permissionsOf("a"), alone | fs::perms::group_read);
    fs::permissions(folder.path / "a", fs::perms::none);
    WriteFile(folder.path / "a", "3");
    EXPECT_EQ(permissionsOf("a"), alone) << "or nobody could read it any more";
}
