/*
 * Brings a loaded save into line with the design tables, in place. First each stored level moves
 * to one that its table has; then the rocks of each room are compared with the room's design, by
 * index. Where the design has nothing to compare with, be it a level's table or a room's rocks,
 * the save is left as it is.
 */
#include "save/FitToContent.h"

#include <algorithm>

#include "data/DesignData.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/OreType.h"
#include "data/tables/PlayerUpgradeData.h"
#include "data/tables/RockData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "data/tables/WorkerUpgradeLevelData.h"
#include "save/IUserDataDefaultsProvider.h"

// What has no levels at all belongs to another version, and is left for it.
template <class Exists> static void Fit(int& level, int lowest, Exists exists) {
    // With levels 1 to 5 in the table, 3 is kept, 8 becomes 5 and 0 becomes 1.
    if (exists(level) || !exists(lowest)) return;
    // Climbs step by step, so it stops before the first gap: with 1, 2 and 4 in the table, a level
    // of 6 becomes 2, though a stored 4 was kept above.
    int highest = lowest;
    while (exists(highest + 1)) ++highest;
    level = std::clamp(level, lowest, highest);
}

static void FitLevels(UserDataRuntime& data, const DesignData& design) {
    for (auto& [type, level] : data.playerUpgrade)
        if (const auto* upgrade = design.GetPlayerUpgradeData(type))
            Fit(level, 1, [&](int n) { return design.TryGetPlayerUpgradeLevelData(upgrade->ID, n) != nullptr; });
    for (auto& [place, level] : data.workerUpgradeByPlace) {
        const auto* upgrade = design.GetWorkerUpgradeData(place);
        // Workers begin at the level that their table names first, not at a fixed 0 or 1 like the
        // others. Without such a row there is nothing to measure by, and the level stays.
        const auto* first = upgrade ? design.TryGetWorkerUpgradeBaseLevelData(upgrade->ID) : nullptr;
        if (first)
            Fit(level, first->Level,
                [&](int n) { return design.TryGetWorkerUpgradeLevelData(upgrade->ID, n) != nullptr; });
    }
    for (auto& [place, levels] : data.facilityUpgrade)
        for (auto& [type, level] : levels)
            Fit(level, 0, [&](int n) { return design.TryGetFacilityUpgradeLevelData(type, n) != nullptr; });
    for (auto& [weapon, step] : data.weaponUpgrade)
        Fit(step, 0, [&](int n) { return design.TryGetWeaponUpgradeData(weapon, n) != nullptr; });
    for (auto& [type, level] : data.dynamiteUpgrade)
        Fit(level, 1, [&](int n) { return design.TryGetDynamiteUpgradeLevelData(type, n) != nullptr; });
    for (auto& [tool, level] : data.mineToolDiggingPowerUpgrade)
        Fit(level, 1, [&](int n) { return design.TryGetMineToolDiggingPowerData(tool, n) != nullptr; });
    for (auto& [tool, level] : data.mineToolDiggingSpeedUpgrade)
        Fit(level, 1, [&](int n) { return design.TryGetMineToolDiggingSpeedData(tool, n) != nullptr; });
}

void FitToContent(UserDataRuntime& data, const DesignData& design, const IUserDataDefaultsProvider& defaults) {
    FitLevels(data, design);
    // A rock needs its own row, the status that this row points to, and only ores that still exist
    // among its drops. One without drops passes the last test.
    const auto isKnown = [&](const UserPersistedRockEntry& rock) {
        const RockData* kind = design.GetRockData(rock.rockID);
        return kind && design.GetStatusData(kind->StatusID) &&
               std::ranges::all_of(rock.drops, [](const auto& drop) { return IsDefined(drop.oreType); });
    };
    for (auto& [room, rocks] : data.rocksByRoom) {
        const auto designed = defaults.CreateRoomRocks(room.mineType, room.roomIndex);
        // Without a design, each saved rock would look like one too many and be removed.
        if (designed.IsEmpty()) continue;
        // One for which the room has no place any more could never be broken, and the way on never opens.
        rocks.RemoveIf([&](const auto& entry) { return !designed.Contains(entry.first); });
        for (auto& [index, rock] : rocks) {
            if (isKnown(rock)) continue;
            // Has to be read before the design overwrites the rock: one that was broken must stay
            // broken, and not stand in the way again at full health.
            const bool isDead = rock.IsDead();
            // Find can't miss here, as the indexes that the design lacks were removed above.
            rock = *designed.Find(index);
            if (isDead) rock.currentHp = 0;
        }
    }
}
