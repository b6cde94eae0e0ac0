/*
 * Turns a quality level into the picture settings in Visuals and keeps the choice in
 * LocalCacheService. Presets, numbers and names all end in the SetQualityLevel that takes a
 * number, which becomes an index into `levels`; so that table must keep the order of
 * GraphicsQualityPreset.
 */
#include "services/GraphicsQualityService.h"

#include <algorithm>
#include <array>

namespace {

struct Level {
    std::string name;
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
    if (device.Platform == DevicePlatform::IPhone) return GraphicsQualityPreset::High;
    if (RuntimePerformancePolicy(device).IsLowPerformanceDevice()) return GraphicsQualityPreset::Low;
    // Exactly 4000 still gives Medium, 4001 gives High.
    return device.SystemMemorySize > 4000 ? GraphicsQualityPreset::High : GraphicsQualityPreset::Medium;
}

std::vector<std::string> GraphicsQualityService::QualityNames() {
    std::vector<std::string> names;
    for (const Level& level : levels) names.emplace_back(level.name);
    return names;
}

GraphicsQualityPreset GraphicsQualityService::ToPreset(int qualityLevel) {
    // -2 becomes VeryLow and 9 becomes High, so the result is a valid index into `levels`.
    return static_cast<GraphicsQualityPreset>(std::clamp(qualityLevel, 0, static_cast<int>(levels.size()) - 1));
}

bool GraphicsQualityService::SetQualityLevel(int qualityLevel, bool save) {
    current = ToPreset(qualityLevel);
    visuals.quality = levels[static_cast<std::size_t>(current)].picture;
    if (save) localCache.SetGraphicsQualityLevel(CurrentLevel());
    // The clamped level is what was set and saved: 9 leaves 3 there and returns false.
    return CurrentLevel() == qualityLevel;
}

bool GraphicsQualityService::SetQualityLevel(const std::string& qualityName, bool save) {
    const auto level = std::ranges::find(levels, qualityName, &Level::name);
    // An unknown name changes nothing, unlike a number out of range.
    return level != levels.end() && SetQualityLevel(static_cast<int>(level - levels.begin()), save);
}

void GraphicsQualityService::ApplyStartupQuality() {
    if (localCache.HasGraphicsQualityLevel()) {
        SetQualityLevel(localCache.GetGraphicsQualityLevel(CurrentLevel()));
        return;
    }
    // This saves the level as well, so the next start takes the branch above.
    SetPreset(RecommendedPreset);
    localCache.SetGraphicsQualityAutoInitialized(true);
}
