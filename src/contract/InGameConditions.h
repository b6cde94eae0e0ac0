/*
 * The conditions that content can name, each a small object that holds its parameters and reads
 * the rest from the context it is given. Most build on CountCondition, which turns a count and a
 * target into both a yes or no and a progress. ScopedCountCondition adds the choice between a
 * lifetime total and the count since the quest came into focus. The ones about remaining rocks and
 * onboarding steps compare directly, since they want an upper limit or show no progress.
 * Evaluating changes nothing in a condition, so one object can be asked again and again.
 */
#pragma once
#include "contract/InGameCondition.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/GuideQuestMineAccessType.h"
#include "data/names/GuideQuestPlaceGroup.h"
#include "data/names/GuideQuestRecordScope.h"
#include "data/names/GuideQuestUpgradeScope.h"
#include "data/names/MineToolType.h"
#include "data/names/MineToolUpgradeType.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"
#include "data/names/PlayerUpgradeType.h"
#include "data/names/ProductType.h"
#include "data/names/UIEventType.h"
#include "data/names/UserProgressRecordType.h"

// Something is counted and has to reach a target.
class CountCondition : public InGameCondition, public IProgressCondition {
public:
    // IsPossible goes first, so an impossible condition fails even with a target of 0, and its
    // count is not looked up.
    bool IsSatisfied(const InGameConditionContext& context) const override {
        return IsPossible() && GetCurrent(context) >= target;
    }
    std::int64_t GetTarget(const InGameConditionContext&) const override { return target; }

    // With this 0 a possible condition is met at once by a count of 0. The constructor or the
    // content has to put a real target here.
    std::int64_t target = 0;

protected:
    // Content can name something that does not exist. Then no count is enough.
    virtual bool IsPossible() const { return true; }
};

// What is counted can be counted since ever, or since the quest is in focus.
class ScopedCountCondition : public CountCondition {
public:
    // Final, so that derived conditions supply GetTotal and cannot go round the scope. In focus
    // the context gets neither the record type nor the product: it must itself keep the one number
    // that fits the current step. GetTotal is then not called at all.
    std::int64_t GetCurrent(const InGameConditionContext& context) const final {
        return scope == GuideQuestRecordScope::Focus ? context.GetGuideQuestFocusProgressValue() : GetTotal(context);
    }

    virtual std::int64_t GetTotal(const InGameConditionContext& context) const = 0;  // since ever

    // Lifetime totals by default, so what the player did before the quest counts as well.
    GuideQuestRecordScope scope = GuideQuestRecordScope::Cumulative;
};

// Always met. Its progress is 1 of 1 and not 0 of 0, so it shows as full and a caller can divide
// by the target.
struct NoCondition final : InGameCondition, IProgressCondition {
    bool IsSatisfied(const InGameConditionContext&) const override { return true; }
    std::int64_t GetCurrent(const InGameConditionContext&) const override { return 1; }
    std::int64_t GetTarget(const InGameConditionContext&) const override { return 1; }
};

struct PlaceStateCondition final : CountCondition {
    // Made without arguments it has no place and is therefore met. The parameter has the same name
    // as the member; in the initializer the outer one is the member.
    explicit PlaceStateCondition(PlaceType placeType = PlaceType::None, int state = 0) : placeType(placeType) {
        // The target is a member of the base, so it cannot stand in the initializer list.
        target = state;
    }
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;

    PlaceType placeType;  // None: always true
};

// Met from this level up, not only at it.
struct PlayerLevelCondition final : CountCondition {
    explicit PlayerLevelCondition(int level = 0) { target = level; }
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override { return context.GetLevel(); }
};

struct GuideQuestRecordCondition final : ScopedCountCondition {
    void Authored(Fields& field) override;
    // Uses the overload without a product, so the record is read as a whole. Records of a single
    // product go through GuideQuestEquipmentActionCountCondition.
    std::int64_t GetTotal(const InGameConditionContext& context) const override {
        return context.GetUserProgressRecord(recordType);
    }

    UserProgressRecordType recordType = UserProgressRecordType::None;
};

// So many places of a group are built.
struct PlaceStateCountCondition final : CountCondition {
    // Handed to the resolver as the state to look for. The events also take a place as present
    // from state 1 on.
    static constexpr int RequiredPlaceState = 1;
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;
    // Without a group there is nothing to count, so even a target of 0 would not be met.
    bool IsPossible() const override { return group != GuideQuestPlaceGroup::None; }

    GuideQuestPlaceGroup group = GuideQuestPlaceGroup::None;
};

struct TotalUpgradeCountCondition final : CountCondition {
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override {
        return context.GetTotalUpgradeCount(scope);
    }

    // Says whose upgrades are added up. It is another enum than the scope of ScopedCountCondition,
    // which says since when, and this condition has no focus count.
    GuideQuestUpgradeScope scope = GuideQuestUpgradeScope::Player;
};

// The miner starts at level 1, so the first upgrade makes 1 out of level 2.
struct PlayerUpgradeLevelCondition final : CountCondition {
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;

    PlayerUpgradeType type = PlayerUpgradeType::None;
};

// The worker is identified by a place, not by a type of his own.
struct WorkerUpgradeLevelCondition final : CountCondition {
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;

    PlaceType place = PlaceType::None;
};

// The level belongs to the pair: the same type of upgrade is asked for separately at each place.
struct FacilityUpgradeLevelCondition final : CountCondition {
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;

    PlaceType place = PlaceType::None;
    FacilityUpgradeType type = FacilityUpgradeType::None;
};

// Counts exits as well as entries, depending on accessType, in spite of its name.
struct MineEnterCountCondition final : ScopedCountCondition {
    void Authored(Fields& field) override;
    std::int64_t GetTotal(const InGameConditionContext& context) const override;
    // Needed because GetTotal would answer with entries for an undefined access type.
    bool IsPossible() const override { return mineType != MineType::None && IsDefined(accessType); }

    MineType mineType = MineType::Bronze;
    GuideQuestMineAccessType accessType = GuideQuestMineAccessType::Enter;
};

// Something was done so often with one kind of weapon.
class GuideQuestEquipmentActionCountCondition : public ScopedCountCondition {
public:
    // The derived class passes the record it stands for. It cannot change afterwards, as the
    // member is private and Authored does not offer it.
    explicit GuideQuestEquipmentActionCountCondition(UserProgressRecordType recordType) : recordType(recordType) {}
    void Authored(Fields& field) override;
    UserProgressRecordType RecordType() const { return recordType; }
    // Only this product's share of the record is read: swords do not help a condition for another
    // product.
    std::int64_t GetTotal(const InGameConditionContext& context) const override {
        return context.GetUserProgressRecord(recordType, productType);
    }

    ProductType productType = ProductType::Sword;

protected:
    // None is refused as well as undefined values, since a condition of this kind is always about
    // one product.
    bool IsPossible() const override { return productType != ProductType::None && IsDefined(productType); }

private:
    UserProgressRecordType recordType;
};

// The three below differ only in the record they pass on; fields, scope and checks are the base's.
// This one's record comes from a CraftStand event of type MaterialTaken, as
// InGameEventRecordMapper has it.
struct CraftMaterialOrePutCountCondition final : GuideQuestEquipmentActionCountCondition {
    CraftMaterialOrePutCountCondition()
        : GuideQuestEquipmentActionCountCondition(UserProgressRecordType::CraftMaterialOrePutCount) {}
};

// Its record comes from a CraftStand event of type OutputTaken. Finishing the product, MakingEnd,
// counts for a different record.
struct CraftOutputPickupCountCondition final : GuideQuestEquipmentActionCountCondition {
    CraftOutputPickupCountCondition()
        : GuideQuestEquipmentActionCountCondition(UserProgressRecordType::CraftOutputPickupCount) {}
};

// Its record comes from a DisplayStandEvent of type OutputTaken, not from the craft stand.
struct DisplayStandProductDisplayCountCondition final : GuideQuestEquipmentActionCountCondition {
    DisplayStandProductDisplayCountCondition()
        : GuideQuestEquipmentActionCountCondition(UserProgressRecordType::CraftOutputDisplayCount) {}
};

struct GuideQuestUiActionCountCondition final : ScopedCountCondition {
    void Authored(Fields& field) override;
    std::int64_t GetTotal(const InGameConditionContext& context) const override {
        return context.GetUiActionCount(uiEventType);
    }
    // Only undefined values are refused. There is no check for None, and the member starts with a
    // real event type.
    bool IsPossible() const override { return IsDefined(uiEventType); }

    UIEventType uiEventType = UIEventType::ConfirmPopup;
};

// Compares the level itself, so a target of 3 means level 3 and not three upgrades on top of a
// first level.
struct EquipmentUpgradeLevelCondition final : CountCondition {
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;

    ProductType type = ProductType::Sword;
};

// Both types start as None, so it cannot be met until both have been chosen.
struct MineToolUpgradeLevelCondition final : CountCondition {
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;
    bool IsPossible() const override { return HasValidTypes(); }
    bool HasValidTypes() const;

    MineToolType toolType = MineToolType::None;
    MineToolUpgradeType upgradeType = MineToolUpgradeType::None;
};

// A yes or no dressed as a count, so that it has a progress: 0 of 1 while locked, 1 of 1 after.
struct MineToolUnlockCondition final : CountCondition {
    // The target is not a field in content. Left at the base's 0, a locked tool would satisfy the
    // condition.
    MineToolUnlockCondition() { target = 1; }
    void Authored(Fields& field) override;
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;

    MineToolType toolType = MineToolType::None;
};

// Met from this step on and also after it. It is no IProgressCondition, so there is no progress to
// ask it for. With step 0 a progress of 0 is enough.
struct OnboardingMainStepCondition final : InGameCondition {
    explicit OnboardingMainStepCondition(int step = 0) : step(step) {}
    void Authored(Fields& field) override;
    bool IsSatisfied(const InGameConditionContext& context) const override {
        return context.GetOnboardingMainStepProgress() >= step;
    }

    int step;
};

struct OnboardingSubStepCondition final : InGameCondition {
    // The key is taken by value and moved into the member, so a temporary string is not copied.
    // The parameter is used up after that.
    explicit OnboardingSubStepCondition(std::string subStepKey = {}, int step = 0)
        : subStepKey(std::move(subStepKey)), step(step) {}
    void Authored(Fields& field) override;
    bool IsSatisfied(const InGameConditionContext& context) const override;

    std::string subStepKey;
    int step;
};

// At most so many rocks are left in a room.
struct MineRoomRemainRockCondition final : InGameCondition {
    // The default room 0 is no real room, since rooms count from 1. Content or the caller has to
    // name one.
    explicit MineRoomRemainRockCondition(MineType mineType = MineType::Bronze, int roomNum = 0, int remainCount = 0)
        : mineType(mineType), roomNum(roomNum), remainCount(remainCount) {}
    void Authored(Fields& field) override;
    bool IsSatisfied(const InGameConditionContext& context) const override {
        return context.GetRemainRockCount(mineType, roomNum) <= remainCount;
    }
    int RoomNumber() const { return roomNum; }

    MineType mineType;
    int roomNum;  // from 1
    int remainCount;
};

// The same, with a progress that counts broken rocks.
struct MineRoomRemainingRockAtMostCondition final : InGameCondition, IProgressCondition {
    void Authored(Fields& field) override;
    // Decides by the rocks left, not by the two progress numbers. They agree as long as the total
    // is known: with 20 rocks and a limit of 5, both turn at 15 broken.
    bool IsSatisfied(const InGameConditionContext& context) const override {
        return context.GetRemainRockCount(mineType, roomNum) <= maxRemainCount;
    }
    std::int64_t GetCurrent(const InGameConditionContext& context) const override;
    std::int64_t GetTarget(const InGameConditionContext& context) const override;
    int RoomNumber() const { return roomNum; }

    MineType mineType = MineType::Bronze;
    int roomNum = 0;  // from 1
    // With 0 the room has to be cleared completely.
    int maxRemainCount = 0;
};

// Measures what is left against the room's total, so one percentage suits rooms of different size.
struct MineRoomRemainRockRatioCondition final : InGameCondition {
    explicit MineRoomRemainRockRatioCondition(MineType mineType = MineType::Bronze, int roomNum = 0,
                                              int remainPercent = 0)
        : mineType(mineType), roomNum(roomNum), remainPercent(remainPercent) {}
    void Authored(Fields& field) override;
    bool IsSatisfied(const InGameConditionContext& context) const override;
    int RoomNumber() const { return roomNum; }

    MineType mineType;
    int roomNum;  // from 1
    // The most that may be left, from 0 to 100 in content. 100 is met from the start, 0 only when
    // no rock is left.
    int remainPercent;
};

// Holds no room number, because the last room is looked up at each evaluation. If the context
// reports more rooms later, the test moves on to the new last one.
struct MineLastRoomRemainRockCondition final : InGameCondition {
    explicit MineLastRoomRemainRockCondition(MineType mineType = MineType::Bronze, int remainCount = 0)
        : mineType(mineType), remainCount(remainCount) {}
    void Authored(Fields& field) override;
    bool IsSatisfied(const InGameConditionContext& context) const override;

    MineType mineType;
    int remainCount;
};
