#include "contract/InGameConditions.h"

#include <algorithm>

#include "contract/GuideQuestPlaceGroupResolver.h"

static const AllRegistered<
    NoCondition, PlaceStateCondition, PlayerLevelCondition, GuideQuestRecordCondition, PlaceStateCountCondition,
    TotalUpgradeCountCondition, PlayerUpgradeLevelCondition, WorkerUpgradeLevelCondition, FacilityUpgradeLevelCondition,
    MineEnterCountCondition, CraftMaterialOrePutCountCondition, CraftOutputPickupCountCondition,
    DisplayStandProductDisplayCountCondition, GuideQuestUiActionCountCondition, EquipmentUpgradeLevelCondition,
    MineToolUpgradeLevelCondition, MineToolUnlockCondition, OnboardingMainStepCondition, OnboardingSubStepCondition,
    MineRoomRemainRockCondition, MineRoomRemainingRockAtMostCondition, MineRoomRemainRockRatioCondition,
    MineLastRoomRemainRockCondition>
    conditions;

void PlaceStateCondition::Authored(Fields& field) {
    field("_placeType", placeType);
    field("_state", target);
}

std::int64_t PlaceStateCondition::GetCurrent(const InGameConditionContext& context) const {
    return placeType == PlaceType::None ? target : context.GetPlace(placeType);
}

void PlayerLevelCondition::Authored(Fields& field) { field("_level", target); }

void GuideQuestRecordCondition::Authored(Fields& field) {
    field("_recordType", recordType);
    field("_scope", scope);
    field("_target", target);
}

void PlaceStateCountCondition::Authored(Fields& field) {
    field("_group", group);
    field("_target", target);
}

std::int64_t PlaceStateCountCondition::GetCurrent(const InGameConditionContext& context) const {
    return GuideQuestPlaceGroupResolver::CountAtState(context, group, RequiredPlaceState);
}

void TotalUpgradeCountCondition::Authored(Fields& field) {
    field("_scope", scope);
    field("_target", target);
}

void PlayerUpgradeLevelCondition::Authored(Fields& field) {
    field("_type", type);
    field("_target", target);
}

std::int64_t PlayerUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetPlayerUpgradeLevel(type) - 1);
}

void WorkerUpgradeLevelCondition::Authored(Fields& field) {
    field("_place", place);
    field("_target", target);
}

std::int64_t WorkerUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetWorkerUpgradeLevel(place));
}

void FacilityUpgradeLevelCondition::Authored(Fields& field) {
    field("_place", place);
    field("_type", type);
    field("_target", target);
}

std::int64_t FacilityUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetFacilityUpgradeLevel(place, type));
}

void MineEnterCountCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    field("_accessType", accessType);
    field("_scope", scope);
    field("_target", target);
}

std::int64_t MineEnterCountCondition::GetTotal(const InGameConditionContext& context) const {
    return accessType == GuideQuestMineAccessType::Exit ? context.GetMineExitCount(mineType)
                                                        : context.GetMineEnterCount(mineType);
}

void GuideQuestEquipmentActionCountCondition::Authored(Fields& field) {
    field("_productType", productType);
    field("_scope", scope);
    field("_target", target);
}

void GuideQuestUiActionCountCondition::Authored(Fields& field) {
    field("_uiEventType", uiEventType);
    field("_scope", scope);
    field("_target", target);
}

void EquipmentUpgradeLevelCondition::Authored(Fields& field) {
    field("_type", type);
    field("_target", target);
}

std::int64_t EquipmentUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetEquipmentUpgradeLevel(type));
}

void MineToolUpgradeLevelCondition::Authored(Fields& field) {
    field("_toolType", toolType);
    field("_upgradeType", upgradeType);
    field("_target", target);
}

bool MineToolUpgradeLevelCondition::HasValidTypes() const {
    return toolType != MineToolType::None && IsDefined(toolType) && upgradeType != MineToolUpgradeType::None &&
           IsDefined(upgradeType);
}

std::int64_t MineToolUpgradeLevelCondition::GetCurrent(const InGameConditionContext& context) const {
    return HasValidTypes() ? std::max(0, context.GetMineToolUpgradeLevel(toolType, upgradeType)) : 0;
}

void MineToolUnlockCondition::Authored(Fields& field) { field("_toolType", toolType); }

std::int64_t MineToolUnlockCondition::GetCurrent(const InGameConditionContext& context) const {
    return toolType != MineToolType::None && IsDefined(toolType) && context.GetMineToolUnlocked(toolType);
}

void OnboardingMainStepCondition::Authored(Fields& field) { field("_step", step); }

void OnboardingSubStepCondition::Authored(Fields& field) {
    field("_subStepKey", subStepKey);
    field("_step", step);
}

bool OnboardingSubStepCondition::IsSatisfied(const InGameConditionContext& context) const {
    return (subStepKey.empty() ? 0 : context.GetOnboardingSubStepProgress(subStepKey)) >= step;
}

void MineRoomRemainRockCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    field("_roomNum", roomNum);
    field("_remainCount", remainCount);
}

void MineRoomRemainingRockAtMostCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    field("_roomNum", roomNum);
    field("_maxRemainCount", maxRemainCount);
}

std::int64_t MineRoomRemainingRockAtMostCondition::GetCurrent(const InGameConditionContext& context) const {
    return std::max(0, context.GetTotalRockCount(mineType, roomNum) - context.GetRemainRockCount(mineType, roomNum));
}

std::int64_t MineRoomRemainingRockAtMostCondition::GetTarget(const InGameConditionContext& context) const {
    return std::max(0, context.GetTotalRockCount(mineType, roomNum) - maxRemainCount);
}

void MineRoomRemainRockRatioCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    field("_roomNum", roomNum);
    field("_remainPercent", remainPercent);
}

bool MineRoomRemainRockRatioCondition::IsSatisfied(const InGameConditionContext& context) const {
    const auto total = static_cast<float>(context.GetTotalRockCount(mineType, roomNum));
    const auto remaining = static_cast<float>(context.GetRemainRockCount(mineType, roomNum));
    return total <= 0 || remaining * 100 / total <= static_cast<float>(remainPercent);
}

void MineLastRoomRemainRockCondition::Authored(Fields& field) {
    field("_mineType", mineType);
    field("_remainCount", remainCount);
}

bool MineLastRoomRemainRockCondition::IsSatisfied(const InGameConditionContext& context) const {
    const int lastRoom = context.GetMineRoomCount(mineType);
    return lastRoom > 0 && context.GetRemainRockCount(mineType, lastRoom) <= remainCount;
}
