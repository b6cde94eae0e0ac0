#include <gtest/gtest.h>

#include "DesignCheck.h"
#include "TempFolder.h"
#include "engine/Files.h"

// One change of the game's own design, and what the check then says.
TEST(DesignCheckTest, NamesWhatNoLongerFits) {
    const struct {
        const char *file, *from, *to, *fault;
    } cases[] = {
        {"sheets/PlayerUpgradeLevelData.csv", "\n1,2,", "\n1,77,", "PlayerUpgradeLevelData 1: 2 is missing before 77"},
        {"sheets/StatusData.csv", "\n1011,", "\n99999,", "there is no StatusData 1011 for its StatusID"},
        {"sheets/LocalizeTextData.csv", "\nUI_TEXT_WEAPON_SWORD,", "\nUI_TEXT_SABRE,",
         "WeaponData 1: the text UI_TEXT_WEAPON_SWORD is missing"},
        {"sheets/RockData.csv", "\n1011,", "\nx,", "RockData.csv: CSV Parse Error : 0"},
        {"sheets/ConsumeData.csv", "\n1,Token,", "\n1,Currency,", "FieldRewardOfferData 1 must cost a token"},
        {"assets/Data/UnlockBeaconDataGroup.json", "\"Dummy2\"", "\"Dummy1\"", "the pad \"Dummy2\" has no price"},
        {"assets/Data/UnlockBeaconDataGroup.json", "\"_type\": \"Gold\"", "\"_type\": \"SilverOre\"",
         "takes no SilverOre"},
        {"assets/Data/GuideQuestDataGroup.json", "\"step\": 7", "\"step\": 8", "Quest 7 is missing"},
        {"assets/Data/GuideQuestDataGroup.json",
         "{\"type\": \"PlaceStateCondition\", \"_placeType\": \"Workbench_Axe\", \"_state\": 1}", "null",
         "Quest 3 has no condition"},
        {"assets/Data/MineLayoutDesignData_Bronze.json", "\"_rockDataID\": 1011", "\"_rockDataID\": 5",
         "Bronze mine, room 1: no RockData 5"},
    };
    for (const auto& [file, from, to, fault] : cases) {
        TempFolder folder;
        std::filesystem::copy("content/journey", folder.path, std::filesystem::copy_options::recursive);
        std::string text = ReadFile(folder.path / file).value();
        const std::size_t place = text.find(from);
        ASSERT_NE(place, text.npos) << file << ": " << from;
        WriteFile(folder.path / file, text.replace(place, std::string(from).size(), to));

        std::string said;
        for (const std::string& line : FindDesignFaults(folder.path)) said += line + "\n";
        EXPECT_NE(said.find(fault), said.npos) << fault << "\nbut it said: " << said;
    }
}

TEST(DesignCheckTest, VariantsOfATableMustFit) {
    const TempFolder folder;
    std::filesystem::copy("content/journey", folder.path, std::filesystem::copy_options::recursive);
    const std::string table = ReadFile(folder.path / "sheets/PlayerUpgradeLevelData.csv").value();
    const auto faultsWith = [&](const char* file, const std::string& text) {
        WriteFile(folder.path / "sheets" / file, text);
        const std::vector<std::string> faults = FindDesignFaults(folder.path);
        std::filesystem::remove(folder.path / "sheets" / file);
        return faults.empty() ? "" : faults.front();
    };
    EXPECT_EQ(faultsWith("PlayerUpgradeLevelData2.csv", table), "");
    EXPECT_EQ(faultsWith("PlayerUpgradeLevelData2.csv", table.substr(0, table.rfind('\n', table.size() - 2) + 1)),
              "PlayerUpgradeLevelData2.csv has other keys than PlayerUpgradeLevelData.csv");
    std::string gap = table;
    gap.replace(gap.find("\n1,2,"), 5, "\n1,77,");
    EXPECT_EQ(faultsWith("PlayerUpgradeLevelData2.csv", gap),
              "PlayerUpgradeLevelData2.csv: PlayerUpgradeLevelData 1: 2 is missing before 77");
    EXPECT_EQ(faultsWith("Prices3.csv", "ID,Price\n1,2\n"), "There are only variants of Prices");
}
