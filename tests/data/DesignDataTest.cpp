#include <gtest/gtest.h>

#include "TempFolder.h"
#include "data/DesignData.h"
#include "data/names/MineType.h"
#include "data/tables/SheetTables.h"
#include "data/tuning/CustomerConfig.h"
#include "data/tuning/GameConfig.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "engine/Files.h"

namespace {
// The game's own assets, with sheets of the test's.
class DesignDataTest : public testing::Test {
protected:
    DesignDataTest() {
        std::filesystem::copy("content/journey/assets", folder.path / "assets",
                              std::filesystem::copy_options::recursive);
        std::filesystem::create_directory(folder.path / "sheets");
    }
    void Write(const std::string& sheet, const std::string& text) {
        WriteFile(folder.path / "sheets" / (sheet + ".csv"), text);
    }
    DesignData Load() {
        return DesignData(folder.path, [](const std::string&) {});
    }

    TempFolder folder;
};
}  // namespace

TEST_F(DesignDataTest, ExperienceMakesLevels) {
    Write("LevelData", "Level,RequireTotalExp\n2,10\n3,20\n4,30\n5,40\n7,60");
    const DesignData data = Load();
    for (const auto& [exp, level] : {std::pair{0, 1}, {9, 1}, {10, 2}, {30, 4}, {1000, 5}})
        EXPECT_EQ(data.GetPlayerLevelByExp(exp), level) << exp;
}

TEST_F(DesignDataTest, APriceConsistsOfGoldAndSpecialOre) {
    Write("CurrencyData", "ID,Type,IconKey,NameLocaleKey,DescLocaleKey\n8,SpecialOre,,,\n3,Gold,,,\n4,Gold,,,");
    const DesignData data = Load();
    using Orders = std::vector<ItemOrder>;
    const auto gold = [](int amount) { return ItemOrder{TradableItemType::Currency, 3, amount}; };
    EXPECT_EQ(data.TryCreateCurrencyOrders(0, 0), Orders());
    EXPECT_EQ(data.TryCreateCurrencyOrders(100, 0), Orders{gold(100)});
    EXPECT_EQ(data.TryCreateCurrencyOrders(5, 2), (Orders{gold(5), {TradableItemType::Currency, 8, 2}}));
    EXPECT_EQ(data.TryCreateCurrencyOrders(-1, 5), std::nullopt);

    Write("CurrencyData", "ID,Type,IconKey,NameLocaleKey,DescLocaleKey\n8,SpecialOre,,,");
    EXPECT_EQ(Load().TryCreateCurrencyOrders(1, 1), std::nullopt);
}

TEST_F(DesignDataTest, FindsLevelsAndSteps) {
    Write("WeaponUpgradeData",
          "ID,Step,Level,UpgradeCount,UpgradeCost,SellPrice,TrainingPrice,CraftingTime,AttackPower\n"
          "1,0,1,1,0,0,0,1,0\n1,1,1,2,0,0,0,1,0\n1,2,1,3,0,0,0,1,0\n"
          "1,3,2,0,0,0,0,1,0\n1,4,2,1,0,0,0,1,0\n1,5,2,2,0,0,0,1,0\n"
          "1,6,3,0,0,0,0,1,0\n1,7,3,0,0,0,0,1,0");
    Write("WorkerUpgradeLevelData", "ID,Level,Value,Cost,CostSP\n7,3,30,0,0\n7,1,10,0,0\n7,2,20,0,0");
    Write("DynamiteUpgradeData", "ID,UpgradeType,IconKey\n40,ExplodeDamage,");
    Write("DynamiteUpgradeLevelData", "ID,Level,Value,Cost,CostSP\n40,1,5,0,0\n40,3,7,0,0\n2,9,1,0,0");
    const DesignData data = Load();

    EXPECT_EQ(data.TryGetWeaponUpgradeData(1, 4)->UpgradeCount, 1);
    EXPECT_EQ(data.TryGetWeaponUpgradeData(1, 8), nullptr);
    EXPECT_EQ(data.TryGetWeaponUpgradeData(2, 0), nullptr);
    for (const auto& [level, steps] : {std::pair{1, 3}, {2, 3}, {3, 1}, {4, 0}})
        EXPECT_EQ(data.GetWeaponUpgradeMaxStepCount(1, level), steps) << level;

    EXPECT_EQ(data.TryGetWorkerUpgradeBaseLevelData(7)->Value, 10);
    EXPECT_EQ(data.TryGetWorkerUpgradeBaseLevelData(8), nullptr);

    EXPECT_EQ(data.TryGetDynamiteUpgradeLevelData(DynamiteUpgradeType::ExplodeDamage, 3)->Value, 7);
    EXPECT_EQ(data.TryGetDynamiteUpgradeLevelData(DynamiteUpgradeType::ExplodeRange, 9), nullptr);
    EXPECT_EQ(data.TryGetDynamiteUpgradeMaxLevel(DynamiteUpgradeType::ExplodeDamage), 3);
    EXPECT_EQ(data.TryGetDynamiteUpgradeMaxLevel(DynamiteUpgradeType::ExplodeRange), std::nullopt);
}

TEST_F(DesignDataTest, GoesOnWithoutAssets) {
    std::vector<std::string> log;
    const DesignData data("nowhere", [&](const std::string& line) { log.push_back(line); });
    EXPECT_FALSE(data.GetGameConfig()->guideQuestAutoClaimReward);  // an asset of its own says otherwise
    EXPECT_EQ(data.GetGameConfig()->goldCountUpDelay, 0.8f);
    EXPECT_EQ(data.GetCustomerConfig()->openTheGold, 9);
    EXPECT_EQ(data.GetRockData(1), nullptr);
    EXPECT_EQ(data.GetMineLayoutDesignData(MineType::Gold)->TotalRockCount(), 0);
    EXPECT_EQ(data.GetMineLayoutDesignData(MineType::None), nullptr);
    EXPECT_GT(log.size(), 35u);
}

TEST(GameDesignTest, LoadsWithoutAWord) {
    const DesignData data("content/journey", [](const std::string& line) { ADD_FAILURE() << line; });
    EXPECT_EQ(data.GetLocalizeTextData("UB_DummyArea")->GetText("kr").empty(), false);
    EXPECT_EQ(data.GetWeaponDataList().size(), 3u);
    EXPECT_EQ(data.GetMineLayoutDesignData(MineType::Gold)->Rooms.size(), 10u);
    EXPECT_EQ(data.GetCustomerConfig()->GetMergeScale(6), data.GetCustomerConfig()->defaultScale);
}
