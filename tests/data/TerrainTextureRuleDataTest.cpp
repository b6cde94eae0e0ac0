/*
 * Checks the rule data by itself: how cells are packed, how layers are stacked, what Resize keeps,
 * and what the hash, the blend settings and the packed bytes answer to odd input. Resize comes
 * first in the tests that touch cells, since it sets up the grid and the base layer at index 0.
 * Layers added later lie over that base, and conditions on the state of places decide which of
 * them count.
 */
#include <gtest/gtest.h>

#include "data/tuning/TerrainTextureRuleBakeData.h"

using Surface = TerrainRuleSurface;

TEST(TerrainTextureRuleData, PacksCellsInRunsOfBytes) {
    std::vector<Surface> cells(70'000, Surface::Road);
    cells.push_back(Surface::None);
    std::string encoded = TerrainRuleLayerData::EncodeCellsRle(cells);
    // A run is the surface, then its length in two bytes, low byte first. A length ends at 65535,
    // so 70000 roads need a second run of 4465, which is 0x1171. The size 9 is given because the
    // text ends in a zero byte.
    EXPECT_EQ(encoded, std::string("\3\xff\xff\3\x71\x11\xff\1\0", 9));
    // Two bytes are too few for a run and are dropped, while the runs before them stay.
    EXPECT_EQ(TerrainRuleLayerData::DecodeCellsRle(encoded + "\1\2"), cells);
    // As a plain literal the text stops at its zero byte, so only two of the three bytes arrive.
    // The next line passes the length and gets the whole run.
    EXPECT_EQ(TerrainRuleLayerData::DecodeCellsRle("\x9\1\0"), std::vector<Surface>{}) << "cut off at its end";
    EXPECT_EQ(TerrainRuleLayerData::DecodeCellsRle({"\x9\1\0", 3}), std::vector{Surface::None}) << "no such surface";
}

TEST(TerrainTextureRuleData, HasNoHolesInItsBase) {
    TerrainTextureRuleData rules;
    rules.Resize(4, 4, 0.1f);
    // A cell size of 0.1 is raised to 0.25.
    EXPECT_EQ(rules.worldCellSize, 0.25f);
    TerrainRuleLayerData& base = rules.ruleLayers.at(0);
    base.SetCell(1, 2, 4, 4, Surface::Indoor);
    rules.Resize(6, 6, 1);
    // A cell keeps its coordinates when the grid grows, though its place in the row by row order
    // moves from 2 * 4 + 1 to 2 * 6 + 1. New cells in the base start as grass, and a question
    // beyond the edge gets None.
    EXPECT_EQ(base.GetCell(1, 2, 6, 6), Surface::Indoor);
    EXPECT_EQ(base.GetCell(5, 5, 6, 6), Surface::Grass);
    EXPECT_EQ(base.GetCell(6, 5, 6, 6), Surface::None);
    // Clearing a cell of the base gives grass, so there is a surface under whatever the upper
    // layers leave open.
    base.SetCell(1, 2, 6, 6, Surface::None);
    EXPECT_EQ(base.GetCell(1, 2, 6, 6), Surface::Grass);
    // The base cannot be removed; the call leaves the list as it was.
    rules.RemoveLayer(0);
    EXPECT_EQ(rules.ruleLayers.size(), 1);
}

TEST(TerrainTextureRuleData, ShowsTheHighestLayerAndOfEqualOnesTheLast) {
    TerrainTextureRuleData rules;
    rules.Resize(2, 1, 1);
    const auto add = [&](Surface surface, int priority, std::vector<TerrainRuleStateCondition> conditions) {
        TerrainRuleLayerData& layer = rules.AddLayer("");
        layer.priority = priority;
        layer.conditions = std::move(conditions);
        // Only the left cell is set. The right one stays None in the added layers, so the base
        // shows through there.
        layer.SetCell(0, 0, 2, 1, surface);
    };
    // The condition holds for states from 1 to 1. With 0 or 2 this layer drops out, and the later
    // of the two layers with priority 1 wins.
    add(Surface::Indoor, 2, {{PlaceType::Workbench, 1, 1}});
    add(Surface::Outdoor, 1, {{}});  // the place None is always as it should be
    add(Surface::Road, 1, {});
    int state = 0;
    const auto seen = [&](int x) {
        return rules.ResolveSurface(rules.GetActiveLayers([&](PlaceType) { return state; }), x, 0);
    };
    EXPECT_EQ(seen(0), Surface::Road);
    EXPECT_EQ(seen(1), Surface::Grass);
    state = 1;
    EXPECT_EQ(seen(0), Surface::Indoor);
    state = 2;
    EXPECT_EQ(seen(0), Surface::Road);
}

TEST(TerrainTextureRuleData, KeepsItsMaskingTapeInsideTheGrid) {
    TerrainTextureRuleData rules;
    rules.Resize(10, 10, 1);
    // A negative width reaches back from x: 8 - 12 gives -4 to 8, cut to 0 to 8. The height ends
    // at the grid's 10 rows, so 5 are left. A smaller grid cuts the stored tape again.
    rules.SetMaskingTape({8, 5, -12, 100});
    EXPECT_EQ(rules.maskingTape, (TerrainRect{0, 5, 8, 5}));
    rules.Resize(4, 10, 1);
    EXPECT_EQ(rules.maskingTape, (TerrainRect{0, 5, 4, 5}));
}

TEST(TerrainTextureRuleData, ItsHashTellsEveryChangeThatTheGroundWouldShow) {
    TerrainTextureRuleData rules;
    rules.Resize(3, 3, 1);
    // Index 0 is the base, so this layer is number 1 in the changes below.
    rules.AddLayer("Roads").conditions = {{PlaceType::Workbench, 1, 2}};
    const std::string before = rules.ComputeRuntimeRuleHash();
    EXPECT_EQ(before.size(), 64);
    const std::function<void(TerrainTextureRuleData&)> changes[] = {
        [](auto& changed) { changed.ruleLayers[1].SetCell(2, 2, 3, 3, Surface::Road); },
        [](auto& changed) { changed.ruleLayers[1].conditions[0].maxState = 3; },
        [](auto& changed) { changed.ruleLayers[1].name = "Ways"; },
        [](auto& changed) { changed.worldCellSize = 2; },
        [](auto& changed) { changed.blendSettings.RoadStrength = 0.5f; },
        [](auto& changed) {
            changed.SetMaskingTape({0, 0, 1, 1});
        },
        [](auto& changed) { changed.grassTerrainLayer = "Moss"; },
    };
    for (const auto& change : changes) {
        // Starts from a fresh copy, so a change has to alter the hash alone and cannot hide behind
        // an earlier one. The number printed on failure is its place in the list.
        TerrainTextureRuleData changed = rules;
        change(changed);
        EXPECT_NE(changed.ComputeRuntimeRuleHash(), before) << &change - changes;
    }
}

TEST(TerrainTextureRuleBlendSettings, CannotBeNonsense) {
    TerrainTextureRuleBlendSettings settings;
    // Two zeros have no ratio, so the centre falls back to 0.7. The edge values 1 and 3 are scaled
    // to add up to one, which makes 0.25, and the radius is held at 4.
    for (float* value : {&settings.RoadCenterSidewalk, &settings.RoadCenterGround}) *value = 0;
    settings.RoadEdgeSidewalk = 1;
    settings.RoadEdgeGround = 3;
    settings.NeighborBlendRadius = 9;
    settings.EnsureValid();
    EXPECT_EQ(settings.RoadCenterSidewalk, 0.7f);
    EXPECT_EQ(settings.RoadEdgeSidewalk, 0.25f);
    EXPECT_EQ(settings.NeighborBlendRadius, 4);
}

TEST(TerrainTextureRuleBakeData, SaysWhatIsWrongWithPackedBytes) {
    const std::string bytes(3000, 'x'), packed = TerrainTextureRuleBakeData::Compress(bytes);
    // An empty message stands for success. A wrong length is refused even if the bytes unpack
    // well, so the caller must know the exact size beforehand.
    const struct {
        std::string packed;
        int length;
        std::string message;
    } cases[] = {{packed, 3000, ""},
                 {packed, 2999, "압축 해제 길이가 다릅니다. actual=3000, expected=2999"},
                 {packed, 0, "압축 해제 대상 길이가 올바르지 않습니다. expected=0"},
                 {packed.substr(0, packed.size() / 2), 3000, "압축 해제 실패: the data is damaged"},
                 {"", 3000, "압축 데이터가 비어 있습니다."}};
    for (const auto& one : cases) {
        std::string unpacked, message;
        EXPECT_EQ(TerrainTextureRuleBakeData::TryDecompress(one.packed, one.length, unpacked, message),
                  one.message.empty());
        EXPECT_EQ(message, one.message);
    }
}
