/*
 * Declares the view of the player that conditions are checked against, put together from his save
 * and the design data. It holds const references to both and no state of its own, so a change in
 * the save shows at the next question.
 */
#pragma once
#include "contract/InGameConditionContext.h"

class DesignData;
class UserCacheService;

// The player as he is saved.
class PlayerConditionContext final : public InGameConditionContext {
public:
    // Both objects have to outlive this one, since it keeps references and no copies.
    PlayerConditionContext(const UserCacheService& user, const DesignData& design) : user(user), design(design) {}

    int GetPlace(PlaceType placeType) const override;
    // `room` counts from 1 here and in GetTotalRockCount; the implementation takes 1 off for the
    // lookup.
    int GetRemainRockCount(MineType mineType, int room) const override;
    int GetTotalRockCount(MineType mineType, int room) const override;
    int GetMineRoomCount(MineType mineType) const override;
    int GetMineEnterCount(MineType mineType) const override;
    int GetMineExitCount(MineType mineType) const override;
    int GetLevel() const override;
    int GetPlayerUpgradeLevel(PlayerUpgradeType type) const override;
    int GetWorkerUpgradeLevel(PlaceType place) const override;
    int GetFacilityUpgradeLevel(PlaceType place, FacilityUpgradeType type) const override;
    int GetTotalUpgradeCount(GuideQuestUpgradeScope scope) const override;
    int GetEquipmentUpgradeLevel(ProductType product) const override;
    // 0 can mean an unknown tool or kind of upgrade as well as one without any levels.
    int GetMineToolUpgradeLevel(MineToolType tool, MineToolUpgradeType type) const override;
    bool GetMineToolUnlocked(MineToolType tool) const override;
    int GetOnboardingMainStepProgress() const override;
    int GetOnboardingSubStepProgress(const std::string& subStepKey) const override;
    std::int64_t GetUserProgressRecord(UserProgressRecordType type) const override;
    std::int64_t GetUserProgressRecord(UserProgressRecordType type, ProductType product) const override;
    std::int64_t GetUiActionCount(UIEventType type) const override;
    std::int64_t GetGuideQuestFocusProgressValue() const override;

private:
    const UserCacheService& user;
    const DesignData& design;
};
