/*
 * Loads the conditions from content and works out the counts that are too long for the header.
 * Each Authored binds the names used in content to the members, with limits where a number needs
 * them. At evaluation CountCondition asks IsPossible, then GetCurrent, and compares with the
 * target; the conditions that are not counts answer IsSatisfied themselves. A GetCurrent may also
 * be called alone, to show progress, so it must cope with a condition that is not possible.
 */
#include "contract/InGameConditions.h"

#include <algorithm>

#include "contract/GameNouns.h"
#include "contract/GuideQuestPlaceGroupResolver.h"
#include "data/names/PlaceType.h"

// Lists the concrete conditions of the header. GuideQuestEquipmentActionCountCondition is left
// out, as it is only the base of three that are listed and cannot be made without a record type. A
// new condition belongs in this list too.
static const AllRegistered<
    NoCondition, PlaceStateCondition, PlayerLevelCondition, GuideQuestRecordCondition, PlaceStateCountCondition,
    TotalUpgradeCountCondition, PlayerUpgradeLevelCondition, WorkerUpgradeLevelCondition, FacilityUpgradeLevelCondition,
    MineEnterCountCondition, CraftMaterialOrePutCountCondition, CraftOutputPickupCountCondition,
    DisplayStandProductDisplayCountCondition, GuideQuestUiActionCountCondition, EquipmentUpgradeLevelCondition,
    MineToolUpgradeLevelCondition, MineToolUnlockCondition, OnboardingMainStepCondition, OnboardingSubStepCondition,
    MineRoomRemainRockCondition, MineRoomRemainingRockAtMostCondition, MineRoomRemainRockRatioCondition,
    MineLastRoomRemainRockCondition>
    conditions;

// Targets and steps in content begin at 1. A target of 0 would be met by a count of 0, before the
// player has done anything.
static const Limits aTarget = From(1);

void PlaceStateCondition::Authored(Fields& field) {
    field("_placeType", placeType, APlace);
    // Comes after the field because it is handed the value, which the line above may have filled
    // in.
    NeedChoice(field, placeType);
    field("_state", target, Required, aTarget);
}

// Without a place the target itself is returned, so the base finds it reached and the progress is
// full, such as 2 of 2. With a place its state is compared as a minimum: state 3 satisfies a
// target of 2.
std::int64_t PlaceStateCondition::GetCurrent(const InGameConditionContext& context) const {
    return placeType == PlaceType::None ? target : context.GetPlace(placeType);
}

void PlayerLevelCondition::Authored(Fields& field) { field("_level", target, Required, aTarget); }

void GuideQuestRecordCondition::Authored(Fields& field) {
    field("_recordType", recordType);
    NeedChoice(field, recordType);
    field("_scope", scope);
    field("_target", target, Required, aTarget);
}

void PlaceStateCountCondition::Authored(Fields& field) {
    field("_group", group);
    NeedChoice(field, group);
    field("_target", target, Required, aTarget);
}

// IsSatisfied never gets here with group None, since IsPossible stops it first. Whoever asks for
// the progress directly does, and then the resolver is called with None.
std::int64_t PlaceStateCountCondition::GetCurrent(const InGameConditionContext& context) const {
    return GuideQuestPlaceGroupResolver::CountAtState(context, group, RequiredPlaceState);
}

void TotalUpgradeCountCondition::Authored(Fields& field) {
    field("_scope", scope);
    field("_target", target, Required, aTarget);
}

void PlayerUpgradeLevelCondition::Authored(Fields& field) {
    field("_type", type);
    NeedChoice(field, type);
    field("_target", target, Required, aTarget);
}

// Turns a level into a number of upgrades: level 4 gives 3. A context that does not know the level
// answers 0, which would make -1, so the result is held at 0.
std::int64_t PlayerUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetPlayerUpgradeLevel(type) - 1);
}

void WorkerUpgradeLevelCondition::Authored(Fields& field) {
    field("_place", place, APlace);
    NeedChoice(field, place);
    field("_target", target, Required, aTarget);
}

// Taken as it is, without the 1 that the player's level loses, so a target of 2 means level 2. The
// floor of 0 only matters for a negative answer.
std::int64_t WorkerUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetWorkerUpgradeLevel(place));
}

void FacilityUpgradeLevelCondition::Authored(Fields& field) {
    field("_place", place, APlace);
    NeedChoice(field, place);
    field("_type", type);
    NeedChoice(field, type);
    field("_target", target, Required, aTarget);
}

std::int64_t FacilityUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetFacilityUpgradeLevel(place, type));
}

void MineEnterCountCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    NeedChoice(field, mineType);
    // Not put to NeedChoice, because the member already starts as Enter. A value outside the enum
    // is turned down by IsPossible.
    field("_accessType", accessType);
    field("_scope", scope);
    field("_target", target, Required, aTarget);
}

// Everything that is not Exit reads the entries, even an undefined access type. IsSatisfied does
// not get that far with one, because IsPossible is asked first.
std::int64_t MineEnterCountCondition::GetTotal(const InGameConditionContext& context) const {
    return accessType == GuideQuestMineAccessType::Exit ? context.GetMineExitCount(mineType)
                                                        : context.GetMineEnterCount(mineType);
}

// Shared by the three conditions derived from it. The record type is not a field: the derived
// class fixes it, so content chooses only product, scope and target.
void GuideQuestEquipmentActionCountCondition::Authored(Fields& field) {
    field("_productType", productType);
    NeedChoice(field, productType);
    field("_scope", scope);
    field("_target", target, Required, aTarget);
}

void GuideQuestUiActionCountCondition::Authored(Fields& field) {
    field("_uiEventType", uiEventType);
    field("_scope", scope);
    field("_target", target, Required, aTarget);
}

void EquipmentUpgradeLevelCondition::Authored(Fields& field) {
    field("_type", type);
    NeedChoice(field, type);
    field("_target", target, Required, aTarget);
}

std::int64_t EquipmentUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetEquipmentUpgradeLevel(type));
}

void MineToolUpgradeLevelCondition::Authored(Fields& field) {
    field("_toolType", toolType);
    NeedChoice(field, toolType);
    field("_upgradeType", upgradeType);
    NeedChoice(field, upgradeType);
    field("_target", target, Required, aTarget);
}

// IsPossible and GetCurrent share this answer, so a tool or upgrade type that is None or undefined
// can neither satisfy the condition nor reach the context.
bool MineToolUpgradeLevelCondition::HasValidTypes() const {
    return toolType != MineToolType::None && IsDefined(toolType) && upgradeType != MineToolUpgradeType::None &&
           IsDefined(upgradeType);
}

// Checks the types again because progress can be asked for without IsPossible. An invalid pair
// shows as 0.
std::int64_t MineToolUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return HasValidTypes() ? std::max(0, context.GetMineToolUpgradeLevel(toolType, upgradeType)) : 0;
}

void MineToolUnlockCondition::Authored(Fields& field) {
    field("_toolType", toolType);
    NeedChoice(field, toolType);
}

// The truth value becomes 1 or 0 and is measured against the target of 1 from the constructor. The
// checks stand first, so the context is not asked about a tool that does not exist.
std::int64_t MineToolUnlockCondition::GetCurrent(const InGameConditionContext& context) const {
    return toolType != MineToolType::None && IsDefined(toolType) && context.GetMineToolUnlocked(toolType);
}

void OnboardingMainStepCondition::Authored(Fields& field) { field("_step", step, Required, aTarget); }

void OnboardingSubStepCondition::Authored(Fields& field) {
    field("_subStepKey", subStepKey, Required, ATrack);
    field("_step", step, Required, aTarget);
}

// An empty key counts as progress 0 and the context is not asked. Steps from content start at 1,
// so such a condition stays unmet; only one built in code with step 0 would hold, as 0 >= 0.
bool OnboardingSubStepCondition::IsSatisfied(const InGameConditionContext& context) const {
    return (subStepKey.empty() ? 0 : context.GetOnboardingSubStepProgress(subStepKey)) >= step;
}

void MineRoomRemainRockCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    NeedChoice(field, mineType);
    field("_roomNum", roomNum, Required, From(1, 10));
    // 0 is allowed here, unlike in targets: it asks for a room without a single rock left.
    field("_remainCount", remainCount, From(0));
}

void MineRoomRemainingRockAtMostCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    NeedChoice(field, mineType);
    field("_roomNum", roomNum, Required, From(1, 10));
    field("_maxRemainCount", maxRemainCount, From(0));
}

// Counts the rocks that are gone: with 20 in all and 8 left it is 12. Should the total be unknown
// and come as 0, the difference would be negative, so it stops at 0.
std::int64_t MineRoomRemainingRockAtMostCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetTotalRockCount(mineType, roomNum) - context.GetRemainRockCount(mineType, roomNum));
}

// The rocks that have to go: with 20 in all and at most 5 left it is 15, which GetCurrent reaches
// exactly when 5 remain. If the room never had more than the limit, the target is 0 and already
// reached.
std::int64_t MineRoomRemainingRockAtMostCondition::GetTarget(const InGameConditionContext& context) const {
    return std::max(0, context.GetTotalRockCount(mineType, roomNum) - maxRemainCount);
}

void MineRoomRemainRockRatioCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    NeedChoice(field, mineType);
    field("_roomNum", roomNum, Required, From(1, 10));
    field("_remainPercent", remainPercent, From(0, 100));
}

// A room without rocks, or of unknown total, counts as done, which also keeps the division from a
// zero. The sum is done in float so that nothing is cut off: 1 rock of 3 is 33.3 percent and
// misses a limit of 33, while 10 of 40 is 25 and meets a limit of 25.
bool MineRoomRemainRockRatioCondition::IsSatisfied(const InGameConditionContext& context) const {
    const auto total = static_cast<float>(context.GetTotalRockCount(mineType, roomNum));
    const auto remaining = static_cast<float>(context.GetRemainRockCount(mineType, roomNum));
    return total <= 0 || remaining * 100 / total <= static_cast<float>(remainPercent);
}

void MineLastRoomRemainRockCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    NeedChoice(field, mineType);
    field("_remainCount", remainCount, From(0));
}

// Rooms count from 1, so the number of rooms is also the number of the last one: 3 rooms mean room
// 3. With no rooms known the answer is no, and no room 0 is asked for.
bool MineLastRoomRemainRockCondition::IsSatisfied(const InGameConditionContext& context) const {
    const int lastRoom = context.GetMineRoomCount(mineType);
    return lastRoom > 0 && context.GetRemainRockCount(mineType, lastRoom) <= remainCount;
}
