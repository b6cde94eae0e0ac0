/*
 * Starts the whole game on a temporary data folder, mostly with content damaged on purpose, and
 * judges it by what it throws, logs, builds and saves. The damage is put in place before a Game is
 * constructed, so that loading meets it, and frames are then played with a fixed step to reach
 * what shows only later. Two tables divide the damage into two kinds: what has to end in an
 * exception that names the place, with the saved files as they were, and what the game has to play
 * on with, with or without a remark.
 */
#include <gtest/gtest.h>

#include <map>

#include "DamagedContent.h"
#include "app/Game.h"

namespace fs = std::filesystem;

// All but the diary, which also tells of starts that fail.
static std::map<fs::path, std::optional<std::string>> FilesIn(const fs::path& folder) {
    // The map is sorted by path, so two snapshots compare equal whatever order the iterator walks
    // in. Folders themselves are not entered: a new empty one makes no difference.
    std::map<fs::path, std::optional<std::string>> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().filename() != "diary.jsonl")
            files[entry.path()] = ReadFile(entry.path());
    return files;
}

// Plays two games one after the other on the same data folder, with only the saved files to link
// them. The folder "new" is not made here; that is left to the first start.
TEST(GameTest, WhatThePlayerOwnsIsThereAtTheNextStart) {
    const TempFolder folder;
    const GameSetup setup = {.data = folder.path / "new"};
    // Declared outside the block because the first game is gone by the time the amount is
    // compared.
    int gold = 0;
    {
        // The block ends this game before the next one opens the same folder. Without it, two
        // games would hold the same files, and the second could start before the first has
        // finished with them.
        Game game(setup);
        game.bootstrap->userCache.AddGold(70);
        game.bootstrap->localCache.SetMusicEnabled(false);
        // Read back rather than taken as 70, since a new player may own some gold already. That is
        // also why the check below asks for at least 70.
        gold = game.bootstrap->userCache.GetGold();
        game.Quit();
    }
    Game game(setup);
    EXPECT_GE(gold, 70);
    EXPECT_EQ(game.bootstrap->userCache.GetGold(), gold);
    EXPECT_EQ(game.bootstrap->sound.MusicVolume(), 0);
    // The sound effects were not touched, so this shows that switching the music off leaves them
    // alone.
    EXPECT_EQ(game.bootstrap->sound.SoundEffectVolume(), 1);
}

// It is painted in advance, which can be done without.
TEST(GameTest, WithHalfAGroundItPaintsOneItself) {
    const TempFolder folder;
    const DamagedContent content("content/town/TownTerrain.bake", "_conditions", "");
    Game game({.data = folder.path, .begins = true});
    // Turns whatever is logged from here on into a failure. It is set after construction, so
    // messages from the constructor itself do not pass through it.
    game.scene.log = [](const std::string& error) { ADD_FAILURE() << error; };
    // Waits at most 600 frames of 1/30 second, which is 20 seconds of game time, and stops at the
    // first frame that has a ground.
    for (int i = 0; i < 600 && !game.visuals.ground; ++i) game.Frame(1 / 30.0f);
    // ASSERT rather than EXPECT, because the count below dereferences the ground.
    ASSERT_TRUE(game.visuals.ground);
    const auto isRoad = [](const auto& weights) { return weights[1] > 127; };
    // A ground that exists could still be blank. More than 10,000 entries must have a second
    // weight above 127, so roads have really been painted.
    EXPECT_GT(std::ranges::count_if(game.visuals.ground->weights, isRoad), 10'000);
}

TEST(GameTest, WithDamagedContentItDoesNotBeginAndTouchesNothingOfThePlayers) {
    const TempFolder folder;
    const GameSetup setup = {.data = folder.path, .begins = true};
    // One undamaged start and end fills the folder, so that the cases below have something they
    // could spoil.
    Game(setup).Quit();
    const auto files = FilesIn(folder.path);
    // With nothing saved, the comparison at the end of each case would set one empty map against
    // another and prove nothing.
    ASSERT_FALSE(files.empty());

    // Each row names a file, the text to replace, its replacement and a part of the expected
    // message. A leading line break ties a number to the start of a row, so that a key is hit and
    // not a number further along: "\n1," turned into "\n2," takes key 1 away from
    // CustomerStatusData.csv, and the message says that row 1 is missing.
    const struct {
        std::string file, from, to, error;
    } cases[] = {
        {"content/journey/sheets/RockData.csv", "", "",
         "MineLayoutDesignData_Bronze._rooms[0]._rocks[0]._rockDataID: there is no RockData 1011."},
        {"content/journey/sheets/RockData.csv", "Copper02", "", "RockData.csv is cut off"},
        {"content/journey/sheets/CustomerStatusData.csv", "\n1,", "\n2,", "row 1 is missing, that of customers."},
        {"content/journey/sheets/StatusData.csv", "\n1011,", "\n9,", "row 1011 is missing, that of rock 1011."},
        {"content/journey/sheets/PlayerUpgradeLevelData.csv", "\n4,1,", "\n#4,1,",
         "PlayerUpgradeData.csv: row 4 has no first PlayerUpgradeLevelData."},
        {"content/journey/sheets/WorkerUpgradeLevelData.csv", "\n12,", "",
         "WorkerUpgradeData.csv: row 12 has no WorkerUpgradeLevelData."},
        {"content/journey/sheets/WorkerUpgradeData.csv", "Worker_Cashier", "Worker_Sword",
         "WorkerUpgradeData.csv: there is no row for Worker_Cashier."},
        {"content/journey/assets/Data/GameConfig.json", "{", "[", "content/journey/assets/Data/GameConfig.json: "},
        {"content/journey/assets/Data/FieldRewardOfferPlacementConfig.json", "Spacing\": 0.5", "Spacing\": 0.001",
         ".samplePointSpacing: more than 0.1 is wanted here."},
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
        {"content/screens/TestPictures.json", "\"numTilesX\": 4", "\"numTilesX\": 0",
         ".sheet.numTilesX: more than 0 is wanted here."},
        {"content/icons/Mark/Close.svg", "width", "with", "content/icons/Mark/Close.svg doesn't say its width"},
        {"content/sound/Hit_Rock.ogg", "", "", "Sound/Hit_Rock.prefab: there is no content/sound/Hit_Rock.ogg."},
        {"content/town/town.json", "\"terrain\"", "\"terrian\"",
         "content/town/town.json: town requires a bound terrain"},
        {"content/town/town.json", "\"OreStand_Gold\"", "\"OreStand_Silver\"",
         "content/town/town.json: TownLayout.things: none has the place OreStand_Gold."},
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
        // Lives for one pass only, as each row expects the message of its own damage and not that
        // of an earlier one. Being declared outside the try block, it also outlives the game that
        // reads the file.
        const DamagedContent content(file, from, to);
        // Stays as it is if nothing is thrown, and then appears in the failure message instead of
        // a refusal.
        std::string said = "it began";
        try {
            Game game(setup);
            // The refusal may come from the constructor or from a frame: 180 frames of 1/60 second
            // give it 3 seconds.
            for (int i = 0; i < 3 * 60; ++i) game.Frame(1 / 60.0f);
        } catch (const std::exception& refusal) {
            said = refusal.what();
        }
        EXPECT_NE(said.find(error), said.npos) << file << ": " << said;
        // The snapshot is taken once, before the loop, so a case that changes a file makes the
        // later ones fail as well; look at the first failure. Comparing inside EXPECT_TRUE keeps
        // whole file contents out of the output.
        EXPECT_TRUE(FilesIn(folder.path) == files) << file;
    }
}

// Each has a meaning: a row is left out, of two things one counts, a price below 0 is none, a way ends early.
TEST(GameTest, WhatIsOnlyOddIsLoggedInALineAndPlayed) {
    const std::string sheets = "content/journey/sheets/", data = "content/journey/assets/Data/";
    // A remark is the part of the log that a row waits for. Most replacements slip something in
    // before an existing row: "\n2," turned into "\n2,5\n2," gives LevelData.csv a second row with
    // key 2. The opening quote in "\"ZoomOutMul\"" matters, since without it the text would also
    // match inside PingZoomOutMul.
    const struct {
        std::string file, from, to, remark;
    } cases[] = {
        {sheets + "BuffDetailData.csv", "MoveSpeed,", "MoveSped,", "MoveSped."},
        {sheets + "LevelData.csv", "\n2,", "\n2,5\n2,", "row 2: there is another one with this key."},
        {sheets + "TokenData.csv", "\n2,", "\n3,RV,Daily,1,0,,,\n2,", "row 3, Type: row 1, Type is RV, too."},
        {sheets + "CurrencyData.csv", "\n2,", "\n3,Gold,,,\n2,", "row 3, Type: row 1, Type is Gold, too."},
        {sheets + "PointData.csv", "\n1,", "\n2,Exp,1,,,\n1,", "row 1, Type: row 2, Type is Exp, too."},
        {sheets + "RockData.csv", "\n1012,", "\n9,Normal,,9,9,0,,,\n1012,", "row 9 is missing, that of rock 9."},
        {sheets + "DialogData.csv", "Portrait/Smith.png\n", "\n", "row 1, PortraitKey: something is wanted here."},
        {sheets + "DialogData.csv", "\n1,2,", "\n1,3,", "row 1: 2 is missing before 3."},
        {sheets + "FieldRewardOfferData.csv", "MainOnboarding,37", "MainOnboarding,500", "nobody ever gets so far."},
        {data + "UnlockBeaconDataGroup.json", "\"Dummy2\"", "\"Dummy1\"", "_beacon is Dummy1, too."},
        {data + "UnlockBeaconDataGroup.json", "\"_amount\": 30}", "\"_amount\": -5}",
         "_amount: at least 0 is wanted here."},
        {data + "GuideQuestDataGroup.json", "\"_gold\": 140", "\"_gold\": -5", "_gold: at least 0 is wanted here."},
        {data + "MineLayoutDesignData_Gold.json", "\"_rooms\": [", "\"_rooms\": [{\"_railPoints\": [{}, {}]}, ",
         "there are places and pads for 10 rooms only."},
        // Of these, there is nothing to say.
        {data + "CustomerConfig.json", "\"bonusMultiplier\": 4.0", "\"bonusMultiplier\": 0", ""},
        {data + "FocusDirectionSettings.json", "\"PingZoomOutMul\": 1.15", "\"PingZoomOutMul\": 0", ""},
        {data + "FocusDirectionSettings.json", "\"ZoomOutMul\": 1.15", "\"ZoomOutMul\": 0", ""},
        {data + "FieldRewardOfferPlacementConfig.json", "\"samplePointSpacing\": 0.5", "\"samplePointSpacing\": 0", ""},
        {data + "FieldRewardOfferPlacementConfig.json", "\"relocateCheckInterval\": 0.5",
         "\"relocateCheckInterval\": 0", ""},
        {data + "OnboardingStepDataGroup.json", "\"step\": 9,", "\"step\": 90,", "step 9: it is missing or disabled"},
    };
    DamagedContent content;
    // All rows are applied to the same content and played in one game, so no damage may hide the
    // remark of another. Some rows share a file, and each must find its text still there after the
    // earlier replacements.
    for (const auto& [file, from, to, remark] : cases) content.Damage(file, from, to);
    const TempFolder folder;
    // Has to come before the game is constructed, or remarks made while loading would be missed.
    testing::internal::CaptureStderr();
    Game game({.data = folder.path, .begins = true});
    for (int i = 0; i < 20 * 60; ++i) game.Frame(1 / 60.0f);
    const std::string said = testing::internal::GetCapturedStderr();
    for (const auto& [file, from, to, remark] : cases) {
        // Cuts the text off before the colon: "\"bonusMultiplier\": 4.0" becomes
        // "\"bonusMultiplier\"", and the next line strips the quotes. A row without a remark must
        // therefore begin with a quoted field name and a colon.
        const std::string field = from.substr(0, from.find(':'));
        const bool isTold = said.find(remark.empty() ? field.substr(1, field.size() - 2) : remark) != said.npos;
        // Works both ways: a row with a remark fails if the log lacks it, and a row without one
        // fails if the log mentions its field at all.
        EXPECT_EQ(isTold, !remark.empty()) << file << ": " << from << "\n" << said;
    }
}
