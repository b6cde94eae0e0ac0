#pragma once
#include <string>

#include "engine/graphics/Visuals.h"
#include "services/LocalCacheService.h"
#include "services/RuntimePerformancePolicy.h"

enum class GraphicsQualityPreset { VeryLow, Low, Medium, High };

// How much the picture may cost. At the first start this follows from the device, and then it is the player's choice.
class GraphicsQualityService {
public:
    GraphicsQualityService(LocalCacheService& localCache, Visuals& visuals, const SystemInfoRecommendationInput& device)
        : localCache(localCache), visuals(visuals), RecommendedPreset(RecommendInitialPreset(device)) {}

    static GraphicsQualityPreset RecommendInitialPreset(const SystemInfoRecommendationInput& device);

    // The levels, from the cheapest picture to the best; each preset has one.
    static std::vector<std::string> QualityNames();
    static GraphicsQualityPreset ToPreset(int qualityLevel);  // for a number beyond them: that of the nearest
    static std::string GetQualityName(int qualityLevel) {
        return QualityNames()[static_cast<std::size_t>(ToPreset(qualityLevel))];
    }

    int CurrentLevel() const { return static_cast<int>(current); }
    GraphicsQualityPreset CurrentPreset() const { return current; }
    std::string CurrentName() const { return GetQualityName(CurrentLevel()); }

    // The next picture is drawn that way and, if it is saved, so are those after the next start. False: there is no
    // such level. For a number beyond them, the nearest is taken.
    bool SetQualityLevel(int qualityLevel, bool save = true);
    bool SetQualityLevel(const std::string& qualityName, bool save = true);
    void SetPreset(GraphicsQualityPreset preset) { SetQualityLevel(static_cast<int>(preset)); }
    void ApplyStartupQuality();

private:
    LocalCacheService& localCache;
    Visuals& visuals;
    GraphicsQualityPreset current = GraphicsQualityPreset::High;

public:
    const GraphicsQualityPreset RecommendedPreset;
};
