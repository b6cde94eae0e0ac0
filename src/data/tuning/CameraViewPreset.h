#pragma once
#include "engine/Fields.h"

// From where the camera looks at whatever it follows.
struct CameraViewPreset {
    float fieldOfView = 0;   // degrees, from the lower to the upper edge
    float distance = 0;      // m
    float yaw = 0;           // degrees around the target
    float pitch = 0;         // degrees above its horizon
    float lookAtHeight = 0;  // m above the target
    float smoothSpeed = 0;   // the share of the way left that it covers in 1/60 s

    void Authored(Fields& field) {
        field("fieldOfView", fieldOfView);
        field("distance", distance);
        field("yaw", yaw);
        field("pitch", pitch);
        field("lookAtHeight", lookAtHeight);
        field("smoothSpeed", smoothSpeed);
    }
};
