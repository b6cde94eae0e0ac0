/*
 * Turns what Device reports into the input of the performance policy, and that input into one line
 * of text.
 */
#include "services/RuntimePerformancePolicy.h"

#include "engine/Device.h"
#include "engine/Format.h"

SystemInfoRecommendationInput SystemInfoRecommendationInput::OfThisMachine() {
    const Device device = Device::This();
    // Platform is left out and so stays Linux, which keeps the memory rule in force.
    return {.SystemMemorySize = device.memory,
            .ProcessorCount = device.processors,
            .GraphicsMemorySize = device.graphicsMemory};
}

std::string SystemInfoRecommendationInput::ToText() const {
    return Format("platform={0}, memory={1}, processorCount={2}, graphicsMemory={3}",
                  {::ToText(Platform), SystemMemorySize, ProcessorCount, GraphicsMemorySize});
}
