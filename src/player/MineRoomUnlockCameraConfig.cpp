/*
 * Reads the timings and the zoom factor of the room shot and keeps each from falling below its
 * least value.
 */
#include "player/MineRoomUnlockCameraConfig.h"

static const Registered<MineRoomUnlockCameraConfig> registeredMineRoomUnlockCameraConfig;

void MineRoomUnlockCameraConfig::Authored(Fields& field) {
    for (const auto& [name, value, least] : {std::tuple("startDelaySeconds", &startDelaySeconds, 0),
                                             {"holdDuration", &holdDuration, 0},
                                             {"pingDuration", &pingDuration, 0},
                                             {"pongDuration", &pongDuration, 0},
                                             {"returnDuration", &returnDuration, 0},
                                             {"pingZoomOutMul", &pingZoomOutMul, 1}}) {
        // The bound applies after the reading: a pingZoomOutMul of 0.8 becomes 1, a holdDuration
        // of -2 becomes 0.
        field(name, *value);
        *value = std::max(*value, static_cast<float>(least));
    }
}
