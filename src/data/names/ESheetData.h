#pragma once
#include "engine/EnumNames.h"

// The design tables. The name is also that of the sheet.
NAMED_ENUM(ESheetData, None = 0, TestData = 1, LocalizeTextData = 2, LevelData = 3, WeaponData = 4, MineToolData = 5,
           WeaponUpgradeData = 6, MineToolUnlockPickupData = 7, PlayerUpgradeData = 8, PlayerUpgradeLevelData = 9,
           WorkerUpgradeData = 10, WorkerUpgradeLevelData = 11, FacilityUpgradeData = 12, FacilityUpgradeLevelData = 13,
           CustomerStatusData = 14, RockData = 15, RockDropData = 16, StatusData = 17, DialogData = 18,
           SpecialOreOrderData = 19, CurrencyData = 20, TokenData = 21, TimePassData = 22, ExpData = 23, PointData = 24,
           ConsumeData = 25, ReceiveData = 26, BuffDetailData = 27, FieldRewardOfferData = 28, BuffData = 29,
           ContextGoldData = 30, OnboardingStepGoldData = 31, MineToolDiggingPowerData = 32,
           MineToolDiggingSpeedData = 33, DynamiteUpgradeData = 34, DynamiteUpgradeLevelData = 35,
           HandProductData = 36);
