/*
 * Ties the authored names of the mining settings to the members that hold them, with limits where
 * a value needs one. The config's own list is checked so that each kind of tool has a setting, and
 * GetAttackSetting later searches that list by type.
 */
#include "player/PlayerMiningConfig.h"

#include <algorithm>

// Nothing uses this object by name; it is here to be constructed at program start.
static const Registered<PlayerMiningConfig> registeredPlayerMiningConfig;

void CircleAttackShape::Authored(Fields& field) {
    field("AttackAngle", AttackAngle, From(0, 360));
    field("AttackRange", AttackRange, From(0, 100));
    field("Offset", Offset, From(-5, 5));
}

void RectAttackShape::Authored(Fields& field) {
    field("Width", Width, From(0, 100));
    field("Height", Height, From(0, 100));
    field("Offset", Offset, From(-5, 5));
}

void MineToolAttackSetting::Authored(Fields& field) {
    field("Type", Type, Required);
    field("ShapeType", ShapeType);
    // Both shapes are bound whatever ShapeType says; IsRect decides later which one counts.
    field("Circle", Circle);
    field("Rect", Rect);
    field("DetectAngle", DetectAngle, From(0, 360));
    field("DetectRange", DetectRange, From(0, 100));
    field("MaxTargetCount", MaxTargetCount, From(1));
    field("AttackCooltime", AttackCooltime, AMoment);
}

void PlayerMiningConfig::Authored(Fields& field) {
    field("mineToolAttackSettings", mineToolAttackSettings, Required);
    // This has to follow the field above, since it counts in the list which that one binds. None
    // needs no setting. Two settings of one type pass too, and GetAttackSetting then returns the
    // first of them.
    for (const auto& [type, name] : NamesOf(MineToolType{}))
        field.Need(type == MineToolType::None ||
                       std::ranges::count(mineToolAttackSettings, type, &MineToolAttackSetting::Type) > 0,
                   "the " + std::string(name) + " is missing");
    field("hitStopDuration", hitStopDuration, AMoment);
    field("oreTakeMoveDuration", oreTakeMoveDuration, AMoment);
    field("oreTakeJumpPower", oreTakeJumpPower);
    field("oreTakeArcOvershoot", oreTakeArcOvershoot);
    field("oreTakeArcVertical", oreTakeArcVertical);
    field("oreTakeScaleDelay", oreTakeScaleDelay, AMoment);
    field("oreTakeScaleEase", oreTakeScaleEase);
    field("oreTakeSpinMin", oreTakeSpinMin);
    field("oreTakeSpinMax", oreTakeSpinMax);
    field("oreTakePunchScale", oreTakePunchScale);
    field("giveInterval", giveInterval, AMoment);
    field("giveMinInterval", giveMinInterval, AMoment);
    field("giveAccelCount", giveAccelCount, From(1));
    field("dynamiteInstallCastTime", dynamiteInstallCastTime, AMoment);
    field("dynamiteDetectRange", dynamiteDetectRange, MoreThan(0));
    field("dynamiteDetectAngle", dynamiteDetectAngle, MoreThan(0, 360));
    field("dynamiteInstallAttachDuration", dynamiteInstallAttachDuration, AMoment);
    field("dynamiteInstallAttachJumpPower", dynamiteInstallAttachJumpPower);
    field("dynamiteCastCancelAngle", dynamiteCastCancelAngle, MoreThan(0, 360));
}

const MineToolAttackSetting& PlayerMiningConfig::GetAttackSetting(MineToolType type) const {
    // It is static because the method returns a reference, which must outlive the call. With its
    // defaults, range and MaxTargetCount are 0, so a tool without a setting reaches nothing. A
    // reference to a found setting points into the vector and holds until that list changes.
    static const MineToolAttackSetting none;
    const auto found = std::ranges::find(mineToolAttackSettings, type, &MineToolAttackSetting::Type);
    return found == mineToolAttackSettings.end() ? none : *found;
}
