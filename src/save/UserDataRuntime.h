#pragma once
#include <cstdint>
#include <string>

#include "engine/OrderedMap.h"
#include "engine/OrderedSet.h"
#include "save/SnapshotEntries.h"

enum class ContentsUnlockType;
enum class DynamiteUpgradeType;
enum class FacilityUpgradeType;
enum class FieldRewardOfferRecordType;
enum class GuideQuestStepState;
enum class PlayerUpgradeType;
enum class RockDestructionCause;
enum class UIEventType;
enum class UnlockBeacon;
enum class UserProgressRecordType;

struct UserRockRoomKey {
    MineType mineType{};
    int roomIndex = 0;  // from 0; what players see counts from 1
    bool operator==(const UserRockRoomKey&) const = default;
};

// What lies on the floor of a mine: an ore or a mineral, by its number as an object in the world.
struct UserOreKey {
    MineType mineType{};
    int roomIndex = 0;
    std::int64_t uid = 0;
    bool operator==(const UserOreKey&) const = default;
};
using UserMineralKey = UserOreKey;

template <> struct std::hash<UserRockRoomKey> {
    std::size_t operator()(const UserRockRoomKey& key) const noexcept {
        return static_cast<std::size_t>(key.mineType) * 1000 + key.roomIndex;
    }
};
template <> struct std::hash<UserOreKey> {
    std::size_t operator()(const UserOreKey& key) const noexcept {
        return std::hash<UserRockRoomKey>()({key.mineType, key.roomIndex}) * 1'000'003 + key.uid;
    }
};

// All that the player has reached and owns, as it will be found at the next start. There is one for the whole run.
// UserCacheService changes it; only the world's snapshots and the developers' tools reach in here directly.
struct UserDataRuntime {
    // Wallet
    OrderedMap<int, int> currencyAmounts;         // by the currency's ID
    OrderedMap<int, UserTokenUsage> tokenUsages;  // by the token's ID

    // Growth
    int exp = 0;
    OrderedMap<PlayerUpgradeType, int> playerUpgrade;
    OrderedMap<PlaceType, int> workerUpgradeByPlace;
    OrderedMap<PlaceType, OrderedMap<FacilityUpgradeType, int>> facilityUpgrade;
    OrderedMap<int, int> weaponUpgrade;  // by the weapon's ID
    OrderedMap<DynamiteUpgradeType, int> dynamiteUpgrade;
    int equippedMineToolID = -1;  // -1: none
    OrderedSet<int> unlockedMineToolIDs;
    OrderedMap<int, int> mineToolDiggingPowerUpgrade;  // by the tool's ID
    OrderedMap<int, int> mineToolDiggingSpeedUpgrade;

    // The world as it is built
    OrderedMap<PlaceType, int> places;  // 0 closed, 1 open; some places know more states
    OrderedMap<UnlockBeacon, int> unlockPaymentProgress;
    OrderedMap<ContentsUnlockType, bool> contentsUnlock;
    OrderedMap<MineType, int> dynamiteBoxStock;

    // Guidance
    int onboardingMainStep = 1;
    int onboardingMainStepProgressCount = 0;
    std::vector<std::string> activeOnboardingSubSteps;
    std::vector<std::string> completedOnboardingSubSteps;
    OrderedMap<std::string, OnboardingStepUserData> onboardingSubStepProgress;
    int guideQuestFocusStep = 1;
    GuideQuestStepState guideQuestFocusState{};
    std::int64_t guideQuestFocusProgressValue = 0;

    // Records
    OrderedMap<UserProgressRecordType, std::int64_t> userProgressRecords;
    OrderedMap<UserProgressRecordType, OrderedMap<ProductType, std::int64_t>> userProgressRecordProductCounts;
    OrderedMap<UIEventType, std::int64_t> userUiActionCounts;
    OrderedMap<int, OrderedMap<FieldRewardOfferRecordType, std::int64_t>> fieldRewardOfferRecordCounts;
    OrderedMap<int, OrderedMap<RockDestructionCause, std::int64_t>> rockDestroyedCountsByIdAndCause;

    // For reports only
    double sinceLifeTime = 0;  // s; saved as a float, which could not add up frames for more than three days
    int sessionIndex = 0;
    OrderedMap<int, float> mainOnboardingStepCompleteSinceLifeTime;
    OrderedMap<int, OrderedMap<MineType, float>> mainOnboardingStepCompleteLifeTimeInMine;
    OrderedMap<MineType, double> lifeTimeInMine;
    OrderedMap<MineType, int> mineEnterCounts;
    OrderedMap<MineType, int> mineExitCounts;
    int destroyedRockCount = 0;
    OrderedMap<int, int> destroyedRockCountsById;

    // The mines. A room is used once it has got its first rocks and barrels; the ones it has lost stay lost.
    OrderedSet<UserRockRoomKey> usedMineRooms;
    OrderedMap<UserRockRoomKey, OrderedMap<int, UserPersistedRockEntry>> rocksByRoom;
    OrderedMap<UserRockRoomKey, OrderedMap<int, UserPersistedBombBarrelEntry>> bombBarrelsByRoom;
    OrderedMap<UserOreKey, UserPersistedOreEntry> droppedOres;
    OrderedMap<UserMineralKey, UserPersistedMineralEntry> droppedMinerals;

    // The shop, as it was when the last snapshot was taken
    OrderedMap<PlaceType, std::vector<OreStackSnapshotEntry>> oreStandStacks;
    OrderedMap<ProductType, std::vector<OreStackSnapshotEntry>> materialStandStacks;
    OrderedMap<ProductType, std::vector<DisplaySlotSnapshotEntry>> outputStandStacks;
    OrderedMap<PlaceType, std::vector<DisplaySlotSnapshotEntry>> displayStandStacks;
    OrderedMap<std::int64_t, MisplacedOreSnapshotEntry> misplacedOres;
    OrderedMap<std::int64_t, MisplacedProductSnapshotEntry> misplacedProducts;
    OrderedMap<std::int64_t, ActiveCustomerSnapshotEntry> activeCustomers;  // by the product that each one holds
    int beaconGold_CashCounter = 0;
    int beaconGold_TrainingCenter = 0;
    SpecialCustomerSnapshotEntry specialCustomer;
    float specialCustomerSpawnTimer = 0;  // s
    SpecialCustomerSnapshotEntryForOre specialCustomerForOre;
    float specialCustomerSpawnTimerForOre = 0;  // s

    bool operator==(const UserDataRuntime&) const = default;

    void MarkAllExistingRoomsUsed() {
        for (const auto& [room, rocks] : rocksByRoom) usedMineRooms.Add(room);
    }
    void MarkRoomUnused(MineType mineType, int roomIndex) { usedMineRooms.Remove({mineType, roomIndex}); }
    void RemoveRoom(MineType mineType, int roomIndex);  // with all that lies there: it begins anew
};
