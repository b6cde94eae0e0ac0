#pragma once
#include <functional>
#include <vector>

#include "data/names/PlaceType.h"

class Fields;

// What the ground of the town is like at a place. `None` shows what lies below.
NAMED_ENUM(TerrainRuleSurface, Grass = 0, Outdoor = 1, Indoor = 2, Road = 3, None = 255);

// So is the ground, from one state of a place to another.
struct TerrainRuleStateCondition {
    void Authored(Fields& field);
    bool Matches(const std::function<int(PlaceType)>& getState) const;

    PlaceType placeType = PlaceType::None;
    int minState = 1;
    int maxState = 2147483647;
};

struct TerrainRuleLayerData {
    void Authored(Fields& field);
    bool IsActive(const std::function<int(PlaceType)>& getState) const;

    std::string name;
    bool baseLayer = false;
    int priority = 0;  // over those with less
    std::vector<TerrainRuleStateCondition> conditions;
    std::vector<TerrainRuleSurface> cells;  // row by row
};

// The ground of the town in coarse cells, in layers that come and go with what the player builds.
struct TerrainTextureRuleData {
    void Authored(Fields& field);

    bool UsesPlace(PlaceType place) const;

    // All cells as they are now.
    std::vector<TerrainRuleSurface> ResolveSurfaces(const std::function<int(PlaceType)>& getState) const;

    int columns = 1;
    int rows = 1;
    float worldCellSize = 1;  // m
    std::vector<TerrainRuleLayerData> ruleLayers;
};
