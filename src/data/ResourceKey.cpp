#include "data/ResourceKey.h"

#include "engine/Format.h"
#include "engine/ui/CodeTexts.h"

std::string ResourceKey::GetWeaponIcon(ProductType productType, OreType oreType, int level) {
    return Format("WeaponIcon/Icon_{0}_{1}_{2}.png", {ToText(productType), ToText(ToBaseType(oreType)), level});
}

std::string ResourceKey::GetWorkerUpgradeIcon(std::string_view iconName) {
    return iconName.empty() ? "" : Format("WorkerUpgradeIcon/{0}.png", {iconName});
}

std::string ResourceKey::GetFieldRewardOfferIcon(std::string_view iconName) {
    return iconName.empty() ? "" : Format("FieldRewardOfferIcon/{0}.png", {iconName});
}

std::string ResourceKey::GetUnlockAreaIcon(std::string_view iconName) {
    return Format("UnlockArea/{0}.png", {iconName});
}

std::string ResourceKey::GetContentsUnlockIcon(ContentsUnlockPopupType type) {
    return type == ContentsUnlockPopupType::None ? "" : Format("ContentsUnlockIcon/{0}.png", {ToText(type)});
}

std::string ResourceKey::GetMineToolUnlockIcon(MineToolType type) {
    return type == MineToolType::None ? "" : Format("MineToolUnlockIcon/{0}.png", {ToText(type)});
}

namespace {
struct BeaconLook {
    UnlockBeacon first, last;
    std::string_view icon, title;
    std::string_view mark = {};
};
}  // namespace

static const BeaconLook* LookOf(UnlockBeacon beacon) {
    using enum UnlockBeacon;
    static constexpr std::string_view sword = "WeaponIcon/Icon_Sword_Silver_1", axe = "WeaponIcon/Icon_Axe_Silver_1",
                                      hammer = "WeaponIcon/Icon_Hammer_Silver_1";
    static constexpr BeaconLook looks[] = {
        // These three are forges.
        {CraftStandSword, CraftStandSword, "BrannicIcon", "UB_SwordBrannic", sword},
        {CraftStandAxe, CraftStandAxe, "BrannicIcon", "UB_AxeBrannic", axe},
        {CraftStandHammer, CraftStandHammer, "BrannicIcon", "UB_HammerBrannic", hammer},
        {DisplayStandSword1, DisplayStandSword2, "SwordIcon", "UB_SwordStand", sword},
        {DisplayStandAxe1, DisplayStandAxe2, "SwordIcon", "UB_AxeStand", axe},
        {DisplayStandHammer1, DisplayStandHammer2, "SwordIcon", "UB_HammerStand", hammer},
        {TrainingCenter, TrainingCenter, "TestAreaIcon", "UB_DummyArea"},
        {Dummy1, Dummy1, "TestAreaIcon", "UB_Dummy", "Digit/1"},
        {Dummy2, Dummy2, "TestAreaIcon", "UB_Dummy", "Digit/2"},
        {Dummy3, Dummy3, "TestAreaIcon", "UB_Dummy", "Digit/3"},
        {Dummy4, Dummy4, "TestAreaIcon", "UB_Dummy", "Digit/4"},
        {Dummy5, Dummy5, "TestAreaIcon", "UB_Dummy", "Digit/5"},
        {Dummy6, Dummy6, "TestAreaIcon", "UB_Dummy", "Digit/6"},
        {Dummy7, Dummy7, "TestAreaIcon", "UB_Dummy", "Digit/7"},
        {Dummy8, Dummy8, "TestAreaIcon", "UB_Dummy", "Digit/8"},
        {CashCounter, CashCounter, "ReceptionIcon", "UB_MerchantTable"},
        {CashierWorker, CashierWorker, "ReceptionIcon", "UB_CashierWorker", "Hud/Workers"},
        {LoadWorker1, LoadWorker3, "CarrierWorkerIcon", "UB_LoadWorker"},
        {DisplayWorker1, DisplayWorker2, "CarrierWorkerIcon", "UB_DisplayWorker", "Hud/Shop"},
        {CraftWorkerSword, CraftWorkerSword, "BlackSmithWorkerIcon", "UB_CraftWorker", sword},
        {CraftWorkerAxe, CraftWorkerAxe, "BlackSmithWorkerIcon", "UB_CraftWorker", axe},
        {CraftWorkerHammer, CraftWorkerHammer, "BlackSmithWorkerIcon", "UB_CraftWorker", hammer},
        {RepairerWorker1, RepairerWorker3, "RepairWorkerIcon", "UB_RepairWorker"},
        {BronzeMine, BronzeMine, "MineIcon", "UB_CopperMine", "OreIcon/Bronze"},
        {BronzeMine2, BronzeMine10, "MineIcon", "UB_NextRoom"},
        {BronzeMine2Exit, BronzeMine10Exit, "MineExitIcon", "UB_ExitMine"},
        {BronzeMineLift, BronzeMine10Lift, "CartUpgradeIcon", "UB_UnlockLift"},
        {SilverMine, SilverMine, "MineIcon", "UB_SilverMine", "OreIcon/Silver"},
        {SilverMine2, SilverMine10, "MineIcon", "UB_NextRoom"},
        {SilverMine2Exit, SilverMine10Exit, "MineExitIcon", "UB_ExitMine"},
        {SilverMineLift, SilverMine10Lift, "CartUpgradeIcon", "UB_UnlockLift"},
        {GoldMine, GoldMine, "MineIcon", "UB_GoldMine", "OreIcon/Gold"},
        {GoldMine2, GoldMine10, "MineIcon", "UB_NextRoom"},
        {GoldMine2Exit, GoldMine10Exit, "MineExitIcon", "UB_ExitMine"},
        {GoldMineLift, GoldMine10Lift, "CartUpgradeIcon", "UB_UnlockLift"},
        {BronzeMineLiftUpgrade, GoldMine2LiftUpgrade, "CartUpgradeIcon", "UB_LiftUpgrade"},
        {BronzeImmortalRock, BronzeImmortalRock, "MineIcon", "UB_CopperMine", "Mark/Endless"},
        {SilverImmortalRock, SilverImmortalRock, "MineIcon", "UB_SilverMine", "Mark/Endless"},
        {GoldImmortalRock, GoldImmortalRock, "MineIcon", "UB_GoldMine", "Mark/Endless"},
        {DisplayStandSword1Upgrade, DisplayStandHammer2Upgrade, "SwordIcon", "UB_StandUpgrade"},
        {Dummy1Upgrade, Dummy8Upgrade, "TestAreaIcon", "UB_DummyUpgrade"},
        {CashierWorkerUpgrade, CashierWorkerUpgrade, "ReceptionIcon", "UB_WorkerUpgrade"},
        {LoadWorker1Upgrade, DisplayWorker2Upgrade, "CarrierWorkerIcon", "UB_WorkerUpgrade"},
        {RepairerWorker1Upgrade, RepairerWorker3Upgrade, "RepairWorkerIcon", "UB_WorkerUpgrade"},
        {Workbench, Workbench, "TableIcon", "UB_WorkTable"},
        {DynamiteBoxBronzeRoom1, DynamiteBoxGoldRoom10, "Dynamitel_Beacon", "UB_DynamiteBox"},
        {MineToolMockupHammer, MineToolMockupHammer, "Hammer_Beacon", "UB_MineToolMockupHammer"},
        {MineToolMockupDrill, MineToolMockupDrill, "Drill_Beacon", "UB_MineToolMockupDrill"},
        {MineToolMockupPickaxe, MineToolMockupPickaxe, "Pickaxe_Beacon", "UB_MineToolMockupPickaxe"},
    };
    if (!IsDefined(beacon)) return nullptr;
    for (const BeaconLook& look : looks)
        if (beacon >= look.first && beacon <= look.last) return &look;
    return nullptr;
}

std::string ResourceKey::GetUnlockBeaconIcon(UnlockBeacon beacon) {
    const BeaconLook* look = LookOf(beacon);
    return look ? GetUnlockAreaIcon(look->icon) : "";
}

std::string_view ResourceKey::GetUnlockBeaconMark(UnlockBeacon beacon) {
    const BeaconLook* look = LookOf(beacon);
    return look ? look->mark : "";
}

std::string_view ResourceKey::GetUnlockBeaconTitle(UnlockBeacon beacon) {
    const BeaconLook* look = LookOf(beacon);
    return look ? look->title : "";
}

static const CodeTexts titlesOfPads([](const CodeTexts::Tell& tell) {
    for (const auto& [beacon, name] : NamesOf(UnlockBeacon{}))
        tell(std::string(ResourceKey::GetUnlockBeaconTitle(beacon)), 0);
});
