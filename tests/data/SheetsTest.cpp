#include <gtest/gtest.h>

#include "SheetEncryption.h"
#include "TempFolder.h"
#include "data/CSVAesCrypto.h"
#include "data/ColumnDataExtractor.h"
#include "data/DesignData.h"
#include "data/SheetDataContainer.h"
#include "engine/Cryptography.h"
#include "engine/Files.h"

namespace {
// Sheets of its own, and all that is said about them.
class SheetsTest : public testing::Test {
protected:
    void Write(const std::string& sheet, const std::string& text) { WriteFile(folder.path / (sheet + ".csv"), text); }

    // Other tables are not configured, which is said at the end; `log` has only what comes before.
    SheetDataContainer Load(std::vector<EachSheetDataConfig> tables, const ABTestValueConfig& variants = {}) {
        const SheetLog keep = [&](const std::string& line) {
            if (!line.ends_with("의 SheetDataBox를 찾을 수 없습니다.")) log.push_back(line);
        };
        return {LoadSheets({isEncrypted, std::move(tables)}, variants, {folder.path, keep}), keep};
    }

    TempFolder folder;
    bool isEncrypted = false;
    std::vector<std::string> log;
};

using Lines = std::vector<std::string>;
}  // namespace

TEST_F(SheetsTest, KeepsTheOrderOfTheSheet) {
    Write("WeaponData", "ID,NameKey\n5,a\n2,b\n9,c");
    Write("RockDropData", "ID,RockDropType,RockDropValue,Count\n1,Ore,Gold,1\n2,Ore,Gold,2\n1,Ore,Gold,3");
    const auto sheets = Load({{"WeaponData"}, {"RockDropData", ESheetKey::Numeric, true}});

    std::string names;
    for (const WeaponData& weapon : sheets.GetAll<WeaponData>()) names += weapon.NameKey;
    EXPECT_EQ(names, "abc");
    EXPECT_EQ(sheets.GetSingle<WeaponData>(2)->NameKey, "b");
    EXPECT_EQ(sheets.GetSingle<WeaponData>(1), nullptr);

    const auto counts = [](std::span<const RockDropData> drops) {
        std::vector<int> all;
        for (const RockDropData& drop : drops) all.push_back(drop.Count);
        return all;
    };
    EXPECT_EQ(counts(sheets.GetGroup<RockDropData>(1)), (std::vector{1, 3}));
    EXPECT_EQ(counts(sheets.GetAll<RockDropData>()), (std::vector{1, 3, 2}));
    EXPECT_TRUE(sheets.GetGroup<RockDropData>(3).empty());
    EXPECT_EQ(log, Lines());
}

TEST_F(SheetsTest, LeavesOutBadRowsAndSaysWhy) {
    Write("HandProductData",
          "ID,ProductType,OreType\n"
          "abc,Sword,Nonsense\n"  // only the first bad cell is told
          "1,sword,Gold\n"
          "2,None,Gold\n"
          "3,Sword\n"
          "4,Sword,Gold\n"
          "4,Axe,Gold\n"
          "\"1,000\",Axe,Gold\n"
          ",,");
    const auto sheets = Load({{"HandProductData"}});
    EXPECT_EQ(sheets.GetAll<HandProductData>().size(), 2u);
    EXPECT_EQ(sheets.GetSingle<HandProductData>(2)->ProductType, ProductType::None);
    EXPECT_EQ(sheets.GetSingle<HandProductData>(4)->ProductType, ProductType::Sword);
    const std::string file = "HandProductData.csv: ";
    EXPECT_EQ(
        log, (Lines{
                 file + "[CSV 파싱 실패] Key 'ID' 값 'abc' → int 변환 불가. 데이터: [ID, abc], [ProductType, Sword], "
                        "[OreType, Nonsense]",
                 file + "CSV Parse Error : 0",
                 file + "[CSV 파싱 실패] Key 'ProductType' 값 'sword' → 유효하지 않은 Enum 값. 데이터: [ID, 1], "
                        "[ProductType, sword], [OreType, Gold]",
                 file + "CSV Parse Error : 1",
                 file + "[CSV 파싱 실패] Key 'OreType' 없음. 데이터: [ID, 3], [ProductType, Sword]",
                 file + "CSV Parse Error : 3",
                 file + "CSV AddBox Error : 4",
                 file + "[CSV 파싱 실패] Key 'ID' 값 '1,000' → int 변환 불가. 데이터: [ID, 1,000], [ProductType, Axe], "
                        "[OreType, Gold]",
                 file + "CSV Parse Error : 0",
                 file + "[CSV 파싱 실패] Key 'ID' 값 '' → int 변환 불가. 데이터: [ID, ], [ProductType, ], [OreType, ]",
                 file + "CSV Parse Error : 0",
             }));
}

TEST_F(SheetsTest, ReadsAllKindsOfCells) {
    Write("FacilityUpgradeData",
          "ID,FacilityType,FacilityUpgradeType,ConditionType,ConditionValue,VisualChangeLevel,Name,Desc\n"
          "1,DisplayStand,DisplayStandCapacity,None,-3,\"{2, 4}\",,\n"
          "2,DisplayStand,DisplayStandCapacity,None,0,,,\n"
          "3,DisplayStand,DisplayStandCapacity,None,0,{ },,\n"
          "4,DisplayStand,DisplayStandCapacity,None,0,\"{2,x}\",,\n"
          "5,DisplayStand,DisplayStandCapacity,None,0,2,,");
    Write("MineToolUnlockPickupData",
          "ID,MineToolKey,RotationOffset,VisualKey\n1,3,\"(1.5, 0,-2)\",a\n2,3,\"(1,2)\",a\n3,3,,a");
    Write("StatusData",
          "ID,MaxHp,Defense,MoveSpeed,DiggingPower,DiggingSpeed,BackpackCapacity,HandCapacity,PickupRadius\n"
          "1,2,3,\"1,000.5\",5,1e1,7,8,+.5\n2,2,3,1 000,5,6,7,8,9\n3,2,3,inf,5,6,7,8,9");
    Write("BuffData", "ID,BuffKey,IconKey,BackgroundKey,ShowValue\n1,{},a,b,tRUE\n2,{},a,b,1");
    const auto sheets = Load({{"FacilityUpgradeData"}, {"MineToolUnlockPickupData"}, {"StatusData"}, {"BuffData"}});

    EXPECT_EQ(sheets.GetSingle<FacilityUpgradeData>(1)->VisualChangeLevel, (std::vector{2, 4}));
    EXPECT_EQ(sheets.GetSingle<FacilityUpgradeData>(1)->ConditionValue, -3);
    EXPECT_EQ(sheets.GetAll<FacilityUpgradeData>().size(), 3u);
    EXPECT_EQ(sheets.GetSingle<MineToolUnlockPickupData>(1)->RotationOffset, (Vector3{1.5f, 0, -2}));
    EXPECT_EQ(sheets.GetAll<MineToolUnlockPickupData>().size(), 1u);
    EXPECT_EQ(sheets.GetSingle<StatusData>(1)->MoveSpeed, 1000.5f);
    EXPECT_EQ(sheets.GetSingle<StatusData>(1)->DiggingSpeed, 10);
    EXPECT_EQ(sheets.GetSingle<StatusData>(1)->PickupRadius, 0.5f);
    EXPECT_EQ(sheets.GetAll<StatusData>().size(), 1u);
    EXPECT_TRUE(sheets.GetSingle<BuffData>(1)->ShowValue);
    EXPECT_EQ(sheets.GetAll<BuffData>().size(), 1u);
}

// Two tables read some of their names in a way of their own, and refuse a row without a word about the cell.
TEST_F(SheetsTest, ReadsPostsAndDropsByTheirOwnRules) {
    const std::string rest = ",CashierWorkerCheckoutSpeed,None,0,,,\n";
    Write("WorkerUpgradeData",
          "ID,PlaceType,WorkerUpgradeType,ConditionType,ConditionValue,Name,Desc,Icon\n1,Worker_Cashier" + rest +
              "2,47" + rest + "3,worker_cashier" + rest + "4,139" + rest);
    Write("RockDropData",
          "ID,RockDropType,RockDropValue,Count\n1,oRe,gold,1\n1,Ore,nothing,1\n1,1,Silver,1\n1,Mineral,Gold,1\n2,x,"
          "Gold,1");
    const auto sheets = Load({{"WorkerUpgradeData"}, {"RockDropData", ESheetKey::Numeric, true}});

    EXPECT_EQ(sheets.GetSingle<WorkerUpgradeData>(1)->PlaceType, PlaceType::Worker_Cashier);
    EXPECT_EQ(sheets.GetSingle<WorkerUpgradeData>(2)->PlaceType, PlaceType::Worker_Cashier);
    std::vector<OreType> ores;
    for (const RockDropData& drop : sheets.GetGroup<RockDropData>(1)) ores.push_back(drop.OreType);
    EXPECT_EQ(ores, (std::vector{OreType::Gold, OreType::None, OreType::Silver, OreType::None}));
    EXPECT_EQ(log, (Lines{"WorkerUpgradeData.csv: CSV Parse Error : 3", "WorkerUpgradeData.csv: CSV Parse Error : 4",
                          "RockDropData.csv: CSV Parse Error : 2"}));
}

TEST_F(SheetsTest, AWrongConfigurationGivesEmptyTables) {
    Write("LevelData", "Level,RequireTotalExp\n2,10");
    Write("DialogData", "ID,Order,NameKey,TextKey,PortraitKey\n1,1,a,b,c");
    Write("WeaponData", "ID,NameKey\n1,a");
    Write("TestData", "ID\n1");
    const auto sheets = Load({{"LevelData", ESheetKey::String},
                              {"DialogData"},
                              {"WeaponData", ESheetKey::Numeric, true},
                              {"RockData"},
                              {"TestData"},
                              {"LevelData"}});
    EXPECT_TRUE(sheets.GetAll<LevelData>().empty());
    EXPECT_TRUE(sheets.GetAll<DialogData>().empty());
    EXPECT_TRUE(sheets.GetAll<WeaponData>().empty());
    EXPECT_EQ(log, (Lines{"LevelData.csv: CSV AddBox Error : 2", "CSV file not found in Resources: RockData",
                          "SheetData 중복 : LevelData", "[SheetDataContainer] LevelData를 로드하는데 실패했습니다.",
                          "[SheetDataContainer] WeaponData는 Single 데이터인데 Group SheetDataBox가 제공되었습니다.",
                          "[SheetDataContainer] DialogData는 Group 데이터인데 Single SheetDataBox가 제공되었습니다."}));
}

TEST_F(SheetsTest, ATableCanHaveVariants) {
    Write("LevelData", "Level,RequireTotalExp\n2,10");
    Write("LevelData3", "Level,RequireTotalExp\n2,30");
    const auto expOfLevel2 = [&](const ABTestValueConfig& variants) {
        const auto sheets = Load({{"LevelData"}}, variants);
        const LevelData* level = sheets.GetSingle<LevelData>(2);
        return level ? level->RequireTotalExp : 0;
    };
    EXPECT_EQ(expOfLevel2({{{"LevelData", 2}, {"LevelData", 3}, {"Elsewhere", 1}}}), 30);
    EXPECT_EQ(expOfLevel2({{{"LevelData", 0}}}), 10);
    EXPECT_EQ(log, Lines());
    EXPECT_EQ(expOfLevel2({{{"LevelData", 2}}}), 0);  // no way back to the plain sheet
    EXPECT_EQ(log, Lines{"CSV file not found in Resources: LevelData2"});
}

TEST_F(SheetsTest, CanBeEncrypted) {
    const std::string key = ToBase64(RandomBytes(32));
    WriteFile(folder.path / "sheets.key", key + "\n");
    isEncrypted = true;
    Write("LocalizeTextData", CSVAesCrypto::Encrypt("\xef\xbb\xbfID,en,kr,jp\nHello,Hello,안녕,", key) + "\n");
    Write("WeaponData", "ID,NameKey\n1,a");  // forgotten
    const auto sheets = Load({{"LocalizeTextData", ESheetKey::String}, {"WeaponData"}});
    const LocalizeTextData& text = *sheets.GetSingle<LocalizeTextData>("Hello");
    EXPECT_EQ(text.GetText("kr"), "안녕");
    EXPECT_EQ(text.GetText("jp"), "");
    EXPECT_EQ(text.GetText("fr"), "Hello");
    ASSERT_EQ(log.size(), 1u);
    EXPECT_NE(log[0].find("WeaponData.csv can't be decrypted with the key in "), std::string::npos) << log[0];
}

// A designer hides all tables, and takes that back.
TEST(SheetEncryptionTest, HidesAllTablesAndBringsThemBack) {
    const TempFolder folder;
    std::filesystem::copy("content/journey", folder.path, std::filesystem::copy_options::recursive);
    const auto text = [&](const char* file) { return ReadFile(folder.path / file).value(); };
    const auto logged = [&] {
        std::string all;
        const DesignData design(folder.path, [&](const std::string& line) { all += line + "\n"; });
        return all;
    };
    const std::string weapons = text("sheets/WeaponData.csv"), config = text("assets/SheetDataLoadConfig.json");
    EncryptSheets(folder.path, true);
    EXPECT_EQ(text("sheets/WeaponData.csv").find("UI_TEXT"), std::string::npos);
    EXPECT_EQ(logged(), "");

    WriteFile(folder.path / "sheets/WeaponData.csv", weapons);  // as if the last run had been broken off
    EncryptSheets(folder.path, true);
    EXPECT_EQ(logged(), "");

    const std::string key = text("sheets/sheets.key");
    WriteFile(folder.path / "sheets/sheets.key", ToBase64(RandomBytes(32)));
    EXPECT_NE(logged().find("can't be decrypted with the key in"), std::string::npos);
    EXPECT_THROW(EncryptSheets(folder.path, false), std::runtime_error);
    std::filesystem::remove(folder.path / "sheets/sheets.key");
    EXPECT_THROW(EncryptSheets(folder.path, true), std::runtime_error);
    EXPECT_FALSE(std::filesystem::exists(folder.path / "sheets/sheets.key"));

    WriteFile(folder.path / "sheets/sheets.key", key);
    EncryptSheets(folder.path, false);
    EXPECT_EQ(text("sheets/WeaponData.csv"), weapons);
    EXPECT_EQ(text("assets/SheetDataLoadConfig.json"), config);
}

// Every table of the game, written back as cells and read again.
TEST(ColumnDataExtractorTest, WritesWhatCanBeReadAgain) {
    const SheetLog fail = [](const std::string& line) { ADD_FAILURE() << line; };
    const DesignData design("content/journey", fail);
    ForEachSheet([&](auto kind) {
        using TData = typename decltype(kind)::Data;
        ColumnDataExtractor written, again;
        for (const TData& row : design.Sheets().GetAll<TData>()) written.ExtractToCSV(row);
        ASSERT_FALSE(written.sheet.rows.empty()) << ToText(kind.id);
        const CsvSheet read = ParseCsv(WriteCsv(written.sheet));
        for (const std::vector<std::string>& cells : read.rows) {
            TData row;
            ColumnDataParseBuilder builder(read.columns, cells, fail);
            row.Columns(builder);
            ASSERT_TRUE(builder.IsValid()) << ToText(kind.id);
            again.ExtractToCSV(row);
        }
        EXPECT_EQ(again.sheet.rows, written.sheet.rows) << ToText(kind.id);
    });
}

TEST(CSVAesCryptoTest, OnlyTheKeyOpensIt) {
    for (const int size : {16, 24, 32}) {
        const std::string key = ToBase64(RandomBytes(size));
        for (const std::string text : {"", "ID,Name\n1,검"}) {
            const std::string hidden = CSVAesCrypto::Encrypt(text, key);
            EXPECT_NE(hidden, CSVAesCrypto::Encrypt(text, key));
            EXPECT_EQ(CSVAesCrypto::Decrypt(hidden, key), text);
        }
    }
    const std::string key = ToBase64(RandomBytes(16));
    EXPECT_ANY_THROW(CSVAesCrypto::Decrypt(ToBase64("short"), key));
    EXPECT_ANY_THROW(CSVAesCrypto::Decrypt("no Base64!", key));
    EXPECT_ANY_THROW(CSVAesCrypto::Encrypt("text", ToBase64("bad length")));
}
