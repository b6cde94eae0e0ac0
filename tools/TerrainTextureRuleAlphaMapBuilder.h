#pragma once
#include <array>
#include <cstdint>

#include "TerrainBlend.h"

// Paints the ground for the game, from layers of coarse cells: three bytes a texel, as in TerrainTextureRuleBakeData.
// All of it takes about a second, so only designers' tools do it. What cannot be painted is said in `message`.
class TerrainTextureRuleAlphaMapBuilder {
public:
    TerrainTextureRuleAlphaMapBuilder(const TerrainData& terrain, const TerrainTextureRuleData& ruleData)
        : terrain(terrain), ruleData(ruleData) {}

    // The whole ground as it is in these states.
    bool TryBuild(const GetPlaceState& getState, std::string& alphaBytes, std::string& message) const;

    // A part of it, with only these layers. `alphaRect` becomes what of it lies on the map.
    bool TryBuildQuantizedBytesForLayerIndices(const std::vector<int>& layerIndices, TerrainRect& alphaRect,
                                               std::string& alphaBytes, std::string& message) const;

    // Three shares that add up to 1, as bytes that add up to 255.
    static std::array<std::uint8_t, 3> QuantizePixel(float grass, float ground, float sidewalk);

private:
    std::string FindFault() const;
    std::string Paint(const TerrainTextureRuleData::Layers& layers, const TerrainRect& rect) const;

    const TerrainData& terrain;
    const TerrainTextureRuleData& ruleData;
};
