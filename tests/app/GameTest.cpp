#include <gtest/gtest.h>

#include <map>

#include "DamagedContent.h"
#include "app/Game.h"

namespace fs = std::filesystem;

// All but the diary, which also tells of starts that fail.
static std::map<fs::path, std::optional<std::string>> FilesIn(const fs::path& folder) {
    std::map<fs::path, std::optional<std::string>> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().filename() != "diary.jsonl")
            files[entry.path()] = ReadFile(entry.path());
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

// It is painted in advance, which can be done without.
TEST(GameTest, WithHalfAGroundItPaintsOneItself) {
    const TempFolder folder;
    const DamagedContent content("content/town/TownTerrain.bake", "_conditions", "");
    Game game({.data = folder.path, .begins = true});
    game.scene.log = [](const std::string& error) { ADD_FAILURE() << error; };
    for (int i = 0; i < 600 && !game.visuals.ground; ++i) game.Frame(1 / 30.0f);
    ASSERT_TRUE(game.visuals.ground);
    const auto isRoad = [](const auto& weights) { return weights[1] > 127; };
    EXPECT_GT(std::ranges::count_if(game.visuals.ground->weights, isRoad), 10'000);
}

TEST(GameTest, WithDamagedContentItDoesNotBeginAndTouchesNothingOfThePlayers) {
    const TempFolder folder;
    const GameSetup setup = {.data = folder.path, .begins = true};
    Game(setup).Quit();
    const auto files = FilesIn(folder.path);
    ASSERT_FALSE(files.empty());

    const struct {
        std::string file, from, to, error;
    } cases[] = {
        {"content/journey/sheets/RockData.csv", "", "",
         "CSV/RockData: there is no content/journey/sheets/RockData.csv."},
        {"content/journey/sheets/RockData.csv", "\n1012,", "", "content/journey/sheets/RockData.csv is cut off"},
        {"content/journey/sheets/RockData.csv", "\n1012,", "\nx,",
         "RockData.csv: row x, ID: a whole number is wanted here and not \"x\"."},
        {"content/journey/assets/Data/GameConfig.json", "{", "[", "content/journey/assets/Data/GameConfig.json: "},
        {"content/templates/Ore/Ore.json", "", "", "Ore/Ore.prefab: there is no content/templates/Ore/Ore.json."},
        {"content/templates/Ore/Ore.json", "\"type\": \"Ore\"", "\"type\": \"Oer\"",
         "content/templates/Ore/Ore.json: Ore: there is no class Oer"},
        {"content/models/Tree.txt", "box", "bxo", "content/models/Tree.txt, line 2: there is no shape bxo"},
        {"content/models/Tree.txt", "box", "use Tree\nbox", "line 2: the model Tree takes in itself"},
        {"content/models/clips.txt", "clip Player_IDLE ", "clip Player_IDLE 0 ", "a clip is longer than nothing"},
        {"content/effects/Boom.txt", "\n", "\nuse Boom\n", "Boom takes in itself"},
        {"content/screens/InGameUI.json", "\"size\": [", "\"size\": [null, ", "content/screens/InGameUI.json: "},
        {"content/screens/InGameUI.json", "InGameUIView", "InGameUiView",
         "content/screens/InGameUI.json: there is no class InGameUiView"},
        {"content/screens/parts/tab.json", "{", "{\"use\": \"tab\", ",
         "content/screens/parts/tab.json: tab takes in itself"},
        {"content/icons/Mark/Close.svg", "width", "with", "content/icons/Mark/Close.svg doesn't say its width"},
        {"content/sound/Hit_Rock.ogg", "", "", "Sound/Hit_Rock.prefab: there is no content/sound/Hit_Rock.ogg."},
        {"content/town/town.json", "\"terrain\"", "\"terrian\"",
         "content/town/town.json: town requires a bound terrain"},
        // This would show only when the first rock breaks, or the player pays for a stand.
        {"content/journey/assets/Data/RockConfig.json", "knockbackType", "knockBackType",
         "content/journey/assets/Data/RockConfig.json: RockConfig has no field knockBackType"},
        {"content/journey/assets/Data/RockConfig.json", "\"RockConfig\"", "\"RocConfig\"",
         "content/journey/assets/Data/RockConfig.json: there is no class RocConfig"},
        {"content/journey/assets/Data/UnlockBeaconDataGroup.json", "BuildDisplayStandCommand", "BuildStandCommand",
         "UnlockBeaconDataGroup._datas[1 DisplayStandSword1]._completeCommands[0]: there is no class "
         "BuildStandCommand"},
    };
    for (const auto& [file, from, to, error] : cases) {
        const DamagedContent content(file, from, to);
        std::string said = "it began";
        try {
            Game game(setup);
            for (int i = 0; i < 3 * 60; ++i) game.Frame(1 / 60.0f);
        } catch (const std::exception& refusal) {
            said = refusal.what();
        }
        EXPECT_NE(said.find(error), said.npos) << file << ": " << said;
        EXPECT_TRUE(FilesIn(folder.path) == files) << file;
    }
}
