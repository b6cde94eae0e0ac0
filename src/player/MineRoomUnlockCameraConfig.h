#pragma once
#include "engine/Fields.h"

// How long the camera looks at a room that has just been opened: Data/MineRoomUnlockCameraConfig.asset. All in seconds,
// but for the one factor.
struct MineRoomUnlockCameraConfig {
    void Authored(Fields& field);

    float startDelaySeconds = 0.5f;  // to the door...
    float holdDuration = 0.5f;       // at the door, and again in the room
    float pingDuration = 1;          // ...into the room...
    float pongDuration = 1;          // ...back to the door...
    float returnDuration = 0.2f;     // ...and to the miner
    float pingZoomOutMul = 1.3f;     // of its field of view
};
