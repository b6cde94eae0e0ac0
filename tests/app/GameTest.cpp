#include <gtest/gtest.h>

#include <map>

#include "TempFolder.h"
#include "app/Game.h"
#include "engine/Files.h"

namespace fs = std::filesystem;

// A copy of the content in which one file is missing, for as long as this lives.
class ContentWithout {
public:
    explicit ContentWithout(const fs::path& file) {
        fs::create_directories(folder.path / "content");
        for (const auto& entry : fs::directory_iterator("content"))
            if (entry.path() != "content/journey")
                fs::create_symlink(fs::absolute(entry.path()), folder.path / entry.path());
        fs::copy("content/journey", folder.path / "content/journey", fs::copy_options::recursive);
        fs::remove(folder.path / file);
        fs::current_path(folder.path);
    }
    ~ContentWithout() { fs::current_path(usual); }

private:
    const fs::path usual = fs::current_path();
    const TempFolder folder;
};

static std::map<fs::path, std::optional<std::string>> FilesIn(const fs::path& folder) {
    std::map<fs::path, std::optional<std::string>> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) files[entry.path()] = ReadFile(entry.path());
    return files;
}

TEST(GameTest, WhatThePlayerOwnsIsThereAtTheNextStart) {
    const TempFolder folder;
    const GameSetup setup = {.data = folder.path / "new"};
    int gold = 0;
    {
        Game game(setup);
        game.bootstrap->userCache.AddGold(70);
        game.bootstrap->localCache.SetMusicEnabled(false);
        gold = game.bootstrap->userCache.GetGold();
        game.Quit();
    }
    Game game(setup);
    EXPECT_GE(gold, 70);
    EXPECT_EQ(game.bootstrap->userCache.GetGold(), gold);
    EXPECT_EQ(game.bootstrap->sound.MusicVolume(), 0);
    EXPECT_EQ(game.bootstrap->sound.SoundEffectVolume(), 1);
}

TEST(GameTest, WithoutATableItDoesNotBeginAndTouchesNothingOfThePlayers) {
    const TempFolder folder;
    const GameSetup setup = {.data = folder.path, .begins = true};
    Game(setup).Quit();
    const auto files = FilesIn(folder.path);
    ASSERT_FALSE(files.empty());

    const fs::path table = "content/journey/sheets/RockData.csv";
    const ContentWithout content(table);
    try {
        Game game(setup);
        FAIL() << "it began";
    } catch (const std::runtime_error& error) {
        EXPECT_EQ(error.what(), "There is no " + table.string() + ".");
    }
    EXPECT_EQ(FilesIn(folder.path), files);
}
