#pragma once
#include "engine/EnumNames.h"

// What the player has done so far, counted over all sessions. Saves hold these by number.
NAMED_ENUM(UserProgressRecordType, None = 0, MineOrePickupCount = 1, CraftCompleteCount = 2, RockAttackCount = 3,
           OreInsertedToContainerCount = 4, RockBreakCount = 5, OreContainerTransferCount = 6,
           SpecialOreMinedAmount = 7, GoldBeaconCollectedGold = 8, CheckoutCompleteCount = 9,
           TrainingDummyRepairCompleteCount = 10, SpecialCustomerFullyCompletedCount = 11,
           SpecialCustomerPartiallyCompletedCount = 12, FirstSpecialCustomerArrivedCount = 13,
           CraftMaterialOrePutCount = 14, CraftOutputPickupCount = 15, CraftOutputDisplayCount = 16,
           GoldEarnedAmount = 17, GoldSpentAmount = 18, SpecialOreEarnedAmount = 19, SpecialOreSpentAmount = 20,
           DynamiteExplodedCount = 21, FirstSpecialCustomerOfferSpawnedCount = 22,
           SpecialCustomerManualFullyCompletedCount = 23, SpecialCustomerGetAdsFullyCompletedCount = 24,
           SpecialCustomerTimeoutFullyCompletedCount = 25, SpecialCustomerSpawnedCount = 26);
