#include "TerrainBlend.h"

#include <algorithm>
#include <cmath>

#include "engine/Noise.h"

using Surface = TerrainRuleSurface;

namespace {

constexpr float broadBoundaryFadeCells = 2.2f;

float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }
float Lerp(float from, float to, float share) { return from + (to - from) * share; }
float Smoothstep(float value) {
    const float t = Clamp01(value);
    return 3 * t * t - 2 * t * t * t;
}
float Fraction(float value) { return value - std::floor(value); }

// ---- Noise

float GetHashNoise01(float x, float z, int seed) {
    const auto s = static_cast<float>(seed);
    return Fraction(std::sin(s * 0.001f + (s * 0.017f + x) * 12.9898f + (z - s * 0.013f) * 78.233f) * 43758.547f);
}

float GetSmoothNoise01(float x, float z, int seed) {
    const float left = std::floor(x), low = std::floor(z);
    const float right = Smoothstep(x - left), up = Smoothstep(z - low);
    const auto along = [&](float row) {
        return Lerp(GetHashNoise01(left, row, seed), GetHashNoise01(left + 1, row, seed), right);
    };
    return Lerp(along(low), along(low + 1), up);
}

// From -1 to 1; each seed has another landscape.
float GetSignedOrganicNoise(float x, float z, int seed, float rotation) {
    const auto scatter = [](int a, int b) {
        return Fraction(std::sin(static_cast<float>(a) * 12.9898f + static_cast<float>(b) * 78.233f) * 43758.547f);
    };
    const float rotatedX = std::cos(rotation) * x - std::sin(rotation) * z;
    const float rotatedZ = std::sin(rotation) * x + std::cos(rotation) * z;
    const float offsetX = static_cast<float>(seed) * 0.0017f + scatter(seed, seed + 17) * 97.13f;
    const float offsetZ = scatter(seed + 31, seed + 47) * 89.79f - static_cast<float>(seed) * 0.0013f;
    const float coarse = 2 * Noise(rotatedX + offsetX, rotatedZ + offsetZ) - 1;
    const float fine = 2 * Noise(rotatedX * 2.07f + offsetZ * 0.31f, rotatedZ * 2.07f - offsetX * 0.29f) - 1;
    return std::clamp((coarse * 0.78f + fine * 0.22f) * 1.15f, -1.0f, 1.0f);
}

// ---- Distances

// 1 inside a cell, and less the farther away.
float GetCellRectProximityInfluence(Vector2 place, int cellX, int cellZ, float fade) {
    const auto outside = [](float at, int cell) {
        return std::max({static_cast<float>(cell) - at, at - static_cast<float>(cell) - 1, 0.0f});
    };
    return Smoothstep(1 - std::hypot(outside(place.x, cellX), outside(place.y, cellZ)) / std::max(fade, 0.001f));
}

// 0 at the edges of a cell, 1 in its middle.
float GetCellInteriorBlend(Vector2 place, float softCells) {
    const float x = Fraction(place.x), z = Fraction(place.y);
    return Smoothstep(std::min({x, 1 - x, z, 1 - z}) / softCells);
}

}  // namespace

TerrainBlend::TerrainBlend(const ResolvedRuleGrid& grid, const TerrainTextureRuleBlendSettings& settings)
    : grid(grid), settings(settings) {}

Vector2 TerrainBlend::GetBoundaryWarpedCoordinate(float x, float z) const {
    struct Octave {
        float scale, weight;
        int seedX;
        float rotationX;
        int seedZ;
        float rotationZ;
    };
    constexpr Octave octaves[] = {{0.23f, 1, 27183, 0.73f, 27394, 1.37f},
                                  {1.15f, 0.34f, 27284, 2.11f, 27490, 2.79f},
                                  {2.4f, 0.12f, 27584, 3.67f, 27686, 4.23f}};
    constexpr float amplitude = 0.74f / (1 + 0.34f + 0.12f);
    Vector2 warped{x, z};
    for (const Octave& one : octaves) {
        const float ownX = x * one.scale, ownZ = z * one.scale, weight = one.weight * amplitude;
        warped.x += weight * GetSignedOrganicNoise(ownX, ownZ, one.seedX, one.rotationX);
        warped.y += weight * GetSignedOrganicNoise(ownX, ownZ, one.seedZ, one.rotationZ);
    }
    constexpr float edge = 0.001f;
    return {std::clamp(warped.x, edge, static_cast<float>(grid.columns) - edge),
            std::clamp(warped.y, edge, static_cast<float>(grid.rows) - edge)};
}

TerrainWeights TerrainBlend::At(float x, float z) const {
    const Vector2 place = GetBoundaryWarpedCoordinate(x, z);
    const int centerX = static_cast<int>(place.x), centerZ = static_cast<int>(place.y);
    const Surface center = grid.GetCell(centerX, centerZ);
    TerrainWeights weights;
    if (center != Surface::Road && IsSameAround(centerX, centerZ)) {  // most of a town, and there is nothing to mix
        AddSurfaceWeight(weights, 1, place, centerX, centerZ);
        return weights;
    }
    const int reach = std::max(1, static_cast<int>(std::ceil(settings.NeighborBlendRadius + 0.5f)));
    for (int cellZ = centerZ - reach; cellZ <= centerZ + reach; ++cellZ)
        for (int cellX = centerX - reach; cellX <= centerX + reach; ++cellX) {
            if (grid.GetCell(cellX, cellZ) == Surface::None) continue;
            const float influence = GetCellInfluence(place, centerX, centerZ, cellX, cellZ);
            if (influence > 0) AddSurfaceWeight(weights, influence, place, cellX, cellZ);
        }
    const auto near = GetSurfaceProximityContext(place, centerX, centerZ, 0);
    const auto broad = GetSurfaceProximityContext(place, centerX, centerZ, broadBoundaryFadeCells);
    ApplyOutdoorGrassBoundaryBias(weights, place, center, near, broad);
    ApplyRoadTransitionBias(weights, place, center, near, broad);
    return weights;
}

// As far as anything that this class asks for
bool TerrainBlend::IsSameAround(int centerX, int centerZ) const {
    const Surface center = grid.GetCell(centerX, centerZ);
    const int reach =
        static_cast<int>(std::ceil(settings.RoadFadeCells + settings.NeighborBlendRadius + 1 + broadBoundaryFadeCells));
    const int left = std::max(centerX - reach, 0), right = std::min(centerX + reach + 1, grid.columns);
    for (int z = std::max(centerZ - reach, 0); z < std::min(centerZ + reach + 1, grid.rows); ++z) {
        const auto row = grid.surfaces.begin() + z * grid.columns;
        if (std::any_of(row + left, row + right, [&](Surface one) { return one != center; })) return false;
    }
    return true;
}

float TerrainBlend::GetCellInfluence(Vector2 place, int centerX, int centerZ, int cellX, int cellZ) const {
    const float away =
        std::hypot(place.x - static_cast<float>(cellX) - 0.5f, place.y - static_cast<float>(cellZ) - 0.5f);
    const float interior = GetCellInteriorBlend(place, 0.46f);
    if (cellX == centerX && cellZ == centerZ)
        return Lerp(1, settings.CurrentCellBoost, std::min(Smoothstep(1 - away / 0.70710683f), interior));
    const float near = Smoothstep(1 - std::max(away - 0.5f, 0.0f) / settings.NeighborBlendRadius);
    return settings.NeighborBlend * near * (1 + 0.32f * (1 - interior));
}

// ---- What a cell adds

void TerrainBlend::AddSurfaceWeight(TerrainWeights& weights, float influence, Vector2 place, int cellX,
                                    int cellZ) const {
    switch (grid.GetCell(cellX, cellZ)) {
        case Surface::Grass: weights.grass += settings.GrassStrength * influence; break;
        case Surface::Outdoor: weights.ground += settings.OutdoorStrength * influence; break;
        case Surface::Indoor: weights.sidewalk += settings.IndoorStrength * influence; break;
        case Surface::Road: AddRoadWeight(weights, influence, place, cellX, cellZ); break;
        case Surface::None: break;
    }
}

// Paved in the middle and bare at the edges; grass grows into it, and what is lonely was never paved.
void TerrainBlend::AddRoadWeight(TerrainWeights& weights, float influence, Vector2 place, int cellX, int cellZ) const {
    const float core = GetRoadCore(cellX, cellZ);
    const auto [byGrass, byOutdoor, byRoad] =
        GetProximity(place, cellX, cellZ, settings.RoadFadeCells + 1, settings.RoadFadeCells);
    const float edge = std::max(byGrass, byOutdoor);

    float paved = Lerp(settings.RoadEdgeSidewalk, settings.RoadCenterSidewalk, core);
    paved = Lerp(paved, 0.04f, byOutdoor);
    paved = Lerp(paved, 0.02f, byGrass);
    const float lonely = 0.25f * (byGrass < byOutdoor ? 0.04f : 0.02f);
    paved = Lerp(paved, std::min(paved, lonely), (1 - core) * edge);

    float bare = Lerp(settings.RoadEdgeGround, settings.RoadCenterGround, core);
    bare += edge * (1 - paved - bare);

    const float weight = influence * settings.RoadStrength;
    const float overgrown = byGrass * 0.46f;
    const float rest = weight * (1 - overgrown) / std::max(paved + bare, 0.0001f);
    weights.grass += weight * overgrown;
    weights.sidewalk += rest * paved;
    weights.ground += rest * bare;
}

float TerrainBlend::GetRoadCore(int cellX, int cellZ) const {
    const int neighbours =
        IsRoad(cellX - 1, cellZ) + IsRoad(cellX + 1, cellZ) + IsRoad(cellX, cellZ - 1) + IsRoad(cellX, cellZ + 1);
    const int reach = std::max(1, static_cast<int>(std::ceil(settings.RoadFadeCells)));
    float edge = settings.RoadFadeCells;
    for (int z = -reach; z <= reach; ++z)
        for (int x = -reach; x <= reach; ++x)
            if (!IsRoad(cellX + x, cellZ + z))
                edge = std::min(edge, std::hypot(static_cast<float>(x), static_cast<float>(z)));
    return Smoothstep(std::min(Clamp01((static_cast<float>(neighbours) - 1) * 0.5f), edge / settings.RoadFadeCells));
}

// ---- What lies near changes the mixture

TerrainBlend::SurfaceProximityContext TerrainBlend::GetProximity(Vector2 place, int centerX, int centerZ, float reach,
                                                                 float fade) const {
    SurfaceProximityContext found;
    const int cells = std::max(1, static_cast<int>(std::ceil(reach)));
    for (int z = centerZ - cells; z <= centerZ + cells; ++z)
        for (int x = centerX - cells; x <= centerX + cells; ++x) {
            const Surface surface = grid.GetCell(x, z);
            if (surface == Surface::None || surface == Surface::Indoor) continue;
            float& nearest = surface == Surface::Grass     ? found.grass
                             : surface == Surface::Outdoor ? found.outdoor
                                                           : found.road;
            if (nearest < 1) nearest = std::max(nearest, GetCellRectProximityInfluence(place, x, z, fade));
        }
    return found;
}

TerrainBlend::SurfaceProximityContext TerrainBlend::GetSurfaceProximityContext(Vector2 place, int centerX, int centerZ,
                                                                               float extra) const {
    return GetProximity(place, centerX, centerZ, settings.RoadFadeCells + settings.NeighborBlendRadius + 1 + extra,
                        extra + std::max(settings.NeighborBlendRadius, settings.RoadFadeCells) + 0.75f);
}

// Bare patches in the grass beside bare ground
void TerrainBlend::ApplyOutdoorGrassBoundaryBias(TerrainWeights& weights, Vector2 place, Surface center,
                                                 const SurfaceProximityContext& near,
                                                 const SurfaceProximityContext& broad) const {
    if (center != Surface::Grass && center != Surface::Outdoor) return;
    const float here = Smoothstep(near.grass * near.outdoor);
    const float around = Clamp01(Smoothstep(broad.grass * broad.outdoor) - 0.55f * here);
    if (here <= 0 && around <= 0) return;
    const float total = std::max(weights.Sum(), 0.0001f);
    const float patchy = 0.72f + 0.56f * GetSmoothNoise01(0.95f * place.x + 13.17f, 0.95f * place.y - 5.43f, 27802);
    const float side = center == Surface::Grass ? 1 : 0.58f;
    weights.ground += side * patchy * (here * total * 0.38f + around * total * 0.14f);
    if (center == Surface::Grass) weights.grass *= (1 - 0.14f * here) * (1 - 0.06f * around);
}

// Roads lose their paving towards the edge, and wear out the grass around them.
void TerrainBlend::ApplyRoadTransitionBias(TerrainWeights& weights, Vector2 place, Surface center,
                                           const SurfaceProximityContext& near,
                                           const SurfaceProximityContext& broad) const {
    if (near.road <= 0 && broad.road <= 0) return;
    const float byGrass = Smoothstep(near.grass * near.road);
    const float edge = std::max(byGrass, Smoothstep(near.outdoor * near.road));
    const float around = Clamp01(Smoothstep(broad.road * broad.grass) - 0.55f * byGrass);
    const float total = std::max(weights.Sum(), 0.0001f);
    if (edge > 0) {
        weights.sidewalk *= Lerp(1 - 0.76f * edge, 0.12f, byGrass);
        if (center != Surface::Grass) weights.ground += edge * total * 0.78f;
        if (center == Surface::Road) weights.grass += byGrass * total * 0.34f;
    }
    if (center == Surface::Grass && around > 0) {
        const float patchy = 0.78f + 0.44f * GetSmoothNoise01(0.62f * place.x - 9.71f, 0.62f * place.y + 4.19f, 27994);
        weights.ground += around * total * 0.16f * patchy;
        weights.grass *= 1 - 0.06f * around;
    }
}
