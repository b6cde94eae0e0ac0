/*
 * Questions that conditions and events put to the state of the game, without changing it. GetPlace
 * and GetRemainRockCount are pure virtual, so an implementer has to answer them; the others fall
 * back to 0 or false. With that fallback a test for at least 1 stays unmet, whereas a fallback of
 * 0 for the remaining rocks would meet a test for at most so many.
 */
#pragma once
#include <cstdint>
#include <string>

// Declared without their values, which a scoped enum allows. The underlying type is int here, so
// the full definitions must keep to int.
enum class ContentsUnlockType;
enum class FacilityUpgradeType;
enum class GuideQuestUpgradeScope;
enum class MineToolType;
enum class MineToolUpgradeType;
enum class MineType;
enum class PlaceType;
enum class PlayerUpgradeType;
enum class ProductType;
enum class UIEventType;
enum class UserProgressRecordType;

// What conditions may ask about the player and his world. Whoever evaluates them answers what he can; the rest is 0.
class InGameConditionContext {
public:
    virtual int GetPlace(PlaceType placeType) const = 0;
    virtual int GetRemainRockCount(MineType mineType, int room) const = 0;  // rooms count from 1
    // A total of 0 makes the ratio condition take the room as cleared.
    virtual int GetTotalRockCount(MineType, int /*room*/) const { return 0; }
    virtual int GetMineRoomCount(MineType) const { return 0; }
    virtual int GetMineEnterCount(MineType) const { return 0; }
    virtual int GetMineExitCount(MineType) const { return 0; }

    virtual int GetLevel() const { return 0; }
    virtual int GetPlayerUpgradeLevel(PlayerUpgradeType) const { return 0; }
    virtual int GetWorkerUpgradeLevel(PlaceType) const { return 0; }
    virtual int GetFacilityUpgradeLevel(PlaceType, FacilityUpgradeType) const { return 0; }
    virtual int GetTotalUpgradeCount(GuideQuestUpgradeScope) const { return 0; }
    virtual int GetEquipmentUpgradeLevel(ProductType) const { return 0; }
    virtual int GetMineToolUpgradeLevel(MineToolType, MineToolUpgradeType) const { return 0; }
    virtual bool GetMineToolUnlocked(MineToolType) const { return false; }
    virtual bool GetContentsUnlocked(ContentsUnlockType) const { return false; }

    virtual int GetOnboardingMainStepProgress() const { return 0; }
    virtual int GetOnboardingSubStepProgress(const std::string& /*subStepKey*/) const { return 0; }

    virtual std::int64_t GetUserProgressRecord(UserProgressRecordType) const { return 0; }
    // A class that overrides only one of these two overloads hides the other for calls through its
    // own type.
    virtual std::int64_t GetUserProgressRecord(UserProgressRecordType, ProductType) const { return 0; }
    virtual std::int64_t GetUiActionCount(UIEventType) const { return 0; }

    // Counted since the current step of the guide quest came into focus.
    virtual std::int64_t GetGuideQuestFocusProgressValue() const { return 0; }

protected:
    // Protected and not virtual, so nobody can delete a context through this base.
    ~InGameConditionContext() = default;
};
