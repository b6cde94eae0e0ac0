#pragma once
#include "data/tuning/TerrainTextureRuleBakeData.h"
#include "engine/Event.h"
#include "engine/Tasks.h"
#include "engine/Vector3.h"

class Scene;
class UserCacheService;
struct Ground;

// Shows the ground of the town as it was painted in advance, with patches for what is built. When something changes it,
// the new floor is laid from left to right, so that one sees the shop grow.
//
// Without a bake that fits the rules it paints the ground itself: plainer, and slower.
class TerrainTextureRuleRuntimeApplicator {
public:
    void Initialize(Scene& town, const TerrainData& terrainData, const TerrainTextureRuleData& rules,
                    TerrainTextureRuleBakeData bake, UserCacheService& userCache);
    void CleanUp();

    // In a mine, one sees another ground.
    void Show() const;

    bool IsPaved(Vector3 place) const;  // the floor of the shop is

    // Unpacks the base. If the bake is no good for this terrain and its rules, `message` says why.
    static bool TryPrepareBake(const TerrainData& terrainData, const TerrainTextureRuleData& rules,
                               const TerrainTextureRuleBakeData& bake, std::string& alphaBytes, std::string& message);

private:
    void Apply();
    Ground Blank() const;
    bool TryApplyBake(Ground& fresh);
    void Paint(Ground& fresh) const;
    Task<> Lay(std::shared_ptr<const Ground> next);
    void Take(std::shared_ptr<const Ground> next);

    Scene* scene = nullptr;
    const TerrainData* terrain = nullptr;
    const TerrainTextureRuleData* ruleData = nullptr;
    UserCacheService* user = nullptr;
    TerrainTextureRuleBakeData bakeData;
    std::string baseAlphaBytes;  // none: there is no bake
    std::string workingAlphaBytes;
    TerrainRect activePatchBounds;

    TerrainTextureRuleData::Layers layers;  // those that one sees
    std::shared_ptr<const Ground> ground;   // as one sees it
    std::shared_ptr<const Ground> whole;    // as it will be once the new floor lies
    Running laying;
    Subscription placeChanged;
};
