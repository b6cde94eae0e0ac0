#include "mine/MineRailConfig.h"

static const Registered<MineRailConfig> registered;

void MineRailConfig::Authored(Fields& field) {
    const auto atLeast = [&](const char* name, float& value, float least) {
        field(name, value);
        value = std::max(value, least);
    };
    const auto range = [&](const char* lowName, float& low, const char* highName, float& high) {
        field(lowName, low);
        field(highName, high);
        if (low > high) std::swap(low, high);
    };
    field("moveSpeed", moveSpeed);
    atLeast("transferStandWaitDuration", transferStandWaitDuration, 0);
    atLeast("phase1Duration", phase1Duration, 0);
    atLeast("phase1Speed", phase1Speed, 0.01f);
    atLeast("phase2Duration", phase2Duration, 0);
    atLeast("phase3Duration", phase3Duration, 0);
    atLeast("phase3Speed", phase3Speed, 0.01f);
    field("goCurve", goCurve);
    field("returnCurve", returnCurve);
    atLeast("revealSpawnY", revealSpawnY, 0);
    atLeast("revealTopBounceY", revealTopBounceY, 0);
    atLeast("revealTopBounceDur", revealTopBounceDur, 0);
    atLeast("revealDropDur", revealDropDur, 0);
    atLeast("revealLandBounceY", revealLandBounceY, 0);
    atLeast("revealLandBounceDur", revealLandBounceDur, 0);
    field("interactColliderSize", interactColliderSize);
    field("rockBreakerColliderSize", rockBreakerColliderSize);
    field("brakeDist", brakeDist);
    field("brakeX1", brakeX1);
    field("brakeX2", brakeX2);
    range("brakeStepMin", brakeStepMin, "brakeStepMax", brakeStepMax);
    field("brakeRestoreDur", brakeRestoreDur);
    field("startShakeRotations", startShakeRotations);
    atLeast("startShakeStepDur", startShakeStepDur, 0);
    field("capacity", capacity);
    capacity = std::max(capacity, 1);
    field("stackLayout", stackLayout);
    atLeast("intakeMoveDuration", intakeMoveDuration, 0.01f);
    field("intakeMoveMinDuration", intakeMoveMinDuration);
    intakeMoveMinDuration = std::clamp(intakeMoveMinDuration, 0.01f, intakeMoveDuration);
    field("intakeJumpPower", intakeJumpPower);
    field("intakeSpinMin", intakeSpinMin);
    field("intakeSpinMax", intakeSpinMax);
    range("shakeMin", shakeMin, "shakeMax", shakeMax);
    atLeast("shakeInDur", shakeInDur, 0.01f);
    atLeast("shakeOutDur", shakeOutDur, 0.01f);
}
