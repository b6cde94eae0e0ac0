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
        field("fieldOfView", fieldOfView, MoreThan(0, 120));
        field("distance", distance, MoreThan(0));
        field("yaw", yaw);
        field("pitch", pitch);
        field("lookAtHeight", lookAtHeight);
        field("smoothSpeed", smoothSpeed, MoreThan(0));
        RefuseImpossible();
    }

private:
    // A typing error would show the sky, or nothing.
    void RefuseImpossible() const {
        struct Limit {
            const char* name;
            float value, least, most;
        };
        for (const Limit& limit : std::initializer_list<Limit>{{"fieldOfView", fieldOfView, 10, 90},
                                                               {"distance", distance, 5, 80},
                                                               {"yaw", yaw, -180, 180},
                                                               {"pitch", pitch, 10, 80},
                                                               {"lookAtHeight", lookAtHeight, -5, 20},
                                                               {"smoothSpeed", smoothSpeed, 0, 1}})
            if (!(limit.value >= limit.least && limit.value <= limit.most))
                throw std::runtime_error(std::string("a camera's ") + limit.name + " must be between " +
                                         std::to_string(static_cast<int>(limit.least)) + " and " +
                                         std::to_string(static_cast<int>(limit.most)) + ".");
    }
};
