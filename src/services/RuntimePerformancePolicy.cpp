#include "services/RuntimePerformancePolicy.h"

#include "engine/Device.h"

SystemInfoRecommendationInput SystemInfoRecommendationInput::OfThisMachine() {
    return {.SystemMemorySize = Device::This().memory};
}
