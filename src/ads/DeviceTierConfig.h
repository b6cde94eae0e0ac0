#pragma once
#include "engine/Device.h"
#include "engine/EnumNames.h"
#include "engine/Scene.h"

NAMED_ENUM(DeviceTier, Unknown = -1, Low = 0, Mid = 1, High = 2, Premium = 3);

// What a device is worth: to whoever pays for ads on it, as a table says, and in power, as its parts say.
class DeviceTierConfig final : public Component {
public:
    void Initialize(const Device& device);  // only once

    int BannerInterval = -1;       // s, from a distance; -1: nobody has said
    std::string DetectedDevice;    // "samsung SM-S918B"
    std::string DeviceTierReport;  // how its power was worked out
    DeviceTier CurrentEcpmTier = DeviceTier::Unknown;
    DeviceTier CurrentDeviceTier = DeviceTier::Unknown;

private:
    DeviceTier ResolveEcpmTier(std::string_view table) const;
    DeviceTier ResolveDeviceTier(const Device& device);

    bool isInitialized = false;
};
