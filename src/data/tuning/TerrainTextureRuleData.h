#pragma once
#include <functional>
#include <vector>

#include "data/names/PlaceType.h"
#include "data/tuning/TerrainData.h"
#include "data/tuning/TerrainTextureRuleBlendSettings.h"

class Fields;

// What the ground of the town is like at a place. `None` shows what lies below.
NAMED_ENUM(TerrainRuleSurface, Grass = 0, Outdoor = 1, Indoor = 2, Road = 3, None = 255);

using GetPlaceState = std::function<int(PlaceType)>;  // without one, every condition holds

// So is the ground, from one state of a place to another.
struct TerrainRuleStateCondition {
    void Authored(Fields& field);
    bool Matches(const GetPlaceState& getState) const;

    PlaceType placeType = PlaceType::None;
    int minState = 1;
    int maxState = 2147483647;
};

bool AllMatch(const std::vector<TerrainRuleStateCondition>& conditions, const GetPlaceState& getState);

// Some of the ground, there while its conditions hold. The first layer lies under all others, everywhere and always.
struct TerrainRuleLayerData {
    void Authored(Fields& field);
    void EnsureValid(int columns, int rows);

    bool IsActive(const GetPlaceState& getState) const { return baseLayer || AllMatch(conditions, getState); }
    bool UsesPlace(PlaceType place) const;

    // Outside there is `None`.
    TerrainRuleSurface GetCell(int x, int z, int columns, int rows) const;
    void SetCell(int x, int z, int columns, int rows, TerrainRuleSurface surface);
    void Clear(int columns, int rows, TerrainRuleSurface surface);
    void Resize(int columns, int rows, TerrainRuleSurface fresh);  // a map that was no square is mixed up

    // Runs of equal cells, in three bytes each: the surface, and how many, the low byte first.
    static std::string EncodeCellsRle(const std::vector<TerrainRuleSurface>& cells);
    static std::vector<TerrainRuleSurface> DecodeCellsRle(std::string_view encoded);

    std::string name = "Base";
    bool baseLayer = true;
    int priority = 0;  // over those with less; of equal ones, the later layer lies above
    std::vector<TerrainRuleStateCondition> conditions;
    std::vector<TerrainRuleSurface> cells;  // row by row
};

// All cells as they are at one moment.
struct ResolvedRuleGrid {
    TerrainRuleSurface GetCell(int x, int z) const {
        return x < 0 || z < 0 || x >= columns || z >= rows ? TerrainRuleSurface::None : surfaces[x + z * columns];
    }

    int columns = 1;
    int rows = 1;
    std::vector<TerrainRuleSurface> surfaces;
};

// The ground of the town in coarse cells, in layers that come and go with what the player builds. Designers paint it in
// advance (see TerrainTextureRuleBakeData); hashes of all that matters for that tell whether they have to do it again.
struct TerrainTextureRuleData {
    using Layers = std::vector<const TerrainRuleLayerData*>;

    void Authored(Fields& field);
    void EnsureValid();

    void Resize(int newColumns, int newRows, float newCellSize);
    void ResizeFromTerrain(const TerrainData& terrain, float newCellSize);
    TerrainRuleLayerData& AddLayer(const std::string& name);  // above all others
    void RemoveLayer(int index);                              // the base stays
    void SetMaskingTape(TerrainRect cells);
    void ClearMaskingTape() { maskingTape = {}; }

    bool UsesPlace(PlaceType place) const;
    Layers GetActiveLayers(const GetPlaceState& getState) const;       // the lowest first
    Layers GetLayersByIndices(const std::vector<int>& indices) const;  // the same for these; there may be fewer
    TerrainRuleSurface ResolveSurface(const Layers& layers, int x, int z) const;
    ResolvedRuleGrid BuildResolvedGrid(const Layers& layers) const;

    std::string ComputeRuntimeRuleHash() const;
    std::string ComputeBaseBakeHash() const;
    std::string ComputeLayerPatchHash(int layerIndex, const std::string& baseBakeHash, const TerrainRect& rect) const;
    std::string GetTerrainLayerSignature() const;

    int columns = 200;
    int rows = 200;
    float worldCellSize = 1;  // m
    std::string grassTerrainLayer, groundTerrainLayer, sidewalkTerrainLayer, maskingTapeTerrainLayer;
    TerrainTextureRuleBlendSettings blendSettings;
    std::vector<TerrainRuleLayerData> ruleLayers;
    TerrainRect maskingTape;  // in cells; kept for designers, nothing paints it

private:
    static Layers Sorted(Layers layers);
    std::string SharedText(const char* scope) const;
    std::string LayerText(int index) const;
};
