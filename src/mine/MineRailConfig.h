#pragma once
#include "engine/Fields.h"
#include "shop/StackLayout.h"

// How the ore cart rides, and what it takes: Player/Config/MineRailConfig.asset.
struct MineRailConfig {
    void Authored(Fields& field);

    float moveSpeed = 8;                  // m/s
    float transferStandWaitDuration = 1;  // s that it stands outside while it is emptied

    // On its way to the town and back, the middle part is so quick that it takes the same time from every room.
    float phase1Duration = 1;  // s
    float phase1Speed = 8;     // m/s
    float phase2Duration = 2;  // s, with the stay outside
    float phase3Duration = 1;
    float phase3Speed = 8;
    Ease goCurve = InQuad;
    Ease returnCurve = OutQuad;

    // A new rail falls into its place.
    float revealSpawnY = 2;            // m
    float revealTopBounceY = 0.25f;    // m
    float revealTopBounceDur = 0.1f;   // s
    float revealDropDur = 0.5f;        // s
    float revealLandBounceY = 0.12f;   // m
    float revealLandBounceDur = 0.1f;  // s

    Vector3 interactColliderSize = {1.5f, 1, 2};     // in which one can load it
    Vector3 rockBreakerColliderSize = {1.5f, 1, 2};  // in which no rock survives a ride

    float brakeDist = 2;  // m before the end
    float brakeX1 = -20;  // degrees between which it then sways
    float brakeX2 = -30;
    float brakeStepMin = 0.08f;  // s
    float brakeStepMax = 0.1f;
    float brakeRestoreDur = 0.18f;
    std::vector<Vector3> startShakeRotations = {{-8, 2, 5}, {4, -1, -3}, {-3, 0, 2}};  // degrees
    float startShakeStepDur = 0.12f;                                                   // s

    int capacity = 64;
    StackLayout stackLayout = {.columns = 2,
                               .rows = 3,
                               .spacing = {0.38f, 0.38f},
                               .layerHeight = 0.25f,
                               .columnOffset = {},
                               .rowAxisType = AxisType::PosZ,
                               .layerAxisType = AxisType::PosY};
    float intakeMoveDuration = 0.4f;      // s that an ore flies, at first...
    float intakeMoveMinDuration = 0.15f;  // ...and when many have been thrown in
    float intakeJumpPower = 0.4f;         // m
    float intakeSpinMin = 0;              // degrees
    float intakeSpinMax = 360;
    float shakeMin = -4;  // degrees by which it tilts when an ore lands
    float shakeMax = 4;
    float shakeInDur = 0.1f;  // s
    float shakeOutDur = 0.06f;
};
