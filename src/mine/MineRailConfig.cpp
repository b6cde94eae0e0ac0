/*
 * Reads the numbers for the ore cart's ride, its load and the fall of new rails, over the defaults
 * in the struct. Many get a lower limit here, so that users such as MineRail's PlayFallReveal need
 * not expect negative times or heights. The order matters in one place, where the limit of one
 * value is another value read before it.
 */
#include "mine/MineRailConfig.h"

#include "kit/FieldLimits.h"

static const Registered<MineRailConfig> registeredMineRailConfig;

void MineRailConfig::Authored(Fields& field) {
    field("moveSpeed", moveSpeed, MoreThan(0));
    AtLeast(field, "transferStandWaitDuration", transferStandWaitDuration, 0);
    AtLeast(field, "phase1Duration", phase1Duration, 0);
    AtLeast(field, "phase1Speed", phase1Speed, 0.01f);
    AtLeast(field, "phase2Duration", phase2Duration, 0);
    AtLeast(field, "phase3Duration", phase3Duration, 0);
    AtLeast(field, "phase3Speed", phase3Speed, 0.01f);
    field("goCurve", goCurve);
    field("returnCurve", returnCurve);
    // With a revealSpawnY or revealDropDur of 0, PlayFallReveal does nothing at all; a 0 in one of
    // the bounces leaves out only that bounce.
    AtLeast(field, "revealSpawnY", revealSpawnY, 0);
    AtLeast(field, "revealTopBounceY", revealTopBounceY, 0);
    AtLeast(field, "revealTopBounceDur", revealTopBounceDur, 0);
    AtLeast(field, "revealDropDur", revealDropDur, 0);
    AtLeast(field, "revealLandBounceY", revealLandBounceY, 0);
    AtLeast(field, "revealLandBounceDur", revealLandBounceDur, 0);
    field("interactColliderSize", interactColliderSize, MoreThan(0));
    field("rockBreakerColliderSize", rockBreakerColliderSize, MoreThan(0));
    field("brakeDist", brakeDist, From(0));
    field("brakeX1", brakeX1);
    field("brakeX2", brakeX2);
    Range(field, "brakeStepMin", brakeStepMin, "brakeStepMax", brakeStepMax);
    field("brakeRestoreDur", brakeRestoreDur, AMoment);
    field("startShakeRotations", startShakeRotations);
    AtLeast(field, "startShakeStepDur", startShakeStepDur, 0);
    AtLeast(field, "capacity", capacity, 1);
    field("stackLayout", stackLayout);
    AtLeast(field, "intakeMoveDuration", intakeMoveDuration, 0.01f);
    field("intakeMoveMinDuration", intakeMoveMinDuration);
    // Needs intakeMoveDuration already read, and at least 0.01, or the bounds would be the wrong
    // way round. If a file only shortens the flight to 0.1, the default minimum of 0.15 comes down
    // to 0.1 too.
    intakeMoveMinDuration = std::clamp(intakeMoveMinDuration, 0.01f, intakeMoveDuration);
    field("intakeJumpPower", intakeJumpPower);
    field("intakeSpinMin", intakeSpinMin);
    field("intakeSpinMax", intakeSpinMax);
    Range(field, "shakeMin", shakeMin, "shakeMax", shakeMax);
    AtLeast(field, "shakeInDur", shakeInDur, 0.01f);
    AtLeast(field, "shakeOutDur", shakeOutDur, 0.01f);
}
