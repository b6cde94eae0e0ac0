#include <gtest/gtest.h>

#include <filesystem>

#include "data/ResourceKey.h"
#include "engine/Format.h"

TEST(ResourceKeyTest, FillsPatterns) {
    EXPECT_EQ(Format(ResourceKey::PRODUCT_VISUAL_FORMAT, {ToText(ProductType::Axe), 2}), "Weapons/Axe2.prefab");
    EXPECT_EQ(ResourceKey::GetWeaponIcon(ProductType::Axe, OreType::SpecialGold, 2), "WeaponIcon/Icon_Axe_Gold_2.png");
    EXPECT_EQ(ResourceKey::GetContentsUnlockIcon(ContentsUnlockPopupType::BronzeMine),
              "ContentsUnlockIcon/BronzeMine.png");
    EXPECT_EQ(ResourceKey::GetMineToolUnlockIcon(MineToolType::None), "");
    EXPECT_EQ(ResourceKey::GetWorkerUpgradeIcon(""), "");
    EXPECT_EQ(ResourceKey::GetUnlockAreaIcon(""), "UnlockArea/.png");
}

TEST(ResourceKeyTest, EachBeaconHasAnIconAndATitle) {
    for (const auto& [beacon, name] : NamesOf(UnlockBeacon{})) {
        EXPECT_EQ(ResourceKey::GetUnlockBeaconIcon(beacon).empty(), beacon == UnlockBeacon::None) << name;
        EXPECT_EQ(ResourceKey::GetUnlockBeaconTitle(beacon).empty(), beacon == UnlockBeacon::None) << name;
    }
    using enum UnlockBeacon;
    const std::tuple<UnlockBeacon, const char*, const char*> cases[] = {
        {SilverImmortalRock, "UnlockArea/MineIcon.png", "UB_SilverMine"},
        {SilverMine10, "UnlockArea/MineIcon.png", "UB_NextRoom"},
        {GoldMineLift, "UnlockArea/CartUpgradeIcon.png", "UB_UnlockLift"},
        {DisplayWorker2Upgrade, "UnlockArea/CarrierWorkerIcon.png", "UB_WorkerUpgrade"},
        {DynamiteBoxSilverRoom3, "UnlockArea/Dynamitel_Beacon.png", "UB_DynamiteBox"},
        {UnlockBeacon(222), "", ""},
    };
    for (const auto& [beacon, icon, title] : cases) {
        EXPECT_EQ(ResourceKey::GetUnlockBeaconIcon(beacon), icon);
        EXPECT_EQ(ResourceKey::GetUnlockBeaconTitle(beacon), title);
    }
}

TEST(ResourceKeyTest, OneSeesWhichPadIsWhich) {
    using enum UnlockBeacon;
    std::map<std::pair<std::string, std::string_view>, UnlockBeacon> looks;
    for (const UnlockBeacon beacon : {CraftStandSword,    CraftStandAxe,    CraftStandHammer,
                                      DisplayStandSword2, DisplayStandAxe1, DisplayStandHammer1,
                                      CraftWorkerSword,   CraftWorkerAxe,   CraftWorkerHammer,
                                      LoadWorker1,        DisplayWorker1,   RepairerWorker1,
                                      CashierWorker,      CashCounter,      SilverMine,
                                      GoldMine,           Dummy2,           Workbench,
                                      BronzeMine2,        BronzeMine2Exit,  BronzeMineLift,
                                      BronzeImmortalRock}) {
        const std::string_view mark = ResourceKey::GetUnlockBeaconMark(beacon);
        const auto [other, isNew] = looks.try_emplace({ResourceKey::GetUnlockBeaconIcon(beacon), mark}, beacon);
        EXPECT_TRUE(isNew) << ToText(beacon) << " looks like " << ToText(other->second);
        EXPECT_TRUE(mark.empty() || std::filesystem::exists("content/icons/" + std::string(mark) + ".svg")) << mark;
    }
}
