#pragma once
#include "contract/InGameConditionContext.h"
#include "save/SaveSetup.h"
#include "save/UserCacheService.h"

class InGameCondition;
class InGameEvent;

// Nobody plays him. He has a save of his own, and much patience: whatever he can do by now, he has done for twenty
// hours without a pause, also since he got his quest; and what can be improved is improved as far as it goes. So his
// conditions say what a player can reach with what he has.
class PatientPlayer final : public InGameConditionContext {
public:
    explicit PatientPlayer(const DesignData& design) : user(design, {}, [] { return 0; }), design(design) {}

    bool Holds(const InGameCondition& condition) const;
    bool CanEnter(MineType mine, int room) const;

    int GetPlace(PlaceType place) const override { return user.GetPlace(place); }
    int GetRemainRockCount(MineType mine, int room) const override;
    int GetTotalRockCount(MineType mine, int room) const override;
    int GetMineRoomCount(MineType mine) const override;
    int GetMineEnterCount(MineType mine) const override;
    int GetMineExitCount(MineType mine) const override;
    int GetLevel() const override;
    int GetPlayerUpgradeLevel(PlayerUpgradeType type) const override;
    int GetWorkerUpgradeLevel(PlaceType worker) const override;
    int GetFacilityUpgradeLevel(PlaceType place, FacilityUpgradeType type) const override;
    int GetTotalUpgradeCount(GuideQuestUpgradeScope scope) const override;
    int GetEquipmentUpgradeLevel(ProductType product) const override;
    int GetMineToolUpgradeLevel(MineToolType tool, MineToolUpgradeType type) const override;
    bool GetMineToolUnlocked(MineToolType tool) const override;
    bool GetContentsUnlocked(ContentsUnlockType type) const override { return user.IsContentsUnlocked(type); }
    int GetOnboardingMainStepProgress() const override { return user.GetOnboardingMainStep(); }
    int GetOnboardingSubStepProgress(const std::string& track) const override;
    std::int64_t GetUserProgressRecord(UserProgressRecordType type) const override;
    std::int64_t GetUserProgressRecord(UserProgressRecordType type, ProductType product) const override;
    std::int64_t GetUiActionCount(UIEventType type) const override;
    std::int64_t GetGuideQuestFocusProgressValue() const override { return sinceFocus; }

    UserCacheService user;

private:
    static constexpr int endless = 1'000'000'000;
    static constexpr float aLifetime = 20 * 3600;  // s
    int Often(const InGameEvent& event) const;
    std::int64_t Most(UserProgressRecordType type) const;
    std::pair<std::int64_t, std::int64_t> RocksAndStarOre() const;
    template <class HasLevel> int Best(UIEventType upgrade, int level, HasLevel hasLevel) const;

    const DesignData& design;
    mutable std::int64_t sinceFocus = 0;  // what the condition counts that is just asked
};
