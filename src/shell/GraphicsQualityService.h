#pragma once
#include "shell/LocalCacheService.h"
#include "shell/RuntimePerformancePolicy.h"

enum class GraphicsQualityPreset { VeryLow, Low, Medium, High };

// How much the picture may cost. At the first start this follows from the device, and then it is the player's choice.
class GraphicsQualityService {
public:
    GraphicsQualityService(LocalCacheService& localCache, const SystemInfoRecommendationInput& device)
        : localCache(localCache), RecommendedPreset(RecommendInitialPreset(device)) {}

    static GraphicsQualityPreset RecommendInitialPreset(const SystemInfoRecommendationInput& device);

    GraphicsQualityPreset CurrentPreset() const { return current; }
    void SetPreset(GraphicsQualityPreset preset);
    void ApplyStartupQuality();

private:
    LocalCacheService& localCache;
    GraphicsQualityPreset current = GraphicsQualityPreset::High;

public:
    const GraphicsQualityPreset RecommendedPreset;
};
