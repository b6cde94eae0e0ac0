#pragma once
#include "engine/Fields.h"

// How goods lie on the miner's arms, and how the pile leans when he walks. "Inertia" is how much a thing lags behind:
// none at the bottom, all of it 30 places up.
struct PlayerCarryConfig {
    void Authored(Fields& field);

    float oreCarrySpacing = 0;      // m, the height of an ore in the pile
    float productCarrySpacing = 0;  // m
    float oreCarryBaseY = 0;        // m above his hands, where the pile begins
    float productCarryBaseY = 0;

    Vector3 swayAxis = {1, 0, 0};
    float swayAngleMultiplier = 8;            // degrees, when he walks as fast as he can
    float minSwayAngleWhileMoving = 3;        // degrees
    float swayDuration = 0.1f;                // s
    float swayUpdateInterval = 0;             // s; 0: swayDuration
    bool useCarryAnchorSway = true;           // his hands lean, too...
    float carryAnchorSwayMultiplier = 0.35f;  // ...by this share

    Curve swayInertiaByHeight = SmoothStep;  // from the bottom to 30 places up
    float swayInertiaExponent = 2.8f;        // that makes its lower part flatter
    float swayBottomAngleFactor = 0.08f;
    float swayTopAngleFactor = 1.8f;
    float swayBottomDurationFactor = 0.65f;
    float swayTopDurationFactor = 1.6f;
    Vector3 swayBendOffsetAxis = {0, 0, 1};
    float swayTopPositionOffset = 0.12f;  // m that the top shifts

    // When he stops, the pile swings back in three steps.
    float recoverTopDelayBoost = 0.05f;  // s
    float recoverStep1Angle = 1;         // degrees
    float recoverStep1Duration = 0.1f;   // s
    float recoverStep2Angle = -0.3f;
    float recoverStep2Duration = 0.05f;
    float recoverStep2Delay = 0.1f;
    float recoverStep3Angle = 0;
    float recoverStep3Duration = 0.1f;
    float recoverStep3Delay = 0.15f;
};
