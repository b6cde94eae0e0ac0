#pragma once
#include <vector>

class Fields;

// How the paints of neighbouring cells mix. Sizes count in cells.
struct TerrainTextureRuleBlendSettings {
    void Authored(Fields& field);

    bool IsUnset() const;  // nothing in it is above 0
    void EnsureValid();
    static void NormalizePair(float& a, float& b, float fallbackA, float fallbackB);  // they add up to 1

    std::vector<float> Values() const;  // in this order

    float GrassStrength = 0.9f;
    float OutdoorStrength = 1;
    float IndoorStrength = 0.68f;
    float RoadStrength = 0.55f;
    float CurrentCellBoost = 2.25f;  // of the cell in which a texel lies
    float NeighborBlend = 0.45f;
    float NeighborBlendRadius = 1.5f;
    float RoadFadeCells = 1.5f;       // how wide the edge of a road is
    float RoadCenterSidewalk = 0.7f;  // how much of a road is paved deep inside it, and how much is bare ground
    float RoadCenterGround = 0.3f;
    float RoadEdgeSidewalk = 0.18f;
    float RoadEdgeGround = 0.82f;
};
