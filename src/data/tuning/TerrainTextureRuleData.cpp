#include "data/tuning/TerrainTextureRuleData.h"

#include <algorithm>
#include <numeric>

#include "data/tuning/TerrainTextureRuleBakeData.h"
#include "engine/Cryptography.h"
#include "engine/Fields.h"
#include "engine/Format.h"
#include "engine/Rounding.h"

using Surface = TerrainRuleSurface;

static const Registered<TerrainTextureRuleData> registeredTerrainTextureRuleData;

void TerrainRuleStateCondition::Authored(Fields& field) {
    field("_placeType", placeType);
    field("_minState", minState);
    field("_maxState", maxState);
}

bool TerrainRuleStateCondition::Matches(const GetPlaceState& getState) const {
    if (placeType == PlaceType::None || !getState) return true;
    const int state = getState(placeType);
    return state >= minState && state <= maxState;
}

bool AllMatch(const std::vector<TerrainRuleStateCondition>& conditions, const GetPlaceState& getState) {
    return std::ranges::all_of(conditions, [&](const auto& one) { return one.Matches(getState); });
}

// ---- Layers

static std::size_t CellCount(int columns, int rows) {
    return static_cast<std::size_t>(std::max(columns, 1)) * std::max(rows, 1);
}

void TerrainRuleLayerData::Authored(Fields& field) {
    field("_name", name);
    field("_baseLayer", baseLayer);
    field("_priority", priority);
    field("_conditions", conditions);
    std::string encoded;  // as Base64
    field("_encodedCells", encoded, Required);
    cells = DecodeCellsRle(FromBase64(encoded));
}

void TerrainRuleLayerData::EnsureValid(int columns, int rows) {
    if (name.find_first_not_of(' ') == std::string::npos) name = baseLayer ? "Base" : "Rule Layer";
    Resize(columns, rows, baseLayer ? Surface::Grass : Surface::None);
}

bool TerrainRuleLayerData::UsesPlace(PlaceType place) const {
    return std::ranges::count(conditions, place, &TerrainRuleStateCondition::placeType) > 0;
}

Surface TerrainRuleLayerData::GetCell(int x, int z, int columns, int rows) const {
    if (x < 0 || z < 0 || x >= columns || z >= rows) return Surface::None;
    const auto index = static_cast<std::size_t>(x) + static_cast<std::size_t>(z) * columns;
    if (index < cells.size()) return cells[index];
    return baseLayer ? Surface::Grass : Surface::None;
}

void TerrainRuleLayerData::SetCell(int x, int z, int columns, int rows, Surface surface) {
    if (x < 0 || z < 0 || x >= columns || z >= rows) return;
    EnsureValid(columns, rows);
    cells[x + z * columns] = baseLayer && surface == Surface::None ? Surface::Grass : surface;
}

void TerrainRuleLayerData::Clear(int columns, int rows, Surface surface) {
    cells.assign(CellCount(columns, rows), baseLayer && surface == Surface::None ? Surface::Grass : surface);
}

void TerrainRuleLayerData::Resize(int columns, int rows, Surface fresh) {
    if (cells.size() == CellCount(columns, rows)) return;
    const std::vector<Surface> old = std::exchange(cells, std::vector<Surface>(CellCount(columns, rows), fresh));
    if (old.empty()) return;
    const int oldColumns = RoundHalfEven(std::sqrt(static_cast<double>(old.size())));
    const int oldRows = static_cast<int>(old.size()) / oldColumns;
    for (int z = 0; z < std::min(oldRows, rows); ++z)
        std::copy_n(old.begin() + z * oldColumns, std::min(oldColumns, columns), cells.begin() + z * columns);
}

std::string TerrainRuleLayerData::EncodeCellsRle(const std::vector<Surface>& cells) {
    std::string encoded;
    for (std::size_t i = 0, next; i < cells.size(); i = next) {
        for (next = i + 1; next < cells.size() && cells[next] == cells[i] && next - i < 65535;) ++next;
        for (const std::size_t byte : {static_cast<std::size_t>(cells[i]), (next - i) & 255, (next - i) >> 8})
            encoded += static_cast<char>(byte);
    }
    return encoded;
}

std::vector<Surface> TerrainRuleLayerData::DecodeCellsRle(std::string_view encoded) {
    std::vector<Surface> cells;
    for (; encoded.size() >= 3; encoded.remove_prefix(3)) {
        const auto byte = [&](int i) { return static_cast<unsigned char>(encoded[i]); };
        const Surface surface{byte(0)};
        cells.insert(cells.end(), byte(1) + byte(2) * 256, IsDefined(surface) ? surface : Surface::None);
    }
    return cells;
}

// ---- All layers

void TerrainTextureRuleData::Authored(Fields& field) {
    std::vector<int> size{columns, rows}, tape(4);
    field("_gridSize", size, Required);
    field("_worldCellSize", worldCellSize, Required);
    field("_grassTerrainLayer", grassTerrainLayer, Required);
    field("_groundTerrainLayer", groundTerrainLayer, Required);
    field("_sidewalkTerrainLayer", sidewalkTerrainLayer, Required);
    field("_maskingTapeTerrainLayer", maskingTapeTerrainLayer);
    field("_blendSettings", blendSettings);
    field("_ruleLayers", ruleLayers, Required);
    field("_maskingTape", tape);
    size.resize(2);
    tape.resize(4);
    columns = size[0];
    rows = size[1];
    maskingTape = {tape[0], tape[1], tape[2], tape[3]};
    EnsureValid();
}

void TerrainTextureRuleData::EnsureValid() {
    worldCellSize = std::max(worldCellSize, 0.25f);
    columns = std::max(columns, 1);
    rows = std::max(rows, 1);
    blendSettings.EnsureValid();
    if (ruleLayers.empty()) ruleLayers.emplace_back();
    for (TerrainRuleLayerData& layer : ruleLayers) layer.EnsureValid(columns, rows);
    maskingTape.IsEmpty() ? ClearMaskingTape() : SetMaskingTape(maskingTape);
}

void TerrainTextureRuleData::Resize(int newColumns, int newRows, float newCellSize) {
    columns = newColumns;
    rows = newRows;
    worldCellSize = newCellSize;
    EnsureValid();
}

void TerrainTextureRuleData::ResizeFromTerrain(const TerrainData& terrain, float newCellSize) {
    const float cell = std::max(newCellSize, 0.25f);
    Resize(static_cast<int>(std::ceil(terrain.size.x / cell)), static_cast<int>(std::ceil(terrain.size.y / cell)),
           cell);
}

TerrainRuleLayerData& TerrainTextureRuleData::AddLayer(const std::string& name) {
    EnsureValid();
    TerrainRuleLayerData& layer = ruleLayers.emplace_back();
    layer.name = name;
    layer.baseLayer = false;
    layer.priority = static_cast<int>(ruleLayers.size()) - 1;
    layer.EnsureValid(columns, rows);
    return layer;
}

void TerrainTextureRuleData::RemoveLayer(int index) {
    if (index > 0 && index < std::ssize(ruleLayers)) ruleLayers.erase(ruleLayers.begin() + index);
}

void TerrainTextureRuleData::SetMaskingTape(TerrainRect cells) {
    const auto clamp = [](int& begin, int& length, int all) {
        const int first = std::min(begin, begin + length), last = std::max(begin, begin + length);
        begin = std::clamp(first, 0, all - 1);
        length = std::clamp(last, begin + 1, all) - begin;
    };
    clamp(cells.x, cells.width, columns);
    clamp(cells.y, cells.height, rows);
    maskingTape = cells;
}

bool TerrainTextureRuleData::UsesPlace(PlaceType place) const {
    return std::ranges::any_of(ruleLayers, [&](const TerrainRuleLayerData& layer) { return layer.UsesPlace(place); });
}

TerrainTextureRuleData::Layers TerrainTextureRuleData::Sorted(Layers layers) {
    std::ranges::sort(layers, {}, [](const TerrainRuleLayerData* layer) { return std::pair(layer->priority, layer); });
    return layers;
}

TerrainTextureRuleData::Layers TerrainTextureRuleData::GetActiveLayers(const GetPlaceState& getState) const {
    Layers active;
    for (const TerrainRuleLayerData& layer : ruleLayers)
        if (layer.IsActive(getState)) active.push_back(&layer);
    return Sorted(std::move(active));
}

TerrainTextureRuleData::Layers TerrainTextureRuleData::GetLayersByIndices(const std::vector<int>& indices) const {
    Layers layers;
    for (int i = 0; i < std::ssize(ruleLayers); ++i)
        if (std::ranges::count(indices, i)) layers.push_back(&ruleLayers[i]);
    return Sorted(std::move(layers));
}

Surface TerrainTextureRuleData::ResolveSurface(const Layers& layers, int x, int z) const {
    for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer)
        if (const Surface surface = (*layer)->GetCell(x, z, columns, rows); surface != Surface::None) return surface;
    return Surface::Grass;
}

ResolvedRuleGrid TerrainTextureRuleData::BuildResolvedGrid(const Layers& layers) const {
    ResolvedRuleGrid grid{columns, rows, {}};
    for (int z = 0; z < rows; ++z)
        for (int x = 0; x < columns; ++x) grid.surfaces.push_back(ResolveSurface(layers, x, z));
    return grid;
}

// ---- Hashes

std::string TerrainTextureRuleData::ComputeRuntimeRuleHash() const {
    std::string text = SharedText("Runtime") + "LayerCount=" + std::to_string(ruleLayers.size()) + "|";
    for (int i = 0; i < std::ssize(ruleLayers); ++i) text += LayerText(i);
    return ToHex(Sha256(text));
}

std::string TerrainTextureRuleData::ComputeBaseBakeHash() const {
    return ToHex(Sha256(SharedText("Base") + LayerText(0)));
}

std::string TerrainTextureRuleData::ComputeLayerPatchHash(int layerIndex, const std::string& baseBakeHash,
                                                          const TerrainRect& rect) const {
    return ToHex(Sha256(SharedText("Patch") +
                        Format("BaseHash={0}|LayerIndex={1}|Rect={2},{3},{4},{5}|",
                               {baseBakeHash, layerIndex, rect.x, rect.y, rect.width, rect.height}) +
                        LayerText(layerIndex)));
}

std::string TerrainTextureRuleData::GetTerrainLayerSignature() const {
    const auto named = [](const std::string& name) { return name.empty() ? "<null>" : name; };
    return Format("Grass={0}|Ground={1}|Sidewalk={2}|MaskingTape={3}|",
                  {named(grassTerrainLayer), named(groundTerrainLayer), named(sidewalkTerrainLayer),
                   named(maskingTapeTerrainLayer)});
}

std::string TerrainTextureRuleData::SharedText(const char* scope) const {
    const TerrainRect& tape = maskingTape;
    std::string text =
        Format("Scope={0}|BakeVersion={1}|PatchMaskThreshold={2}|AlphaResolution={3}|PatchMargin={4}|",
               {scope, TerrainTextureRuleBakeData::CurrentBakeVersion,
                TerrainTextureRuleBakeData::PatchMaskDifferenceThreshold, TerrainData::alphamapResolution,
                TerrainTextureRuleBakeData::RuntimeBakePatchMarginCells}) +
        Format("Grid={0}x{1}|WorldCell={2}|MaskingTape=", {columns, rows, worldCellSize}) +
        (tape.IsEmpty() ? "<none>" : Format("{0},{1},{2},{3}", {tape.x, tape.y, tape.width, tape.height})) + "|" +
        GetTerrainLayerSignature() + "Blend=";
    const char* comma = "";
    for (const float value : blendSettings.Values()) text += std::exchange(comma, ",") + TextValue(value).Write();
    return text + "|";
}

std::string TerrainTextureRuleData::LayerText(int index) const {
    std::string text = "Layer[" + std::to_string(index) + "]=";
    if (index < 0 || index >= std::ssize(ruleLayers)) return text + "<null>|";
    const TerrainRuleLayerData& layer = ruleLayers[index];
    text += Format("{0},{1},{2},Conditions={3}:",
                   {layer.name, layer.baseLayer ? 1 : 0, layer.priority, layer.conditions.size()});
    for (const TerrainRuleStateCondition& one : layer.conditions)
        text += Format("{0}/{1}/{2};", {static_cast<int>(one.placeType), one.minState, one.maxState});
    text += "Cells=";
    for (const Surface cell : layer.cells)
        text += cell == Surface::None ? "255," : std::string{char('0' + int(cell)), ','};
    return text + "|";
}
