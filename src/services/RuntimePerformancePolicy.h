#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(DevicePlatform, Linux = 0, IPhone = 8);

// What the machine is made of. The values here are those of a good phone: tests play on it everywhere.
struct SystemInfoRecommendationInput {
    int SystemMemorySize = 8192;  // MB
    int ProcessorCount = 8;
    int GraphicsMemorySize = 0;  // MB; 0: unknown
    DevicePlatform Platform = DevicePlatform::Linux;

    static SystemInfoRecommendationInput OfThisMachine();
    std::string ToText() const;
};

// Weak devices get longer physics steps, and goods that lie still.
class RuntimePerformancePolicy {
public:
    explicit RuntimePerformancePolicy(const SystemInfoRecommendationInput& info = {}) : CurrentSystemInfo(info) {}

    const SystemInfoRecommendationInput CurrentSystemInfo;

    bool IsLowPerformanceDevice() const {
        if (CurrentSystemInfo.Platform == DevicePlatform::IPhone) return false;  // they do well with little
        return sizeof(void*) == 4 || CurrentSystemInfo.SystemMemorySize <= 3000;
    }
    float BaseFixedDeltaTime() const { return IsLowPerformanceDevice() ? 0.03f : 0.02f; }  // s
};
