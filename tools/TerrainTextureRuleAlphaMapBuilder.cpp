#include "TerrainTextureRuleAlphaMapBuilder.h"

#include <algorithm>
#include <cmath>

#include "engine/Format.h"

static constexpr int resolution = TerrainData::alphamapResolution;
static constexpr TerrainRect wholeMap{0, 0, resolution, resolution};
static constexpr int margin = 5;  // texels around a part that are painted, too, because they shine into it

std::string TerrainTextureRuleAlphaMapBuilder::FindFault() const {
    for (const auto& [name, layer] :
         {std::pair("Grass", &ruleData.grassTerrainLayer), std::pair("Ground", &ruleData.groundTerrainLayer),
          std::pair("Sidewalk", &ruleData.sidewalkTerrainLayer)})
        if (!terrain.layers.Contains(*layer))
            return Format("{0} TerrainLayer가 대상 TerrainData 안에 있어야 합니다.", {name});
    return "";
}

// The game draws borders as sharp lines, and those would show the steps of the cells. So each texel is mixed with those
// around it: first along its row, while the map is turned; doing it twice turns it back.
static std::vector<TerrainWeights> Smoothed(const std::vector<TerrainWeights>& map, int width) {
    constexpr float softness = 2;  // texels
    const int height = static_cast<int>(map.size()) / width, rest = width - 2 * margin;
    std::vector<TerrainWeights> smooth(static_cast<std::size_t>(rest) * height);
    for (int i = 0; i <= 2 * margin; ++i) {
        const float away = static_cast<float>(i - margin) / softness;
        const float share = std::exp(-away * away / 2);
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < rest; ++x) smooth[x * height + y] += map[y * width + x + i] * share;
    }
    return smooth;
}

std::string TerrainTextureRuleAlphaMapBuilder::Paint(const TerrainTextureRuleData::Layers& layers,
                                                     const TerrainRect& rect) const {
    const ResolvedRuleGrid grid = ruleData.BuildResolvedGrid(layers);
    const TerrainBlend blend(grid, ruleData.blendSettings);
    const auto cells = [&](int texel, float side) {
        return side * ((static_cast<float>(texel) + 0.5f) / resolution) / ruleData.worldCellSize;
    };
    std::vector<TerrainWeights> map;
    for (int y = rect.y - margin; y < rect.y + rect.height + margin; ++y)
        for (int x = rect.x - margin; x < rect.x + rect.width + margin; ++x) {
            const TerrainWeights weights = blend.At(cells(x, terrain.size.x), cells(y, terrain.size.y));
            map.push_back(weights.Sum() > 0.0001f ? weights * (1 / weights.Sum()) : TerrainWeights{1, 0, 0});
        }
    std::string bytes;
    for (const TerrainWeights& weights : Smoothed(Smoothed(map, rect.width + 2 * margin), rect.height + 2 * margin)) {
        const TerrainWeights shares = weights * (1 / weights.Sum());
        for (const std::uint8_t byte : QuantizePixel(shares.grass, shares.ground, shares.sidewalk))
            bytes += static_cast<char>(byte);
    }
    return bytes;
}

bool TerrainTextureRuleAlphaMapBuilder::TryBuild(const GetPlaceState& getState, std::string& alphaBytes,
                                                 std::string& message) const {
    alphaBytes.clear();
    message = FindFault();
    if (message.empty()) alphaBytes = Paint(ruleData.GetActiveLayers(getState), wholeMap);
    return message.empty();
}

bool TerrainTextureRuleAlphaMapBuilder::TryBuildQuantizedBytesForLayerIndices(const std::vector<int>& layerIndices,
                                                                              TerrainRect& alphaRect,
                                                                              std::string& alphaBytes,
                                                                              std::string& message) const {
    alphaBytes.clear();
    message = FindFault();
    if (!message.empty()) return false;
    const auto layers = ruleData.GetLayersByIndices(layerIndices);
    const TerrainRect clipped = alphaRect.Common(wholeMap);
    if (layers.empty()) {
        message = "Bake할 Terrain Rule Layer가 없습니다.";
    } else if (clipped.IsEmpty()) {
        message = Format("Bake Alpha rect가 유효하지 않습니다. rect={0},{1},{2},{3}",
                         {alphaRect.x, alphaRect.y, alphaRect.width, alphaRect.height});
    } else {
        alphaRect = clipped;
        alphaBytes = Paint(layers, clipped);
    }
    return message.empty();
}

// The largest remainders are rounded up; of equal ones, the first.
std::array<std::uint8_t, 3> TerrainTextureRuleAlphaMapBuilder::QuantizePixel(float grass, float ground,
                                                                             float sidewalk) {
    const float exact[] = {grass * 255, ground * 255, sidewalk * 255};
    int whole[3];
    std::ranges::transform(exact, whole, [](float value) { return static_cast<int>(std::floor(value)); });
    for (int left = 255 - whole[0] - whole[1] - whole[2]; left > 0; --left) {
        int most = 0;
        for (int i = 1; i < 3; ++i)
            if (exact[i] - static_cast<float>(whole[i]) > exact[most] - static_cast<float>(whole[most])) most = i;
        ++whole[most];
    }
    std::array<std::uint8_t, 3> bytes;
    std::ranges::transform(whole, bytes.begin(),
                           [](int value) { return static_cast<std::uint8_t>(std::clamp(value, 0, 255)); });
    return bytes;
}
