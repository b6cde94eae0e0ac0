/*
 * Holds plain snapshots for reports: one of the player, with his currencies, levels and counts,
 * and one of the time that a step took. Numbers begin at zero and maps empty, and whoever fills
 * them in does so field by field. The structs are made of values without links to the running
 * game, so one that is filled stays as it is while the game goes on.
 */
#pragma once
#include <cstdint>
#include <string>

#include "engine/OrderedMap.h"

// Declared without their members, which is enough for keys of maps and spares each user of this
// header the lists of names. Such an enum has int beneath it, and its definition must keep that.
enum class DynamiteUpgradeType;
enum class FacilityUpgradeType;
enum class FieldRewardOfferRecordType;
enum class MineToolType;
enum class MineType;
enum class PlaceType;
enum class PlayerUpgradeType;
enum class ProductType;
enum class RockDestructionCause;

// The player as reports describe him. Times are whole seconds.
struct AnalyticsUserState {
    int gold = 0;
    int specialOre = 0;
    int experience = 0;
    int level = 0;
    std::int64_t sinceLifeTimeSeconds = 0;
    int sessionIndex = 0;
    OrderedMap<PlayerUpgradeType, int> playerUpgradeLevels;
    OrderedMap<PlaceType, int> workerUpgradeLevels;
    OrderedMap<ProductType, int> equipmentUpgradeSteps;
    // By place first, then by the kind of upgrade there.
    OrderedMap<PlaceType, OrderedMap<FacilityUpgradeType, int>> furnitureUpgradeLevels;
    OrderedMap<MineType, int> unlockedMineRoomNumbers;
    OrderedMap<MineType, int> mineEnterCounts;
    OrderedMap<MineType, int> mineExitCounts;
    OrderedMap<MineType, std::int64_t> lifeTimeInMineSeconds;
    int destroyedRockCount = 0;
    OrderedMap<int, int> destroyedRockCountsById;
    OrderedMap<ProductType, std::int64_t> craftCompleteCounts;
    // Totals have 64 bits, while the gold at hand is an int, which ends at 2,147,483,647.
    std::int64_t goldEarnedTotal = 0;
    std::int64_t goldSpentTotal = 0;
    std::int64_t specialOreEarnedTotal = 0;
    std::int64_t specialOreSpentTotal = 0;
    std::int64_t dynamiteExplodedCount = 0;
    std::int64_t specialCustomerPartiallyCompletedCount = 0;
    std::int64_t specialCustomerManualFullyCompletedCount = 0;
    std::int64_t specialCustomerGetAdsFullyCompletedCount = 0;
    std::int64_t specialCustomerTimeoutFullyCompletedCount = 0;
    std::int64_t specialCustomerSpawnedCount = 0;
    int equippedMineToolID = 0;
    OrderedMap<MineToolType, int> mineToolUnlocked;  // 1 or 0
    OrderedMap<MineToolType, int> mineToolDiggingPowerLevels;
    OrderedMap<MineToolType, int> mineToolDiggingSpeedLevels;
    OrderedMap<DynamiteUpgradeType, int> dynamiteUpgradeLevels;
    // By the rock's id first, then by what destroyed it.
    OrderedMap<int, OrderedMap<RockDestructionCause, std::int64_t>> rockDestroyedCountsByIdAndCause;
    OrderedMap<int, OrderedMap<FieldRewardOfferRecordType, std::int64_t>> fieldRewardOfferRecordCounts;

    // What only the running world knows. The in-game phase fills it in.
    struct GuideQuestState {
        int step = 0;
        int state = 0;
        std::int64_t focusProgressValue = 0;
        // Text writes this between step and target: step 4 with 2 of 5 reads "4/2/5".
        std::int64_t current = 0;
        std::int64_t target = 0;
    };
    // Zero here can also mean that the phase hasn't filled it in yet.
    int pendingBeaconGoldCashCounter = 0;
    int pendingBeaconGoldTrainingCenter = 0;
    int oreStandBronzeCount = 0;
    int oreStandSilverCount = 0;
    int oreStandGoldCount = 0;
    GuideQuestState currentGuideQuestState;

    std::string Text() const;  // for people to read, line by line
};

// How long a step of the onboarding took, and where the player spent that time.
struct AnalyticsStepRecordState {
    std::int64_t recordTime = 0;
    std::int64_t townRecordTime = 0;
    OrderedMap<MineType, std::int64_t> mineRecordTimes;

    std::string Text() const;
};
