/*
 * Works out what commands change in a save and walks the chains that they form. Most commands only
 * name a place; PlaceCommand::ApplyTo then raises the state of that place. Unlocks and upgrades
 * check the design tables and the save first, and change something only if there is a next step.
 * The answer tells the caller whether anything was new, so applying an unlock a second time does
 * no harm.
 */
#include "contract/CameraCommands.h"
#include "contract/GuidanceCommands.h"
#include "contract/MineCommands.h"
#include "contract/TownCommands.h"
#include "data/DesignData.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/MineOf.h"
#include "data/names/MinePlaces.h"
#include "data/tables/FacilityUpgradeData.h"
#include "data/tables/MineToolData.h"
#include "data/tables/WorkerUpgradeData.h"
#include "save/UserCacheService.h"

// What commands leave in a save.

void ForEachCommand(const NextCommand& command, const std::function<void(const InGameCommand&)>& visit) {
    // An empty follow-up ends its branch.
    if (!command) return;
    visit(*command);
    // Depth first: if A leads to B and C, and B to D, the visits are A, B, D, C. A command reached
    // by two ways is visited twice, and a chain must come to an end, since nothing here remembers
    // what was visited.
    ForEachCommand(command->Next(), visit);
}

void ForEachCommand(const std::vector<NextCommand>& commands, const std::function<void(const InGameCommand&)>& visit) {
    for (const NextCommand& command : commands) ForEachCommand(command, visit);
}

std::vector<NextCommand> CameraMultiFocusCommand::Next() const {
    std::vector<NextCommand> next;
    // Each stop's follow-up in the order of the tour, then the one for the whole tour. Empty ones
    // are kept; ForEachCommand skips them.
    for (const CameraFocusTargetValue& target : targets) next.push_back(target.onPingCompleteCommand);
    next.push_back(onCompleteCommand);
    return next;
}

bool ContentsUnlockCommand::ApplyTo(UserCacheService& user, const DesignData&) const {
    if (type == ContentsUnlockType::None || user.IsContentsUnlocked(type)) return false;
    user.SetContentsUnlocked(type, true);
    return true;
}

// ---- Places

bool PlaceCommand::ApplyTo(UserCacheService& user, const DesignData&) const {
    // States only rise: with 2 in the save, a command for 1 changes nothing. None comes from the
    // Place() methods below when a mine has no such place, and is dropped here.
    if (Place() == PlaceType::None || user.GetPlace(Place()) >= State()) return false;
    user.SetPlace(Place(), State());
    return true;
}

bool UpgradeTrainingCenterCommand::ApplyTo(UserCacheService& user, const DesignData&) const {
    // Unlike PlaceCommand, this replaces any other state, even a higher one: order 1 over a saved
    // 2 writes 1.
    if (user.GetPlace(Place()) == order) return false;
    user.SetPlace(Place(), order);
    return true;
}

PlaceType UnlockMineCommand::Place() const { return MinePlaces::GetEntrancePlaceType(MineOf(oreType)); }

PlaceType UnlockMineRoomCommand::Place() const {
    return MinePlaces::TryGetRoomPlaceType(MineOf(oreType), room).value_or(PlaceType::None);
}

PlaceType UnlockMineExitCommand::Place() const {
    return MinePlaces::TryGetTeleportPlaceType(MineOf(oreType), room).value_or(PlaceType::None);
}

bool UnlockMineExitCommand::ApplyTo(UserCacheService& user, const DesignData& design) const {
    const bool isNew = PlaceCommand::ApplyTo(user, design);
    // Done whether or not the exit is new, so a save that has the exit but no dynamite box still
    // gets one.
    BuildDynamiteBoxCommand(oreType, room).ApplyTo(user, design);
    return isNew;
}

PlaceType ActivateImmortalRockCommand::Place() const { return MinePlaces::GetImmortalRockPlaceType(MineOf(oreType)); }

PlaceType BuildOreContainerCommand::Place() const {
    return MinePlaces::TryGetOreContainerPlaceType(MineOf(oreType), room).value_or(PlaceType::None);
}

// Asks the build command, so that building and upgrading write to the same place in the save.
PlaceType UpgradeOreContainerCommand::Place() const { return BuildOreContainerCommand(oreType, room).Place(); }

PlaceType BuildDynamiteBoxCommand::Place() const {
    return MinePlaces::TryGetDynamiteBoxPlaceType(MineOf(oreType), room).value_or(PlaceType::None);
}

// ---- Tools and upgrades

PlaceType MineToolCommand::Place() const {
    switch (mineToolType) {
        case MineToolType::Pickaxe: return PlaceType::MineToolMockup_Pickaxe;
        case MineToolType::Hammer: return PlaceType::MineToolMockup_Hammer;
        case MineToolType::Drill: return PlaceType::MinetoolMockup_Drill;
        // A tool without a mock-up has no place, and PlaceCommand::ApplyTo then leaves the save
        // alone.
        default: return PlaceType::None;
    }
}

bool UnlockMineToolCommand::ApplyTo(UserCacheService& user, const DesignData& design) const {
    const MineToolData* tool = design.GetMineToolData(mineToolType);
    if (!tool || user.IsMineToolUnlocked(tool->ID)) return false;
    user.UnlockMineTool(tool->ID);
    // Only a stored -1 is replaced, so a later tool does not push out the one in use.
    if (user.GetEquippedMineToolID() == -1) user.SetEquippedMineTool(tool->ID);
    // Also raises the place of the tool's mock-up. Its answer is not needed, as the unlock itself
    // is already a change.
    MineToolCommand::ApplyTo(user, design);
    return true;
}

bool UpgradeWorkerCommand::ApplyTo(UserCacheService& user, const DesignData& design) const {
    const WorkerUpgradeData* upgrade = design.GetWorkerUpgradeData(placeType);
    // The table sets the highest level: at level 3 a row for level 4 must exist, otherwise nothing
    // is added.
    if (!upgrade || !design.TryGetWorkerUpgradeLevelData(upgrade->ID, user.GetWorkerUpgradeLevel(placeType) + 1))
        return false;
    user.AddWorkerUpgradeLevel(placeType);
    return true;
}

// What each kind of facility is mainly good for has the number of that kind.
FacilityUpgradeType UpgradeFacilityCommand::UpgradeType() const {
    return static_cast<FacilityUpgradeType>(GetFacilityType(placeType));
}

bool UpgradeFacilityCommand::ApplyTo(UserCacheService& user, const DesignData& design) const {
    return Improve(placeType, UpgradeType(), user, design);
}

// Takes the type separately, so that it also serves upgrades other than the main one of a
// facility.
bool UpgradeFacilityCommand::Improve(PlaceType facility, FacilityUpgradeType type, UserCacheService& user,
                                     const DesignData& design) {
    const FacilityUpgradeData* upgrade = design.GetFacilityUpgradeData(static_cast<int>(type));
    // The row must be meant for this kind of facility and have a next level. The checks run in
    // this order because the first guards the pointer that the second reads.
    if (!upgrade || upgrade->FacilityType != GetFacilityType(facility) ||
        !design.TryGetFacilityUpgradeLevelData(type, user.GetFacilityUpgradeLevel(facility, type) + 1))
        return false;
    user.AddFacilityUpgradeLevel(facility, type);
    return true;
}
