#pragma once
#include "kit/SceneUtilities.h"

// How ore and minerals fall, lie and are kicked: Ore/OrePhysicsConfig.asset.
struct OrePhysicsConfig {
    void Authored(Fields& field);

    MinMaxFloat impulseForceRange{8, 12};  // a factor of the impulse with which they leave a rock
    float pickUpDelay = 1;                 // s
    float gravityScale = 2;                // while they fall
    MinMaxFloat torqueRange{1, 5};

    float droppedRotateSpeed = 90;        // degrees/s
    float droppedFloatSpeed = 2;          // radians/s
    float droppedFloatAmplitude = 0.15f;  // m

    float kickDuration = 0.75f;  // s
    float kickHorizontalImpulse = 5.5f;
    float kickUpImpulse = 1.35f;
    MinMaxFloat kickRollTorqueRange{10, 16};
    MinMaxFloat kickWobbleTorqueRange{1, 3};
};
