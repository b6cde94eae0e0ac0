#pragma once
#include <cstdint>
#include <vector>

#include "engine/Vector2.h"

enum class ActiveCustomerState;
enum class AddressType;
enum class MineType;
enum class MisplacedOreState;
enum class MisplacedProductState;
enum class OreType;
enum class PlaceType;
enum class ProductType;
enum class RockDropType;
enum class SpecialCustomerLifecycleStateForProduct;
using SpecialCustomerLifecycleStateForOre = SpecialCustomerLifecycleStateForProduct;  // both buyers live alike

// The records that saves consist of. A number may name no member of its enumeration: it came from a save, and goes
// back there as it is.

// When a token was last used, and how much of it in the cycle of that moment.
struct UserTokenUsage {
    std::int64_t recordedAt = 0;  // UTC, in 100 ns since the beginning of the year 1
    int usedAmount = 0;
    bool operator==(const UserTokenUsage&) const = default;
};

struct OnboardingStepUserData {
    int focusStep = 0;
    int progressCount = 0;
    bool operator==(const OnboardingStepUserData&) const = default;
};

// What a rock still holds.
struct UserPersistedRockDropEntry {
    RockDropType dropType{};
    OreType oreType{};
    int count = 0;
    bool operator==(const UserPersistedRockDropEntry&) const = default;
};

struct UserPersistedRockEntry {
    int rockID = 0;
    int currentHp = 0;
    std::vector<UserPersistedRockDropEntry> drops;
    bool IsDead() const { return currentHp <= 0; }
    bool operator==(const UserPersistedRockEntry&) const = default;
};

struct UserPersistedBombBarrelEntry {
    int currentHitCount = 0;  // that it can still take
    bool IsDead() const { return currentHitCount <= 0; }
    bool operator==(const UserPersistedBombBarrelEntry&) const = default;
};

struct UserPersistedOreEntry {
    OreType oreType{};
    Vector2 diff;  // its x and z in the room
    bool operator==(const UserPersistedOreEntry&) const = default;
};

struct UserPersistedMineralEntry {
    Vector2 diff;  // its x and z in the room
    bool operator==(const UserPersistedMineralEntry&) const = default;
};

// One ore of a stack, from the bottom up.
struct OreStackSnapshotEntry {
    OreType oreType{};
    bool operator==(const OreStackSnapshotEntry&) const = default;
};

// One product on a stand: by its position in a stack, or by the slot in which it is displayed.
struct DisplaySlotSnapshotEntry {
    ProductType productType{};
    OreType oreType{};
    int slotIndex = 0;
    bool operator==(const DisplaySlotSnapshotEntry&) const = default;
};

// A customer who waits for his turn. No save holds any yet: after a restart, they come anew.
struct QueuedCustomerSnapshotEntry {
    ProductType productType{};
    OreType oreType{};
    int receivedQuantity = 0;
    int intentQuantity = 0;
    bool operator==(const QueuedCustomerSnapshotEntry&) const = default;
};

// An ore that rests on no stand: somebody carries it, or works on it.
struct MisplacedOreSnapshotEntry {
    OreType oreType{};
    AddressType addressType{};  // says whether the mine's room or the place counts
    MineType mineType{};
    int roomIndex = 0;
    PlaceType placeType{};
    MisplacedOreState state{};
    Vector2 diff;  // its x and z in the mine's room
    bool operator==(const MisplacedOreSnapshotEntry&) const = default;
};

struct MisplacedProductSnapshotEntry {
    ProductType productType{};
    OreType oreType{};
    AddressType addressType{};
    MineType mineType{};
    int roomIndex = 0;
    PlaceType placeType{};
    MisplacedProductState state{};
    bool operator==(const MisplacedProductSnapshotEntry&) const = default;
};

// A customer who has a product in hand.
struct ActiveCustomerSnapshotEntry {
    int receivedQuantity = 0;
    int intentQuantity = 0;
    ProductType productType{};
    OreType oreType{};
    int mergeLevel = 0;
    ActiveCustomerState state{};
    bool operator==(const ActiveCustomerSnapshotEntry&) const = default;
};

// The special customer who orders products. Not active: there is none, and only the timer counts.
struct SpecialCustomerSnapshotEntry {
    bool active = false;
    SpecialCustomerLifecycleStateForProduct phase{};
    ProductType productType{};
    int level = 0;
    int requiredQuantity = 0;
    float waitTime = 0;     // s
    float elapsedTime = 0;  // s
    std::vector<OreType> receivedProductOreTypes;
    bool operator==(const SpecialCustomerSnapshotEntry&) const = default;
};

// The special customer who orders ores. The four lists have one element for each thing that he wants.
struct SpecialCustomerSnapshotEntryForOre {
    bool active = false;
    SpecialCustomerLifecycleStateForOre phase{};
    std::vector<OreType> requirementOreTypes;
    std::vector<int> requirementQuantities;
    std::vector<int> requirementPrices;
    std::vector<int> requirementBonusMultipliers;
    float waitTime = 0;     // s
    float elapsedTime = 0;  // s
    std::vector<OreType> receivedOreTypes;
    bool operator==(const SpecialCustomerSnapshotEntryForOre&) const = default;
};
