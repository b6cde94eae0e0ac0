/*
 * Turns the roads and shop floor outlines of a town plan into terrain rule layers, and bakes such
 * layers into a painted base plus patches. DrawTownRules fills ruleData: layer 0 holds what is
 * always there, and further layers carry conditions on the state of a place. BakeTerrain then
 * hands the rules to a Baker, which paints the base and walks through the combinations of layers
 * that can occur together. A patch is kept where a combination looks different from the base with
 * the smaller combinations' patches laid over it. Both halves rely on layer 0 being the base.
 */
#include "TownTerrain.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "TerrainTextureRuleAlphaMapBuilder.h"

using Surface = TerrainRuleSurface;

// ---- Layers

// On those that are always there, or on those of this pad? Distances to several roads are blended, so that corners are
// round.
static bool IsOnRoad(const Json& roads, const std::string& pad, Vector2 at) {
    // Each segment adds exp((width / 2 - distance) / 0.3), which is 1 exactly at its edge, so one
    // segment alone gives the plain width. Where two are equally far, 0.5 from each is enough, so
    // the road reaches about 0.21 further there and fills the inner corner.
    double near = 0;
    for (const Json& road : roads) {
        const bool hasPad = road[0].is_string();
        if (hasPad && road[0].get<std::string>() != pad) continue;
        // A road is an optional pad name, a width, then its points. hasPad counts as 0 or 1 and so
        // shifts the indices.
        const double width = road[hasPad];
        // The upper bound gives at least one round. With a single point, point(i + 1) is held at
        // that same point, length is 0 and the road becomes a disc.
        for (std::size_t i = hasPad + 1; i < std::max<std::size_t>(road.size() - 1, hasPad + 2); ++i) {
            const auto point = [&](std::size_t index) {
                const Json& place = road[std::min(index, road.size() - 1)];
                return Vector2{place[0], place[1]};
            };
            const Vector2 from = point(i), way = point(i + 1) - from, to = at - from;
            const float length = way.x * way.x + way.y * way.y;
            const float share = length > 0 ? std::clamp((to.x * way.x + to.y * way.y) / length, 0.0f, 1.0f) : 0;
            near += std::exp((width / 2 - (to - way * share).Length()) / 0.3);
        }
    }
    return near > 1;
}

// Even-odd test: each edge crossed on one side of the point flips the result. The outline closes
// itself through the modulo, and an empty one contains nothing. Vector2's y holds the plan's z.
static bool IsWithin(const Json& outline, Vector2 at) {
    bool isWithin = false;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Json &a = outline[i], &b = outline[(i + 1) % outline.size()];
        const float ax = a[0], az = a[1], bx = b[0], bz = b[1];
        // Counting an end as below with <= on both sides makes a shared corner count once. It also
        // skips level edges before the division, so bz - az is never 0 there.
        isWithin ^= (az <= at.y) != (bz <= at.y) && at.x < ax + (at.y - az) * (bx - ax) / (bz - az);
    }
    return isWithin;
}

void DrawTownRules(const Json& plan, const TerrainData& terrain, TerrainTextureRuleData& ruleData) {
    constexpr float cellSize = 0.5f;
    // Tests the centre of each cell: cell 3 is asked at 3.5 * 0.5 = 1.75 from the corner. It reads
    // rows and columns when called, so the resize has to come first.
    const auto draw = [&](TerrainRuleLayerData& layer, Surface surface, const auto& isThere) {
        for (int z = 0; z < ruleData.rows; ++z)
            for (int x = 0; x < ruleData.columns; ++x)
                if (isThere(terrain.corner +
                            Vector2{static_cast<float>(x) + 0.5f, static_cast<float>(z) + 0.5f} * cellSize))
                    layer.SetCell(x, z, ruleData.columns, ruleData.rows, surface);
    };
    while (ruleData.ruleLayers.size() > 1) ruleData.RemoveLayer(1);
    ruleData.ResizeFromTerrain(terrain, cellSize);
    TerrainRuleLayerData& base = ruleData.ruleLayers.front();
    base.Clear(ruleData.columns, ruleData.rows, Surface::Grass);
    const Json& roads = plan["roads"];
    draw(base, Surface::Road, [&](Vector2 at) { return IsOnRoad(roads, "", at); });

    std::vector<std::string> pads;
    for (const Json& road : roads)
        if (road[0].is_string() && !std::ranges::count(pads, road[0].get<std::string>())) pads.push_back(road[0]);
    for (const std::string& pad : pads) {
        // Some places have other names than the pads that bring them.
        std::string place = pad;
        // For example, "CraftStandOven" becomes "Workbench_Oven", and below "IronMine" becomes
        // "Entrance_Iron".
        if (pad.starts_with("CraftStand")) place = "Workbench_" + pad.substr(10);
        if (pad.ends_with("Mine")) place = "Entrance_" + pad.substr(0, pad.size() - 4);
        TerrainRuleLayerData& layer = ruleData.AddLayer("Roads of " + pad);
        layer.priority = 0;
        layer.conditions = {{.placeType = FromText<PlaceType>(place).value()}};
        // IsOnRoad with a pad also counts the permanent roads, so the junction with them is
        // rounded. Cells the base already has as road are left out, which keeps this layer to what
        // the pad adds.
        draw(layer, Surface::Road, [&](Vector2 at) { return IsOnRoad(roads, pad, at) && !IsOnRoad(roads, "", at); });
    }
    for (int size = 0; size < 3; ++size) {
        TerrainRuleLayerData& layer = ruleData.AddLayer("Shop floor " + std::to_string(size));
        layer.priority = 1;
        // The same lowest and highest state ties each floor to one size, so CanBe never lets two
        // of these floors share a group.
        layer.conditions = {{PlaceType::ExpansionArea, size, size}};
        const Json& area = plan["TownLayout"]["ExpansionArea"]["Area" + std::to_string(size)];
        draw(layer, Surface::Indoor, [&](Vector2 at) { return IsWithin(area, at); });
    }
}

// ---- Painting

namespace {

// Meant for one Bake per object, since that moves the result out. It keeps references to the
// terrain and rules, which must outlive it.
class Baker {
public:
    Baker(const TerrainData& terrain, const TerrainTextureRuleData& ruleData)
        : terrain(terrain), ruleData(ruleData), builder(terrain, ruleData) {}

    TerrainTextureRuleBakeData Bake() {
        constexpr int resolution = TerrainData::alphamapResolution;
        bake.alphaWidth = bake.alphaHeight = resolution;
        bake.ruleHash = ruleData.ComputeRuntimeRuleHash();
        bake.terrainLayerSignature = ruleData.GetTerrainLayerSignature();
        bake.baseBakeHash = ruleData.ComputeBaseBakeHash();
        const TerrainRect whole{0, 0, resolution, resolution};
        base = Paint({0}, whole);
        bake.baseCompressedAlphaBytes = TerrainTextureRuleBakeData::Compress(base);

        // All that can be there together and meet somewhere, the fewest first: so each patch finds those below it.
        std::vector<Group> groups{{{0}, whole}};
        // The list grows while it is read, so groups come out by size: {0}, {0,1}, {0,2}, {0,1,2}.
        // Adding only layers above the last one yields each set once and sorted, as
        // std::ranges::includes needs.
        for (std::size_t i = 0; i < groups.size(); ++i) {
            // A copy, because push_back below may move the elements of groups.
            const Group group = groups[i];
            if (i > 0) AddPatch(group);
            for (int layer = group.layers.back() + 1; layer < std::ssize(ruleData.ruleLayers); ++layer) {
                Group larger{group.layers, group.rect.Common(ReachOf(layer))};
                larger.layers.push_back(layer);
                // Dropping a group here also drops all larger ones built from it, which is right:
                // more layers can neither widen the common area nor lift a contradiction between
                // conditions.
                if (!larger.rect.IsEmpty() && CanBe(ConditionsOf(larger))) groups.push_back(larger);
            }
        }
        return std::move(bake);
    }

private:
    struct Group {
        std::vector<int> layers;  // the base first
        TerrainRect rect;         // where all of them change the ground
    };

    std::string Paint(const std::vector<int>& layers, TerrainRect rect) const {
        std::string bytes, message;
        if (!builder.TryBuildQuantizedBytesForLayerIndices(layers, rect, bytes, message))
            throw std::runtime_error(message);
        return bytes;
    }

    // The bounding box of a layer's cells, widened by the margin and converted to texels. It may
    // stick out over the map's edge; Common with the base's rect cuts it back.
    TerrainRect ReachOf(int layer) const {
        TerrainRect cells;
        for (int z = 0; z < ruleData.rows; ++z)
            for (int x = 0; x < ruleData.columns; ++x)
                if (ruleData.ruleLayers[layer].GetCell(x, z, ruleData.columns, ruleData.rows) != Surface::None)
                    cells = cells.Union({x, z, 1, 1});
        // Without this, the margin would give a layer with no cells an area of its own.
        if (cells.IsEmpty()) return {};
        constexpr float margin = TerrainTextureRuleBakeData::RuntimeBakePatchMarginCells;
        const auto texel = [&](float cell, float side) {
            // On a side of 64 with 512 texels, cell 10 of size 0.5 starts at texel 10 * 0.5 / 64 *
            // 512 = 40. Both edges are rounded up alike, so the width is simply their difference.
            return static_cast<int>(std::ceil(cell * ruleData.worldCellSize / side * TerrainData::alphamapResolution));
        };
        const auto left = static_cast<float>(cells.x), low = static_cast<float>(cells.y);
        const int x = texel(left - margin, terrain.size.x), y = texel(low - margin, terrain.size.y);
        return {x, y, texel(left + static_cast<float>(cells.width) + margin, terrain.size.x) - x,
                texel(low + static_cast<float>(cells.height) + margin, terrain.size.y) - y};
    }

    std::vector<TerrainRuleStateCondition> ConditionsOf(const Group& group) const {
        std::vector<TerrainRuleStateCondition> conditions;
        for (const int layer : group.layers)
            for (const auto& one : ruleData.ruleLayers[layer].conditions) conditions.push_back(one);
        return conditions;
    }

    // Two conditions on one place clash if their state ranges don't overlap, such as 0 to 0 and 1
    // to 1. Each pair is tried in both orders, so one comparison is enough.
    static bool CanBe(const std::vector<TerrainRuleStateCondition>& conditions) {
        return std::ranges::none_of(conditions, [&](const auto& one) {
            return std::ranges::any_of(conditions, [&](const auto& other) {
                return one.placeType == other.placeType && one.minState > other.maxState;
            });
        });
    }

    // For what the patches so far don't show as it should be.
    void AddPatch(const Group& group) {
        TerrainTextureRuleBakeData::Patches below;
        // Patches of subsets of this group's layers apply whenever the group does. The pointers
        // hold only until the next patch is pushed, at the end of this method.
        for (std::size_t i = 0; i < bake.layerPatches.size(); ++i)
            if (std::ranges::includes(group.layers, layersOf[i])) below.push_back(&bake.layerPatches[i]);
        std::string shown = base;
        bake.TryOverlay(below, shown);
        const std::string wanted = Paint(group.layers, group.rect);

        constexpr int channels = TerrainTextureRuleBakeData::ChannelCount;
        const auto texelAt = [&](int x, int y) {
            // wanted covers just the group's rect, so its offset is taken out here, while shown
            // covers the whole map.
            return std::string_view(wanted).substr(
                ((y - group.rect.y) * group.rect.width + x - group.rect.x) * channels, channels);
        };
        const auto differs = [&](int x, int y) {
            return texelAt(x, y) != std::string_view(shown).substr((y * bake.alphaWidth + x) * channels, channels);
        };
        TerrainTextureRuleBakePatch patch;
        for (int y = group.rect.y; y < group.rect.y + group.rect.height; ++y)
            for (int x = group.rect.x; x < group.rect.x + group.rect.width; ++x)
                if (differs(x, y)) patch.rect = patch.rect.Union({x, y, 1, 1});
        // Nothing is pushed to either list, so layersOf stays in step with bake.layerPatches.
        if (patch.rect.IsEmpty()) return;
        std::string alpha, mask;
        for (int y = patch.rect.y; y < patch.rect.y + patch.rect.height; ++y)
            for (int x = patch.rect.x; x < patch.rect.x + patch.rect.width; ++x) {
                const bool isPatched = differs(x, y);
                // The count is needed because a plain literal would end at its first zero. With
                // its terminator the literal has four bytes, so channels can't be more than that.
                alpha += isPatched ? texelAt(x, y) : std::string_view("\0\0\0", channels);
                // One byte per texel, against several in alpha. Texels inside the rect that
                // already look right stay unmasked.
                mask += isPatched ? TerrainTextureRuleBakeData::PatchMaskApplied : '\0';
            }
        patch.compressedAlphaBytes = TerrainTextureRuleBakeData::Compress(alpha);
        patch.compressedMaskBytes = TerrainTextureRuleBakeData::Compress(mask);
        patch.conditions = ConditionsOf(group);
        patch.patchHash = bake.baseBakeHash;
        // Pairs compare by priority first, then by layer index: (0, 5) beats (0, 2), and (1, 3)
        // beats both.
        std::pair highest(std::numeric_limits<int>::min(), 0);
        for (const int layer : group.layers) {
            if (layer == 0) continue;
            // Each layer's hash is chained onto the one before, starting from the base's. The rect
            // goes in too, so it must be final by now.
            patch.patchHash = ruleData.ComputeLayerPatchHash(layer, patch.patchHash, patch.rect);
            highest = std::max(highest, std::pair(ruleData.ruleLayers[layer].priority, layer));
        }
        std::tie(patch.priority, patch.sourceLayerIndex) = highest;
        bake.layerPatches.push_back(std::move(patch));
        layersOf.push_back(group.layers);
    }

    const TerrainData& terrain;
    const TerrainTextureRuleData& ruleData;
    const TerrainTextureRuleAlphaMapBuilder builder;
    TerrainTextureRuleBakeData bake;
    std::string base;
    // Index i belongs to bake.layerPatches[i], so both must be pushed together.
    std::vector<std::vector<int>> layersOf;  // of each patch
};

}  // namespace

TerrainTextureRuleBakeData BakeTerrain(const TerrainData& terrain, const TerrainTextureRuleData& ruleData) {
    return Baker(terrain, ruleData).Bake();
}
