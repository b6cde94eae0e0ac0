#pragma once
#include "services/HapticService.h"
#include "services/SoundParam.h"

// How goods fly from a stand onto the miner's arms. Times in seconds, heights in metres, headings in degrees.
struct TakeFlight {
    float takeMoveStartDuration = 0.4f;  // the flight
    float takeMoveEndDuration = 0.035f;  // from one to the next
    float takeJumpPower = 0.8f;
    float takeSpinYMin = 0;
    float takeSpinYMax = 360;
};

// How the miner takes goods from the stands in town and gives them away.
struct PlayerObjectTransportConfig {
    void Authored(Fields& field);

    SoundEffectData giveSound;
    SoundEffectData takeSound;
    HapticData takeHaptic;
    float giveMoveDuration = 0.05f;  // s from one to the next
    TakeFlight oreStand;
    TakeFlight outputStand;
};
