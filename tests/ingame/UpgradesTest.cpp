/*
 * Buys upgrades of each kind through Upgrades and checks price, level, message and event. The
 * fixture prepares a player who lacks only money, and Own then sets the purse to an exact amount.
 * The prices come from the same tables the game reads, so new numbers in the sheets need no change
 * here. Refusals are told apart by the message on the screen: it appears when money is short, but
 * not when the last level is reached.
 */
#include "TestGame.h"
#include "contract/GuidanceEvents.h"
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/tables/DynamiteUpgradeLevelData.h"
#include "data/tables/FacilityUpgradeLevelData.h"
#include "data/tables/MineToolDiggingPowerData.h"
#include "data/tables/MineToolDiggingSpeedData.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/PlayerUpgradeLevelData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tables/WorkerUpgradeLevelData.h"
#include "ingame/BrannicManager.h"
#include "ingame/TradeOrders.h"
#include "ingame/Upgrades.h"
#include "offers/BuffManager.h"
#include "player/CameraFollow.h"
#include "reports/AnalyticsService.h"
#include "save/UserCacheService.h"
#include "services/EffectService.h"
#include "services/HapticService.h"
#include "services/SoundService.h"
#include "services/UIService.h"

class UpgradesTest : public TestGame {
protected:
    // The player has all that upgrades ask for, except money.
    UpgradesTest() {
        for (const PlaceType place : {PlaceType::Workbench_Sword, PlaceType::Worker_Sword}) user.SetPlace(place, 1);
        user.UnlockMineTool(pickaxe);
        user.AddWeaponUpgradeStep(sword);  // the first ones are free
        user.AddPlayerUpgradeLevel(PlayerUpgradeType::MoveSpeed);
    }

    // Empties the purse before filling it, so the player has just these amounts and not these on
    // top of what was left.
    void Own(int gold, int specialOre) {
        user.TrySpendGoldAndSpecialOre(user.GetGold(), user.GetSpecialOre());
        user.AddGold(gold);
        user.AddSpecialOre(specialOre);
    }
    // Lets the game run so that the message can appear, and closes it after looking. Otherwise the
    // next question would still find the old one.
    bool IsToldThatItIsTooLittle() {
        Play(0.1f);
        const bool isTold = Sees(Say("UI_TEXT_NOT_ENOUGH_CURRENCY"));
        scene.services.Get<UIService>().Close(UIType::ToastMessageUI);
        return isTold;
    }

    static constexpr int pickaxe = 1;
    // Never unlocked by the fixture, so it serves as the tool the player doesn't have.
    static constexpr int hammer = 2;
    static constexpr int sword = 1;

    UserCacheService& user = bootstrap->userCache;
    const DesignData& design = resources;
    // Members are built in the order they stand in: parts refers to world, buffs and trade are
    // made from parts, and upgrades from parts and trade. Moving one up would hand over something
    // not yet built.
    BrannicManager world;
    InGameParts parts{.order = *this,
                      .scene = scene,
                      .resources = resources,
                      .ui = scene.services.Get<UIService>(),
                      .user = user,
                      .design = design,
                      .sound = scene.services.Get<SoundService>(),
                      .effects = scene.services.Get<EffectService>(),
                      .haptics = scene.services.Get<HapticService>(),
                      .reports = scene.services.Get<AnalyticsService>(),
                      .world = world,
                      .camera = *resources.Get<CameraFollow>("MainCamera")};
    BuffManager buffs{parts.design};
    TradeOrders trade{parts, buffs};
    Upgrades upgrades{parts, trade};
};

TEST_F(UpgradesTest, EachCostsWhatItsRowSaysAndEndsWithTheLastLevel) {
    // One kind of upgrade: how to buy it, how to read its level, which event it sends and what the
    // next level costs. Ore stays 0 where a row names only gold, as for the weapon.
    struct Line {
        std::string name;
        UIEventType event;
        std::function<bool()> buy;
        std::function<int()> level;
        int gold, specialOre = 0;
    };
    const auto& speed =
        *design.TryGetPlayerUpgradeLevelData(design.GetPlayerUpgradeData(PlayerUpgradeType::MoveSpeed)->ID, 2);
    const auto& smith =
        *design.TryGetWorkerUpgradeLevelData(design.GetWorkerUpgradeData(PlaceType::Worker_Sword)->ID, 1);
    const auto& stand = *design.TryGetFacilityUpgradeLevelData(FacilityUpgradeType::DisplayStandCapacity, 0);
    const auto& range = *design.TryGetDynamiteUpgradeLevelData(DynamiteUpgradeType::ExplodeRange, 1);
    // Uses up the free level before the loop. Otherwise the first try there, with one gold too
    // little, would succeed.
    ASSERT_TRUE(upgrades.TryUpgradeDiggingPower(pickaxe)) << "the first one is free";
    // For a tool, the row is that of the level to be reached: the free one led to level 2, so the
    // next price is in row 3. Digging speed hasn't been raised yet and pays row 2.
    const auto& power = *design.TryGetMineToolDiggingPowerData(pickaxe, 3);  // the price of a tool's level is its own
    const auto& digging = *design.TryGetMineToolDiggingSpeedData(pickaxe, 2);
    // Not the first shelf, whose upgrades cost nothing and so can't show that gold is asked for.
    const PlaceType shelf = PlaceType::DisplayStand_Sword_02;
    const Line lines[] = {
        {"miner", UIEventType::UpgradePlayer, [&] { return upgrades.TryPlayerUpgrade(PlayerUpgradeType::MoveSpeed); },
         [&] { return user.GetPlayerUpgradeLevel(PlayerUpgradeType::MoveSpeed); }, speed.Cost, speed.CostSP},
        {"worker", UIEventType::UpgradeWorker, [&] { return upgrades.TryWorkerUpgrade(PlaceType::Worker_Sword); },
         [&] { return user.GetWorkerUpgradeLevel(PlaceType::Worker_Sword); }, smith.Cost, smith.CostSP},
        {"shelf", UIEventType::UpgradeFacility,
         [&] { return upgrades.TryFacilityUpgrade(shelf, FacilityUpgradeType::DisplayStandCapacity); },
         [&] { return user.GetFacilityUpgradeLevel(shelf, FacilityUpgradeType::DisplayStandCapacity); }, stand.Cost,
         stand.CostSP},
        {"weapon", UIEventType::UpgradeEquipment, [&] { return upgrades.TryWeaponUpgrade(sword); },
         [&] { return user.GetWeaponUpgradeStep(sword); }, design.TryGetWeaponUpgradeData(sword, 1)->UpgradeCost},
        {"digging power", UIEventType::UpgradeMineTool, [&] { return upgrades.TryUpgradeDiggingPower(pickaxe); },
         [&] { return user.GetMineToolDiggingPowerLevel(pickaxe); }, power.Cost, power.CostSP},
        {"digging speed", UIEventType::UpgradeMineTool, [&] { return upgrades.TryUpgradeDiggingSpeed(pickaxe); },
         [&] { return user.GetMineToolDiggingSpeedLevel(pickaxe); }, digging.Cost, digging.CostSP},
        {"dynamite", UIEventType::UpgradeDynamite,
         [&] { return upgrades.TryUpgradeDynamite(DynamiteUpgradeType::ExplodeRange); },
         [&] { return user.GetDynamiteUpgradeLevel(DynamiteUpgradeType::ExplodeRange); }, range.Cost, range.CostSP},
    };
    // Each line goes through three rounds: one gold too little, the exact price, and more money
    // than all levels cost.
    for (const Line& line : lines) {
        SCOPED_TRACE(line.name);
        const int level = line.level();
        // Drops the events of earlier lines, so the count below is that of a single attempt.
        events.clear();
        // There is enough ore, so the missing gold is the only reason to refuse.
        Own(line.gold - 1, line.specialOre);
        EXPECT_FALSE(line.buy());
        EXPECT_TRUE(IsToldThatItIsTooLittle());
        EXPECT_EQ(user.GetGold(), line.gold - 1);
        EXPECT_EQ(line.level(), level);
        // Stops the test if there is no event, as the next line reads the first one.
        ASSERT_EQ(events.size(), 1u);  // guidance hears of the attempt
        EXPECT_EQ(dynamic_cast<const UIEvent&>(*events[0]).type, line.event);

        Own(line.gold, line.specialOre);
        EXPECT_TRUE(line.buy());
        // Neither amount can make up for the other, so a sum of 0 shows that both were taken in
        // full.
        EXPECT_EQ(user.GetGold() + user.GetSpecialOre(), 0);
        EXPECT_EQ(line.level(), level + 1);

        // Still fits into an int, which ends at 2147483647.
        Own(2000000000, 1000000);
        // The limit keeps the test from running forever if an upgrade has no last level. Ending
        // before 1000 without the message about money shows that the levels ran out, not the
        // purse.
        int bought = 0;
        while (bought < 1000 && line.buy()) ++bought;
        EXPECT_LT(bought, 1000);
        EXPECT_FALSE(IsToldThatItIsTooLittle());
    }
}

TEST_F(UpgradesTest, SpecialOreIsAskedForTogetherWithGold) {
    const auto& range = *design.TryGetDynamiteUpgradeLevelData(DynamiteUpgradeType::ExplodeRange, 1);
    // With a price of 0 ore, one less would be a negative amount and the test would show nothing.
    ASSERT_GT(range.CostSP, 0);
    Own(range.Cost, range.CostSP - 1);
    EXPECT_FALSE(upgrades.TryUpgradeDynamite(DynamiteUpgradeType::ExplodeRange));
    EXPECT_TRUE(IsToldThatItIsTooLittle());
    // A refused purchase must not take the gold and then fail on the ore.
    EXPECT_EQ(user.GetGold(), range.Cost);
}

TEST_F(UpgradesTest, OnlyWhatThePlayerHasCanBecomeBetter) {
    // Plenty of both, so that no refusal below can be for lack of money.
    Own(1000000, 1000);
    EXPECT_FALSE(upgrades.TryUpgradeDiggingPower(hammer));
    EXPECT_FALSE(upgrades.TryUpgradeDiggingSpeed(hammer));
    EXPECT_FALSE(upgrades.TryWeaponUpgrade(2)) << "nobody can forge axes yet";
    EXPECT_FALSE(upgrades.TryWorkerUpgrade(PlaceType::Worker_Axe));
    // A training dummy holds no goods, so a shelf's upgrade doesn't apply to it.
    EXPECT_FALSE(upgrades.TryFacilityUpgrade(PlaceType::TrainingDummy_02, FacilityUpgradeType::DisplayStandCapacity));
    EXPECT_EQ(user.GetGold(), 1000000);
}

// With an empty purse, two levels can be had and the third try is refused.
TEST_F(UpgradesTest, TheFirstShelfBecomesBetterForNothing) {
    Own(0, 0);
    const PlaceType shelf = PlaceType::DisplayStand_Sword_01;
    EXPECT_TRUE(upgrades.TryFacilityUpgrade(shelf, FacilityUpgradeType::DisplayStandCapacity));
    EXPECT_TRUE(upgrades.TryFacilityUpgrade(shelf, FacilityUpgradeType::DisplayStandCapacity));
    EXPECT_FALSE(upgrades.TryFacilityUpgrade(shelf, FacilityUpgradeType::DisplayStandCapacity));
}
