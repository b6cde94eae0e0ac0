/*
 * Keeps experience, upgrade levels and mine tools as plain numbers in the player's data. A level
 * that was never raised has no need of an entry: its getter supplies the starting level, and the
 * Add methods count on from what the getter says. The counting methods take the same starting
 * levels away again, so a new starting level must be changed in the getter and in the count
 * together. Most upgrades pass through one shared template that stores, asks for a save soon and
 * raises the event.
 */
#include "data/ConstantValue.h"
#include "data/DesignData.h"
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/GuideQuestUpgradeScope.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/ProductType.h"
#include "data/tables/DynamiteUpgradeLevelData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tables/WorkerUpgradeLevelData.h"
#include "engine/Saturate.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"

// Experience, upgrades and mine tools. Nobody here asks for a price, or for the highest level: the in-game phase does.

int UserCacheService::GetExp() const { return Data().exp; }

// The level is not stored but looked up from the experience each time, so the two can't disagree;
// another level table also moves players who already have their experience.
int UserCacheService::GetLevel() const { return design.GetPlayerLevelByExp(GetExp()); }

void UserCacheService::AddExp(int value) {
    if (value <= 0) return;
    const int expBefore = GetExp();
    // Must be read before the experience changes, since GetLevel works from the stored value.
    const int levelBefore = GetLevel();
    Data().exp = AddSaturated(expBefore, value);
    const int levelNow = GetLevel();
    SaveProgressionLater();
    OnExpChanged.Raise(expBefore, GetExp());
    // One large gain may pass several levels: from 2 to 5 it raises (2, 3), (3, 4) and (4, 5).
    // GetLevel already answers 5 during the first of them, so handlers should go by the arguments.
    for (int level = levelBefore; level < levelNow; ++level) OnLevelChanged.Raise(level, level + 1);
}

int UserCacheService::GetPlayerUpgradeLevel(PlayerUpgradeType upgradeType) const {
    return Data().playerUpgrade.GetOr(upgradeType, 1);
}

// A worker begins with the lowest level that the table knows for him.
int UserCacheService::GetWorkerUpgradeBaseLevel(PlaceType placeType) const {
    // Either lookup may find nothing; a place without an upgrade row, or a row without levels,
    // begins at 0.
    const WorkerUpgradeData* upgrade = design.GetWorkerUpgradeData(placeType);
    const WorkerUpgradeLevelData* first = upgrade ? design.TryGetWorkerUpgradeBaseLevelData(upgrade->ID) : nullptr;
    return first ? first->Level : 0;
}

// The table is asked only while nothing is stored. A stored level stands even if it is 0 or below
// the table's first.
int UserCacheService::GetWorkerUpgradeLevel(PlaceType placeType) const {
    const int* level = Data().workerUpgradeByPlace.Find(placeType);
    return level ? *level : GetWorkerUpgradeBaseLevel(placeType);
}

// Facilities begin at 0, unlike the player's and dynamite upgrades, which begin at 1.
int UserCacheService::GetFacilityUpgradeLevel(PlaceType placeType, FacilityUpgradeType upgradeType) const {
    const auto* levels = Data().facilityUpgrade.Find(placeType);
    return levels ? levels->GetOr(upgradeType, 0) : 0;
}

int UserCacheService::GetWeaponUpgradeStep(int weaponID) const { return Data().weaponUpgrade.GetOr(weaponID, 0); }

int UserCacheService::GetEquipmentStep(ProductType productType) const {
    // Weapon steps are stored by weapon ID, which is the product's number plus one: product 2
    // reads weapon 3. AddWeaponUpgradeStep takes the weapon ID itself, so the one must be added
    // before calling it.
    return productType == ProductType::None ? 0 : GetWeaponUpgradeStep(static_cast<int>(productType) + 1);
}

const WeaponUpgradeData* UserCacheService::GetWeaponUpgradeData(ProductType productType) const {
    return design.TryGetWeaponUpgradeData(ConstantValue::EquipID(productType), GetEquipmentStep(productType));
}

int UserCacheService::GetDynamiteUpgradeLevel(DynamiteUpgradeType upgradeType) const {
    return Data().dynamiteUpgrade.GetOr(upgradeType, 1);
}

float UserCacheService::GetDynamiteUpgradeValue(DynamiteUpgradeType upgradeType) const {
    const auto* level = design.TryGetDynamiteUpgradeLevelData(upgradeType, GetDynamiteUpgradeLevel(upgradeType));
    return level ? level->Value : 0;
}

// The first improvement of the first dummy and of the first display stand is a present.
bool UserCacheService::IsFreeFacilityUpgrade(PlaceType placeType) const {
    if (placeType != PlaceType::TrainingDummy_01 && placeType != PlaceType::DisplayStand_Sword_01) return false;
    const auto* levels = Data().facilityUpgrade.Find(placeType);
    // All upgrade types of the place are looked at together: a single one above 1 ends the present
    // for the others too.
    return !levels || std::ranges::none_of(*levels, [](const auto& entry) { return entry.second > 1; });
}

// `levelNow` comes from the getter and not from the map, because a missing entry stands for the
// starting level: a player upgrade without an entry goes from 1 to 2, a worker whose table begins
// at 3 goes to 4. At the largest int the level stays. The event doesn't say what was upgraded, so
// listeners must read again. As the template is defined here, only code in this place can use it.
template <class Key> void UserCacheService::Upgrade(OrderedMap<Key, int>& levels, Key key, int levelNow) {
    levels[key] = AddSaturated(levelNow, 1);
    SaveProgressionSoon();
    OnUpgradeChanged.Raise();
}

void UserCacheService::AddPlayerUpgradeLevel(PlayerUpgradeType upgradeType) {
    Upgrade(Data().playerUpgrade, upgradeType, GetPlayerUpgradeLevel(upgradeType));
}
void UserCacheService::AddWorkerUpgradeLevel(PlaceType placeType) {
    Upgrade(Data().workerUpgradeByPlace, placeType, GetWorkerUpgradeLevel(placeType));
}
void UserCacheService::AddFacilityUpgradeLevel(PlaceType placeType, FacilityUpgradeType upgradeType) {
    // Indexing makes an empty map for a place upgraded for the first time. Whichever argument is
    // worked out first, the level then reads as 0.
    Upgrade(Data().facilityUpgrade[placeType], upgradeType, GetFacilityUpgradeLevel(placeType, upgradeType));
}
void UserCacheService::AddWeaponUpgradeStep(int weaponID) {
    Upgrade(Data().weaponUpgrade, weaponID, GetWeaponUpgradeStep(weaponID));
}
void UserCacheService::AddDynamiteUpgradeLevel(DynamiteUpgradeType upgradeType) {
    Upgrade(Data().dynamiteUpgrade, upgradeType, GetDynamiteUpgradeLevel(upgradeType));
}

// Mine tools

bool UserCacheService::IsMineToolUnlocked(int toolID) const { return Data().unlockedMineToolIDs.Contains(toolID); }
int UserCacheService::GetEquippedMineToolID() const { return Data().equippedMineToolID; }

// A tool without an entry has level 1, whether it is unlocked or not; the same goes for its speed.
int UserCacheService::GetMineToolDiggingPowerLevel(int toolID) const {
    return Data().mineToolDiggingPowerUpgrade.GetOr(toolID, 1);
}
int UserCacheService::GetMineToolDiggingSpeedLevel(int toolID) const {
    return Data().mineToolDiggingSpeedUpgrade.GetOr(toolID, 1);
}

void UserCacheService::UnlockMineTool(int toolID) {
    // A tool that is already unlocked causes neither a save nor an event.
    if (!Data().unlockedMineToolIDs.Add(toolID)) return;
    SaveProgressionSoon();
    OnMineToolUpgradeChanged.Raise(toolID);
}

// Takes the ID as it comes, without asking whether the tool is unlocked, and raises no event.
void UserCacheService::SetEquippedMineTool(int toolID) {
    Data().equippedMineToolID = toolID;
    SaveProgressionSoon();
}

// Tools don't use Upgrade, because their event carries the tool's ID. Listeners of
// OnUpgradeChanged hear nothing of them.
void UserCacheService::AddMineToolDiggingPowerLevel(int toolID) {
    Data().mineToolDiggingPowerUpgrade[toolID] = AddSaturated(GetMineToolDiggingPowerLevel(toolID), 1);
    SaveProgressionSoon();
    OnMineToolUpgradeChanged.Raise(toolID);
}
void UserCacheService::AddMineToolDiggingSpeedLevel(int toolID) {
    Data().mineToolDiggingSpeedUpgrade[toolID] = AddSaturated(GetMineToolDiggingSpeedLevel(toolID), 1);
    SaveProgressionSoon();
    OnMineToolUpgradeChanged.Raise(toolID);
}

// How often something was upgraded: levels above the one that everybody begins with.

std::int64_t UserCacheService::GetPlayerUpgradeCount() const {
    // Levels begin at 1, so levels 3 and 1 make 2 upgrades. The max keeps a stored level below the
    // start from lowering the sum.
    std::int64_t count = 0;
    for (const auto& [type, level] : Data().playerUpgrade)
        if (type != PlayerUpgradeType::None) count += std::max(0, level - 1);
    return count;
}
std::int64_t UserCacheService::GetWorkerUpgradeCount() const {
    // The start differs from worker to worker: one whose table begins at 2 and who stands at 5
    // counts 3.
    std::int64_t count = 0;
    for (const auto& [place, level] : Data().workerUpgradeByPlace)
        if (place != PlaceType::None) count += std::max(0, level - GetWorkerUpgradeBaseLevel(place));
    return count;
}
std::int64_t UserCacheService::GetFacilityUpgradeCount() const {
    // Facilities begin at 0, so the level itself is the number of upgrades; weapon steps are
    // counted in the same way.
    std::int64_t count = 0;
    for (const auto& [place, levels] : Data().facilityUpgrade)
        for (const auto& [type, level] : levels) count += std::max(0, level);
    return count;
}
std::int64_t UserCacheService::GetWeaponUpgradeCount() const {
    std::int64_t count = 0;
    for (const auto& [weapon, step] : Data().weaponUpgrade) count += std::max(0, step);
    return count;
}

// All adds up the four kinds named above it; dynamite and mine tools are not among them. The sum
// is made in 64 bits and cut to int only at the end, so it can't overflow on the way. A scope
// without a case gives 0.
int UserCacheService::GetTotalUpgradeCount(GuideQuestUpgradeScope scope) const {
    const auto count = [&]() -> std::int64_t {
        switch (scope) {
            case GuideQuestUpgradeScope::Player: return GetPlayerUpgradeCount();
            case GuideQuestUpgradeScope::Worker: return GetWorkerUpgradeCount();
            case GuideQuestUpgradeScope::Facility: return GetFacilityUpgradeCount();
            case GuideQuestUpgradeScope::Weapon: return GetWeaponUpgradeCount();
            case GuideQuestUpgradeScope::All:
                return GetPlayerUpgradeCount() + GetWorkerUpgradeCount() + GetFacilityUpgradeCount() +
                       GetWeaponUpgradeCount();
        }
        return 0;
    };
    return ClampToInt(count());
}
