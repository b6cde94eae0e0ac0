#pragma once
#include "data/TerrainTextureRuleData.h"
#include "engine/Event.h"
#include "engine/Vector3.h"

class Palette;
class UserCacheService;
class Visuals;
struct Ground;

// Paints the ground of the town, and paints it anew when something is built that changes it.
class TerrainTextureRuleRuntimeApplicator {
public:
    // `corner` is the place of the first cell in the world.
    void Initialize(Visuals& worldVisuals, const Palette& palette, const TerrainTextureRuleData& rules, Vector3 corner,
                    UserCacheService& userCache);
    void CleanUp();

    // In a mine, one sees another ground.
    void Show() const;

    static Ground Paint(const TerrainTextureRuleData& rules, const std::vector<TerrainRuleSurface>& surfaces,
                        Vector3 corner);

private:
    void Apply();

    Visuals* visuals = nullptr;
    const Palette* colours = nullptr;
    const TerrainTextureRuleData* ruleData = nullptr;
    UserCacheService* user = nullptr;
    Vector3 firstCorner;
    std::vector<TerrainRuleSurface> painted;
    std::shared_ptr<const Ground> ground;
    Subscription placeChanged;
};
