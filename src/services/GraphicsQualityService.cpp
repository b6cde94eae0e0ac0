#include "services/GraphicsQualityService.h"

#include <algorithm>
#include <array>

namespace {

struct Level {
    const char* name;
    PictureQuality picture;
};

// One for each preset.
const std::array<Level, 4> levels = {{
    {"Very Low", {.sharpness = 0.5f, .shadowTaps = 0, .hasOutlines = false}},
    {"Low", {.sharpness = 0.75f, .shadowWidth = 512, .shadowHeight = 608, .shadowTaps = 1}},
    {"Medium", {.shadowWidth = 640, .shadowHeight = 768, .shadowTaps = 1}},
    {"Ultra", {}},
}};

}  // namespace

GraphicsQualityPreset GraphicsQualityService::RecommendInitialPreset(const SystemInfoRecommendationInput& device) {
    if (RuntimePerformancePolicy(device).IsLowPerformanceDevice()) return GraphicsQualityPreset::Low;
    return device.SystemMemorySize > 4000 ? GraphicsQualityPreset::High : GraphicsQualityPreset::Medium;
}

std::string GraphicsQualityService::CurrentName() const { return levels[static_cast<std::size_t>(current)].name; }

void GraphicsQualityService::SetPreset(GraphicsQualityPreset preset) {
    current = preset;
    visuals.quality = levels.at(static_cast<std::size_t>(preset)).picture;
    localCache.SetGraphicsQualityLevel(static_cast<int>(preset));
}

void GraphicsQualityService::ApplyStartupQuality() {
    if (localCache.HasGraphicsQualityLevel()) {
        const int highest = static_cast<int>(GraphicsQualityPreset::High);
        return SetPreset(
            static_cast<GraphicsQualityPreset>(std::clamp(localCache.GetGraphicsQualityLevel(highest), 0, highest)));
    }
    SetPreset(RecommendedPreset);
    localCache.SetGraphicsQualityAutoInitialized(true);
}
