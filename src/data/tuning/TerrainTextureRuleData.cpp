#include "data/tuning/TerrainTextureRuleData.h"

#include <sstream>

#include "engine/Fields.h"

static const Registered<TerrainTextureRuleData> registered;

void TerrainRuleStateCondition::Authored(Fields& field) {
    field("_placeType", placeType);
    field("_minState", minState);
    field("_maxState", maxState);
}

bool TerrainRuleStateCondition::Matches(const std::function<int(PlaceType)>& getState) const {
    if (placeType == PlaceType::None) return true;
    const int state = getState(placeType);
    return state >= minState && state <= maxState;
}

void TerrainRuleLayerData::Authored(Fields& field) {
    field("_name", name);
    field("_baseLayer", baseLayer);
    field("_priority", priority);
    field("_conditions", conditions);
    std::string runs;  // "Grass 998 Outdoor 4"
    field("_encodedCells", runs, Required);
    std::istringstream words(runs);
    words.imbue(std::locale::classic());
    std::string surface;
    for (std::size_t count; words >> surface >> count;)
        cells.insert(cells.end(), count, FromText<TerrainRuleSurface>(surface).value_or(TerrainRuleSurface::None));
}

bool TerrainRuleLayerData::IsActive(const std::function<int(PlaceType)>& getState) const {
    return baseLayer || std::ranges::all_of(conditions, [&](const auto& one) { return one.Matches(getState); });
}

void TerrainTextureRuleData::Authored(Fields& field) {
    std::vector<int> size{columns, rows};
    field("_gridSize", size, Required);
    field("_worldCellSize", worldCellSize, Required);
    field("_ruleLayers", ruleLayers, Required);
    size.resize(2);
    columns = std::max(size[0], 1);
    rows = std::max(size[1], 1);
    worldCellSize = std::max(worldCellSize, 0.25f);
    for (TerrainRuleLayerData& layer : ruleLayers)
        layer.cells.resize(static_cast<std::size_t>(columns) * rows,
                           layer.baseLayer ? TerrainRuleSurface::Grass : TerrainRuleSurface::None);
}

bool TerrainTextureRuleData::UsesPlace(PlaceType place) const {
    return std::ranges::any_of(ruleLayers, [&](const TerrainRuleLayerData& layer) {
        return std::ranges::count(layer.conditions, place, &TerrainRuleStateCondition::placeType) > 0;
    });
}

std::vector<TerrainRuleSurface> TerrainTextureRuleData::ResolveSurfaces(
    const std::function<int(PlaceType)>& getState) const {
    std::vector<const TerrainRuleLayerData*> active;
    for (const TerrainRuleLayerData& layer : ruleLayers)
        if (layer.IsActive(getState)) active.push_back(&layer);
    std::ranges::sort(active, {}, [](const TerrainRuleLayerData* layer) { return std::pair(layer->priority, layer); });
    std::vector<TerrainRuleSurface> surfaces(static_cast<std::size_t>(columns) * rows, TerrainRuleSurface::Grass);
    for (const TerrainRuleLayerData* layer : active)
        for (std::size_t i = 0; i < surfaces.size(); ++i)
            if (layer->cells[i] != TerrainRuleSurface::None) surfaces[i] = layer->cells[i];
    return surfaces;
}
