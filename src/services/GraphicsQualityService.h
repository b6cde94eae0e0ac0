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

    GraphicsQualityPreset CurrentPreset() const { return current; }
    std::string CurrentName() const;

    // The next picture is drawn that way, and so are those after the next start.
    void SetPreset(GraphicsQualityPreset preset);
    void ApplyStartupQuality();

private:
    LocalCacheService& localCache;
    Visuals& visuals;
    GraphicsQualityPreset current = GraphicsQualityPreset::High;

public:
    const GraphicsQualityPreset RecommendedPreset;
};
