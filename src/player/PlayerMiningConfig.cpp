#include "player/PlayerMiningConfig.h"

#include <algorithm>

static const Registered<PlayerMiningConfig> registeredPlayerMiningConfig;

void CircleAttackShape::Authored(Fields& field) {
    field("AttackAngle", AttackAngle);
    field("AttackRange", AttackRange);
    field("Offset", Offset);
}

void RectAttackShape::Authored(Fields& field) {
    field("Width", Width);
    field("Height", Height);
    field("Offset", Offset);
}

void MineToolAttackSetting::Authored(Fields& field) {
    field("Type", Type, Required);
    field("ShapeType", ShapeType);
    field("Circle", Circle);
    field("Rect", Rect);
    field("DetectAngle", DetectAngle);
    field("DetectRange", DetectRange);
    field("MaxTargetCount", MaxTargetCount);
    field("AttackCooltime", AttackCooltime);
}

void PlayerMiningConfig::Authored(Fields& field) {
    field("mineToolAttackSettings", mineToolAttackSettings);
    field("hitStopDuration", hitStopDuration);
    field("oreTakeMoveDuration", oreTakeMoveDuration);
    field("oreTakeJumpPower", oreTakeJumpPower);
    field("oreTakeArcOvershoot", oreTakeArcOvershoot);
    field("oreTakeArcVertical", oreTakeArcVertical);
    field("oreTakeScaleDelay", oreTakeScaleDelay);
    field("oreTakeScaleEase", oreTakeScaleEase);
    field("oreTakeSpinMin", oreTakeSpinMin);
    field("oreTakeSpinMax", oreTakeSpinMax);
    field("oreTakePunchScale", oreTakePunchScale);
    field("giveInterval", giveInterval);
    field("giveMinInterval", giveMinInterval);
    field("giveAccelCount", giveAccelCount);
    field("dynamiteInstallCastTime", dynamiteInstallCastTime);
    field("dynamiteDetectRange", dynamiteDetectRange);
    field("dynamiteDetectAngle", dynamiteDetectAngle);
    field("dynamiteInstallAttachDuration", dynamiteInstallAttachDuration);
    field("dynamiteInstallAttachJumpPower", dynamiteInstallAttachJumpPower);
    field("dynamiteCastCancelAngle", dynamiteCastCancelAngle);
}

const MineToolAttackSetting& PlayerMiningConfig::GetAttackSetting(MineToolType type) const {
    static const MineToolAttackSetting none;
    const auto found = std::ranges::find(mineToolAttackSettings, type, &MineToolAttackSetting::Type);
    return found == mineToolAttackSettings.end() ? none : *found;
}
