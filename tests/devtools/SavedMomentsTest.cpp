/*
 * Keeps a player's data under a name, reads it back and lets a running game go on with it. Keep
 * writes a UserDataRuntime to disk, Read turns a name or path into one again, and
 * DeveloperTools::GoOnWith hands that to the current phase. Gold is the usual witness: an amount
 * known beforehand has to come back after the game has moved on, was restarted or had its folder
 * emptied.
 */
#include "data/names/MineType.h"
#include "devtools/DeveloperTools.h"
#include "devtools/SavedMoments.h"
#include "engine/Files.h"
#include "install/RuntimeEnvironment.h"
#include "play/PlayTest.h"
#include "save/SaveFolder.h"
#include "save/UserCacheService.h"
#include "save/UserDataPersistence.h"
#include "save/UserDataRuntime.h"

namespace fs = std::filesystem;

class SavedMomentsTest : public PlayTest {
protected:
    // Made anew at each call from the game of that moment, because a test may replace the game
    // while it runs.
    SavedMoments Moments() { return {game->files, folder.path / "saves", game->bootstrap->resources}; }
};

TEST_F(SavedMomentsTest, APlayerGoesBackToAnEarlierMoment) {
    SavedMoments moments = Moments();
    User().AddGold(70);
    User().SaveDiectly();
    // A copy, so that what the jump and the play below change can be compared with it.
    const UserDataRuntime then = User().Data();
    moments.Keep("poor", then, UserDataPersistence::version);

    DeveloperTools::JumpTo(Phase().Access(), 31);
    User().GetRocks(MineType::Silver, 3);  // nobody had been there
    User().AddGold(5000);
    Play(3);
    DeveloperTools::GoOnWith(Phase().Access(), moments.Read("poor"));
    EXPECT_EQ(User().GetGold(), 70);
    EXPECT_EQ(User().GetOnboardingMainStep(), then.onboardingMainStep);
    EXPECT_EQ(User().Data().places, then.places);
    // Playing on and starting again shows that the moment was also saved as the player's own data,
    // and not merely held in memory.
    Play(3);
    Quit();
    Start();
    EXPECT_EQ(User().GetGold(), 70);
    EXPECT_EQ(User().Data().usedMineRooms, then.usedMineRooms);
}

TEST_F(SavedMomentsTest, WhatCanNotBeReadChangesNothingAndSaysWhy) {
    Moments().Keep("good", User().Data(), UserDataPersistence::version);
    // The bytes are read from the disk directly, so what Keep handed over has to have arrived
    // there first.
    game->files.WaitUntilWritten();
    std::string bytes = ReadFile(folder.path / "moment-good.save").value();
    WriteFile(folder.path / "moment-half.save", bytes.substr(0, bytes.size() / 2));
    // One flipped bit with the length unchanged: this has to be noticed just as the missing half
    // is.
    bytes[bytes.size() / 2] ^= 1;
    WriteFile(folder.path / "moment-changed.save", bytes);
    const std::string empty = folder.path / "empty";
    std::filesystem::create_directories(empty);
    // Besides the two damaged copies: a name that nobody kept, no name, a folder without a save,
    // and a file that is there but is no save.
    const std::pair<std::string, std::string> cases[] = {
        {"half", "changed from outside"}, {"changed", "changed from outside"},
        {"nobody", "There is no nobody"}, {"", "There is no"},
        {empty, "There is no"},           {"preferences.json", "changed from outside"}};
    for (const auto& [name, reason] : cases) {
        try {
            Moments().Read(name);
            // Reached if Read did not throw. It doesn't end the test, so the remaining cases are
            // still tried.
            ADD_FAILURE() << name;
        } catch (const std::runtime_error& error) {
            EXPECT_TRUE(std::string(error.what()).find(reason) != std::string::npos) << name << ": " << error.what();
        }
    }
}

TEST_F(SavedMomentsTest, AGameFromElsewhereGoesOnHere) {
    User().AddGold(70);
    const UserDataRuntime there = User().Data();
    Quit();
    const TempFolder elsewhere;
    fs::copy(folder.path, elsewhere.path, fs::copy_options::recursive);
    // With its own saves gone the game starts at 0 gold, so the 70 further down can come from
    // nowhere but the copy.
    fs::remove_all(folder.path / "saves");
    Start();
    EXPECT_EQ(User().GetGold(), 0);
    // The folder, the folder with a slash at its end and a file inside it all have to lead to the
    // same save.
    for (const char* path : {"saves", "saves/", "saves/userProgression.save"})
        EXPECT_EQ(Moments().Read(elsewhere.path / path).currencyAmounts, there.currencyAmounts) << path;
    DeveloperTools::GoOnWith(Phase().Access(), Moments().Read(elsewhere.path / "saves"));
    EXPECT_EQ(User().GetGold(), 70);
}

// The game itself begins anew when it finds one.
TEST_F(SavedMomentsTest, AnOlderSaveThatWasSetAsideIsBroughtOver) {
    User().AddGold(70);
    Quit();
    {
        // An old save made by hand: the header holds the version, the other file the values under
        // their old keys.
        SaveFile progression, header;
        progression.Save("gold", 1234);
        progression.Save("places", OrderedMap<int, int>{{static_cast<int>(PlaceType::Worker_Sword), 1}});
        progression.Save("workerUpgrade", OrderedMap<int, int>{{4, 3}});  // of smiths
        header.Save("version", 12);
        fs::remove_all(folder.path / "saves");
        SaveFolder({folder.path / "saves", [](auto&) {}})
            .Write({{"userProgression", progression.ToBytes()}, {"userDataHeader", header.ToBytes()}});
    }
    game = std::make_unique<Game>(GameSetup{.data = folder.path, .begins = false});
    EXPECT_EQ(game->bootstrap->userCache.GetGold(), 0);
    // Ended before Start makes the next one on the same folder.
    game.reset();
    Start();
    ASSERT_EQ(Moments().Names(), std::vector<std::string>{"saves-unreadable-1"});
    const std::string about = Moments().About("saves-unreadable-1");
    EXPECT_TRUE(about.ends_with("by version " + RuntimeEnvironment().version + ": it is of version 12)")) << about;
    DeveloperTools::GoOnWith(Phase().Access(), Moments().Read("saves-unreadable-1"));
    EXPECT_EQ(User().GetGold(), 1234);
    // Level 3 was written under the key 4 and has to arrive at Worker_Sword.
    EXPECT_EQ(User().GetWorkerUpgradeLevel(PlaceType::Worker_Sword), 3);
    Play(3);
}
