/*
 * Answers what conditions ask about the player, mostly by passing the question on to the save.
 * Questions about the layout of a mine or the identity of a tool go to the design data first. What
 * the design data doesn't know counts as 0 or as locked, so a condition gets an answer in that
 * case, too. Nothing is stored here, so each call looks the value up anew.
 */
#include "guide/PlayerConditionContext.h"

#include "data/DesignData.h"
#include "data/names/MineToolUpgradeType.h"
#include "data/tables/MineToolData.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "save/UserCacheService.h"

int PlayerConditionContext::GetPlace(PlaceType placeType) const { return user.GetPlace(placeType); }

int PlayerConditionContext::GetRemainRockCount(MineType mineType, int room) const {
    // Conditions number the rooms from 1, the save from 0: room 1 is asked for as 0.
    return user.GetValidRocksCount(mineType, room - 1);
}

int PlayerConditionContext::GetTotalRockCount(MineType mineType, int room) const {
    const MineLayoutDesignData* mine = design.GetMineLayoutDesignData(mineType);
    // Shifted by one like the remaining rocks, so that both counts speak of the same room. A mine
    // without a layout has no rocks.
    return mine ? mine->GetRoomRockCount(room - 1) : 0;
}

int PlayerConditionContext::GetMineRoomCount(MineType mineType) const {
    const MineLayoutDesignData* mine = design.GetMineLayoutDesignData(mineType);
    return mine ? static_cast<int>(mine->Rooms.size()) : 0;
}

int PlayerConditionContext::GetMineEnterCount(MineType mineType) const { return user.GetMineEnterCount(mineType); }

int PlayerConditionContext::GetMineExitCount(MineType mineType) const { return user.GetMineExitCount(mineType); }

int PlayerConditionContext::GetLevel() const { return user.GetLevel(); }

int PlayerConditionContext::GetPlayerUpgradeLevel(PlayerUpgradeType type) const {
    return user.GetPlayerUpgradeLevel(type);
}

int PlayerConditionContext::GetWorkerUpgradeLevel(PlaceType place) const { return user.GetWorkerUpgradeLevel(place); }

int PlayerConditionContext::GetFacilityUpgradeLevel(PlaceType place, FacilityUpgradeType type) const {
    return user.GetFacilityUpgradeLevel(place, type);
}

int PlayerConditionContext::GetTotalUpgradeCount(GuideQuestUpgradeScope scope) const {
    return user.GetTotalUpgradeCount(scope);
}

int PlayerConditionContext::GetEquipmentUpgradeLevel(ProductType product) const {
    return user.GetEquipmentStep(product);
}

int PlayerConditionContext::GetMineToolUpgradeLevel(MineToolType tool, MineToolUpgradeType type) const {
    // The save knows tools by the ID of their row, so the type has to be translated first.
    const MineToolData* row = design.GetMineToolData(tool);
    if (row && type == MineToolUpgradeType::DiggingPower) return user.GetMineToolDiggingPowerLevel(row->ID);
    if (row && type == MineToolUpgradeType::DiggingSpeed) return user.GetMineToolDiggingSpeedLevel(row->ID);
    // Reached for a tool without a row and for any other kind of upgrade.
    return 0;
}

bool PlayerConditionContext::GetMineToolUnlocked(MineToolType tool) const {
    const MineToolData* row = design.GetMineToolData(tool);
    // The row is checked first, as its ID is needed for the question; a tool without one counts as
    // locked.
    return row && user.IsMineToolUnlocked(row->ID);
}

// This is the number of the main step, not how many of its events have been counted.
int PlayerConditionContext::GetOnboardingMainStepProgress() const { return user.GetOnboardingMainStep(); }

int PlayerConditionContext::GetOnboardingSubStepProgress(const std::string& subStepKey) const {
    return user.GetOnboardingSubStepProgress(subStepKey);
}

std::int64_t PlayerConditionContext::GetUserProgressRecord(UserProgressRecordType type) const {
    return user.GetUserProgressRecord(type);
}

std::int64_t PlayerConditionContext::GetUserProgressRecord(UserProgressRecordType type, ProductType product) const {
    return user.GetUserProgressRecord(type, product);
}

std::int64_t PlayerConditionContext::GetUiActionCount(UIEventType type) const {
    return user.GetUserUiActionCount(type);
}

std::int64_t PlayerConditionContext::GetGuideQuestFocusProgressValue() const {
    return user.GetGuideQuestFocusProgressValue();
}
