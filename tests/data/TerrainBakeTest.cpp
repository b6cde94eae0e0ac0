/*
 * Checks how terrain rules become painted ground, from the weight of a single cell up to finished
 * bytes. The fixture lays a rule grid over a small terrain. A test fills cells of a rule layer,
 * resolves the active layers into one grid and asks TerrainBlend about it, or lets the alpha map
 * builder go all the way to bytes. The last test swaps the small ground for the town's content and
 * compares its stored patches with a fresh bake.
 */
#include <gtest/gtest.h>

#include "TerrainTextureRuleAlphaMapBuilder.h"
#include "TownTerrain.h"
#include "engine/Fields.h"
#include "ingame/TownPlan.h"

using Surface = TerrainRuleSurface;

// A small ground: a road, and around it layers that meet.
class TerrainBakeTest : public testing::Test {
protected:
    TerrainBakeTest() {
        terrain.size = {64, 64};
        // TryBuild refuses a ground layer name that the terrain does not hold, so the names given
        // to the rules below must match these keys.
        for (const char* name : {"Grass", "Ground", "Sidewalk"}) terrain.layers[name] = {};
        rules.grassTerrainLayer = "Grass";
        rules.groundTerrainLayer = "Ground";
        rules.sidewalkTerrainLayer = "Sidewalk";
        // A side of 64 in cells of 4 gives 16 by 16 cells, the size that Fill passes to SetCell.
        // Change one and the other must follow.
        rules.ResizeFromTerrain(terrain, 4);
    }
    void Fill(TerrainRuleLayerData& layer, Surface surface, const TerrainRect& cells) const {
        for (int z = cells.y; z < cells.y + cells.height; ++z)
            for (int x = cells.x; x < cells.x + cells.width; ++x) layer.SetCell(x, z, 16, 16, surface);
    }

    TerrainData terrain;
    TerrainTextureRuleData rules;
    std::string message;
};

TEST_F(TerrainBakeTest, ACellRulesItsMiddleAndMixesWithOthersTowardsItsEdges) {
    const ResolvedRuleGrid grid = rules.BuildResolvedGrid(rules.GetActiveLayers({}));
    const TerrainBlend blend(grid, {});
    // Positions count in cells, so 5.5 is the middle of cell 5. There the cell itself weighs 2.25
    // and its neighbour 1/3; at 5.95, close to the border, its own weight has dropped below 1.5.
    EXPECT_FLOAT_EQ(blend.GetCellInfluence({5.5f, 5.5f}, 5, 5, 5, 5), 2.25f);
    EXPECT_NEAR(blend.GetCellInfluence({5.5f, 5.5f}, 5, 5, 6, 5), 1 / 3.0f, 0.001f);
    EXPECT_LT(blend.GetCellInfluence({5.95f, 5.5f}, 5, 5, 5, 5), 1.5f);
    // A corner of the grid, where most neighbours would lie outside. Those must not bring in
    // ground or sidewalk.
    const TerrainWeights meadow = blend.At(0.01f, 15.99f);
    EXPECT_GT(meadow.grass, 0);
    EXPECT_EQ(meadow.ground + meadow.sidewalk, 0);
}

TEST_F(TerrainBakeTest, AWideRoadIsPavedInItsMiddleAndALonelyPieceNever) {
    Fill(rules.ruleLayers[0], Surface::Road, {0, 0, 16, 7});
    Fill(rules.ruleLayers[0], Surface::Road, {8, 12, 1, 1});
    const ResolvedRuleGrid grid = rules.BuildResolvedGrid(rules.GetActiveLayers({}));
    const TerrainBlend blend(grid, {});
    // The road fills rows 0 to 6, so row 3 has three road rows on either side and counts fully as
    // core. The single cell at row 12 has no road around it and gets 0.
    EXPECT_EQ(blend.GetRoadCore(8, 3), 1);
    EXPECT_EQ(blend.GetRoadCore(8, 12), 0);
    const TerrainWeights middle = blend.At(8.5f, 2.5f), lonely = blend.At(8.5f, 12.5f);
    EXPECT_GT(middle.sidewalk, middle.ground);
    EXPECT_LT(lonely.sidewalk, 0.01f * lonely.Sum());
}

TEST_F(TerrainBakeTest, SharesBecomeBytesThatAddUp) {
    using Bytes = std::array<std::uint8_t, 3>;
    // The exact values are 127.5, 63.75 and 63.75. Rounded one by one they would add up to 256,
    // but the three bytes of a texel must make 255, so the first goes down.
    EXPECT_EQ(TerrainTextureRuleAlphaMapBuilder::QuantizePixel(0.5f, 0.25f, 0.25f), (Bytes{127, 64, 64}));
    // Both halves are 127.5; the spare unit goes to the first of the equals.
    EXPECT_EQ(TerrainTextureRuleAlphaMapBuilder::QuantizePixel(0.5f, 0.5f, 0), (Bytes{128, 127, 0}));
}

TEST_F(TerrainBakeTest, WhatCannotBePaintedIsSaid) {
    const TerrainTextureRuleAlphaMapBuilder builder(terrain, rules);
    std::string bytes;
    TerrainRect part{-5, 510, 7, 9}, outside{600, 0, 5, 5};
    // Index 9 does not exist and is passed over as long as another layer is left. The rect is cut
    // to the map in place: x from -5 to 2 becomes 0 to 2, and y stops at 512. That leaves 2 by 2
    // texels of 3 bytes, 12 in all.
    EXPECT_TRUE(builder.TryBuildQuantizedBytesForLayerIndices({0, 9}, part, bytes, message));
    EXPECT_EQ(part, (TerrainRect{0, 510, 2, 2}));
    EXPECT_EQ(bytes.size(), 12);
    EXPECT_FALSE(builder.TryBuildQuantizedBytesForLayerIndices({0}, outside, bytes, message));
    EXPECT_EQ(message, "Bake Alpha rect가 유효하지 않습니다. rect=600,0,5,5");
    EXPECT_FALSE(builder.TryBuildQuantizedBytesForLayerIndices({9}, part, bytes, message));
    EXPECT_EQ(message, "Bake할 Terrain Rule Layer가 없습니다.");
    // The builder was made before this change and still notices it, so it refers to the caller's
    // rules and they have to outlive it.
    rules.groundTerrainLayer = "Mud";
    EXPECT_FALSE(builder.TryBuild({}, bytes, message));
    EXPECT_EQ(message, "Ground TerrainLayer가 대상 TerrainData 안에 있어야 합니다.");
}

// In the town as it is in content. Only where patches were added because others meet: all else is simpler.
TEST_F(TerrainBakeTest, PatchesThatMeetLookLikeAllLayersPaintedAtOnce) {
    Fields::Load(rules, "content/town/TownTerrainRules.json");
    terrain = TownPlan::Load().terrain;
    const auto bake = TerrainTextureRuleBakeData::Load();
    ASSERT_TRUE(bake.TryValidate(rules, message)) << message;
    const TerrainTextureRuleAlphaMapBuilder builder(terrain, rules);
    const auto allBuilt = [](PlaceType place) { return place == PlaceType::ExpansionArea ? 2 : 1; };
    std::vector<int> layers;
    for (int i = 0; i < std::ssize(rules.ruleLayers); ++i)
        if (rules.ruleLayers[i].IsActive(allBuilt)) layers.push_back(i);
    std::string shown;
    ASSERT_TRUE(bake.TryDecodeBaseAlphaBytes(shown, message));
    ASSERT_TRUE(bake.TryOverlay(bake.GetActivePatches(allBuilt), shown));
    int compared = 0;
    for (const auto* patch : bake.GetActivePatches(allBuilt)) {
        // A patch with fewer than two conditions does not come from layers that meet.
        if (patch->conditions.size() < 2) continue;
        // A copy, because the builder may cut the rect it is given.
        TerrainRect rect = patch->rect;
        std::string wanted;
        ASSERT_TRUE(builder.TryBuildQuantizedBytesForLayerIndices(layers, rect, wanted, message));
        for (int i = 0; i < std::ssize(wanted); ++i, ++compared) {
            // Three bytes make a texel, and the patch has its own row length. With a rect 10 wide,
            // i = 37 is texel 12: row 1, column 2, second channel. The casts below matter because
            // a plain char can be negative.
            const int texel = (rect.y + i / 3 / rect.width) * bake.alphaWidth + rect.x + i / 3 % rect.width;
            // Another machine may round another way.
            ASSERT_NEAR(static_cast<std::uint8_t>(wanted[i]), static_cast<std::uint8_t>(shown[texel * 3 + i % 3]), 2);
        }
    }
    // Without this the test would also pass if no patch were compared at all.
    EXPECT_GT(compared, 1000);
}
