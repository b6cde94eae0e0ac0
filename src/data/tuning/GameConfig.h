#pragma once
#include "data/tuning/CameraViewPreset.h"

// "Data/GameConfig.asset": tuning that belongs to no single thing.
struct GameConfig {
    bool misplacedOreProductRestore = true;     // goods that lay on no stand come back with the saved game
    float displayWorkerReturnCarryTimeout = 5;  // s

    // Percent of customers who want what lies most on the shelves; the others want anything that is made here. With too
    // few, many leave angry: the finest ore is forged first, and they want bronze. With too many, the cheapest weapons
    // sell best, and the town earns a third less.
    int displayStandIntentThreshold = 50;

    float facilityUpgradeZoomFieldOfView = 10;  // degrees
    float facilityUpgradeViewThreshold = 6;     // m²: the square of a distance
    Vector3 facilityUpgradeFocusOffset;
    float facilityUpgradeCameraDuration = 0.5f;  // s
    bool goldCountUpAnimation = true;
    float goldCountUpDelay = 0.8f;             // s
    float trainingDummyRepairAlertDelay = 10;  // s
    bool guideQuestAutoClaimReward = true;
    CameraViewPreset townCameraViewPreset = {16, 41.25f, -38.5f, 48.5f, 0, 0.1f};
    CameraViewPreset mineCameraViewPreset = {19, 41.25f, 0.166f, 52.5f, 0, 0.1f};
    Vector3 townLightRotation = {50, -55, 0};  // degrees
    Vector3 mineLightRotation = {50, -16.334f, 0};

    void Authored(Fields& field);
};
