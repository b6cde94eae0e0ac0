#pragma once
#include "data/tuning/TerrainTextureRuleData.h"

// How much of each paint lies at a place. They need not add up to anything.
struct TerrainWeights {
    float Sum() const { return grass + ground + sidewalk; }
    TerrainWeights operator*(float factor) const { return {grass * factor, ground * factor, sidewalk * factor}; }
    void operator+=(const TerrainWeights& other) {
        grass += other.grass;
        ground += other.ground;
        sidewalk += other.sidewalk;
    }

    float grass = 0;
    float ground = 0;
    float sidewalk = 0;
};

// Mixes the paints of cells, so that borders are soft, roads wear out at their edges, and nothing runs straight along
// the cells. Places and distances count in cells from the grid's corner.
class TerrainBlend {
public:
    TerrainBlend(const ResolvedRuleGrid& grid, const TerrainTextureRuleBlendSettings& settings);

    TerrainWeights At(float x, float z) const;

    // Moves a place to and fro: what lies there then is seen here.
    Vector2 GetBoundaryWarpedCoordinate(float x, float z) const;

    float GetCellInfluence(Vector2 place, int centerX, int centerZ, int cellX, int cellZ) const;
    float GetRoadCore(int cellX, int cellZ) const;  // from 0 at a road's edge to 1 deep inside it

private:
    struct SurfaceProximityContext {
        float grass = 0, outdoor = 0, road = 0;  // 1: it is right here
    };

    bool IsRoad(int x, int z) const { return grid.GetCell(x, z) == TerrainRuleSurface::Road; }
    bool IsSameAround(int centerX, int centerZ) const;
    SurfaceProximityContext GetProximity(Vector2 place, int centerX, int centerZ, float reach, float fade) const;
    SurfaceProximityContext GetSurfaceProximityContext(Vector2 place, int centerX, int centerZ, float extra) const;

    void AddSurfaceWeight(TerrainWeights& weights, float influence, Vector2 place, int cellX, int cellZ) const;
    void AddRoadWeight(TerrainWeights& weights, float influence, Vector2 place, int cellX, int cellZ) const;
    void ApplyOutdoorGrassBoundaryBias(TerrainWeights& weights, Vector2 place, TerrainRuleSurface center,
                                       const SurfaceProximityContext& near, const SurfaceProximityContext& broad) const;
    void ApplyRoadTransitionBias(TerrainWeights& weights, Vector2 place, TerrainRuleSurface center,
                                 const SurfaceProximityContext& near, const SurfaceProximityContext& broad) const;

    const ResolvedRuleGrid& grid;
    const TerrainTextureRuleBlendSettings settings;
};
