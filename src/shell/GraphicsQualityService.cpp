/*
 * Picks the preset for the start: a stored level wins over the recommendation, and SetPreset
 * writes either one back to the local cache.
 */
#include "shell/GraphicsQualityService.h"

#include <algorithm>

GraphicsQualityPreset GraphicsQualityService::RecommendInitialPreset(const SystemInfoRecommendationInput& device) {
    if (RuntimePerformancePolicy(device).IsLowPerformanceDevice()) return GraphicsQualityPreset::Low;
    // In MB, and the limit itself is not enough: 4000 gives Medium, 4001 gives High.
    return device.SystemMemorySize > 4000 ? GraphicsQualityPreset::High : GraphicsQualityPreset::Medium;
}

void GraphicsQualityService::SetPreset(GraphicsQualityPreset preset) {
    current = preset;
    localCache.SetGraphicsQualityLevel(static_cast<int>(preset));
}

void GraphicsQualityService::ApplyStartupQuality() {
    if (localCache.HasGraphicsQualityLevel()) {
        const int highest = static_cast<int>(GraphicsQualityPreset::High);
        // A stored 7 becomes 3, which is High, and -1 becomes 0, which is VeryLow.
        return SetPreset(
            static_cast<GraphicsQualityPreset>(std::clamp(localCache.GetGraphicsQualityLevel(highest), 0, highest)));
    }
    SetPreset(RecommendedPreset);
    localCache.SetGraphicsQualityAutoInitialized(true);
}
