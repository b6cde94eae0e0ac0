#pragma once
#include "data/tuning/TerrainTextureRuleData.h"
#include "engine/Event.h"
#include "engine/Tasks.h"
#include "engine/Vector3.h"

class Scene;
class UserCacheService;
struct Ground;

// Paints the ground of the town. When something is built that changes it, the new floor is laid from left to right, so
// that one sees the shop grow.
class TerrainTextureRuleRuntimeApplicator {
public:
    // `corner` is the place of the first cell in the world.
    void Initialize(Scene& town, const TerrainTextureRuleData& rules, Vector3 corner, UserCacheService& userCache);
    void CleanUp();

    // In a mine, one sees another ground.
    void Show() const;

    bool IsPaved(Vector3 place) const;  // the floor of the shop is

    static Ground Paint(const TerrainTextureRuleData& rules, const std::vector<TerrainRuleSurface>& surfaces,
                        Vector3 corner);

private:
    void Apply();
    Task<> Lay(std::shared_ptr<const Ground> next);
    void Take(std::shared_ptr<const Ground> next);

    Scene* scene = nullptr;
    const TerrainTextureRuleData* ruleData = nullptr;
    UserCacheService* user = nullptr;
    Vector3 firstCorner;
    std::vector<TerrainRuleSurface> painted;
    std::shared_ptr<const Ground> ground;
    Running laying;
    Subscription placeChanged;
};
