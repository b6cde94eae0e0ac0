/*
 * Keeps the weights that paint the town's ground in step with the places that are built.
 * Initialize must come first; it subscribes to the places and calls Apply, which makes a complete
 * new ground from the bake or, without one, by Paint. The first ground is shown at once, and later
 * ones are laid in strips by Lay. A finished ground is never altered: each step copies one,
 * changes the copy and passes it to Take.
 */
#include "ingame/TerrainTextureRuleRuntimeApplicator.h"

#include <algorithm>
#include <cmath>

#include "engine/Animate.h"
#include "engine/Scene.h"
#include "engine/graphics/Palette.h"
#include "engine/graphics/Visuals.h"
#include "save/UserCacheService.h"

// Clamped first, since a float outside the range of a byte has no defined conversion. The fraction
// is cut off: 0.5 becomes 127.
static std::uint8_t Weight(float share) { return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255); }

void TerrainTextureRuleRuntimeApplicator::Initialize(Scene& town, const TerrainData& terrainData,
                                                     const TerrainTextureRuleData& rules,
                                                     TerrainTextureRuleBakeData bake, UserCacheService& userCache) {
    scene = &town;
    terrain = &terrainData;
    ruleData = &rules;
    user = &userCache;
    bakeData = std::move(bake);
    std::string message;  // for designers: check-content tells it
    // The bytes may be unpacked already when the check of the layers fails. They are cleared
    // because empty bytes are what tells Apply to paint.
    if (!TryPrepareBake(terrainData, rules, bakeData, baseAlphaBytes, message)) baseAlphaBytes.clear();
    placeChanged = user->OnPlacesChanged.Subscribe([this](PlaceType place, int before, int now) {
        // How far the shop has grown is worked out from the forges.
        const bool isOfShop = place == PlaceType::Workbench_Axe || place == PlaceType::Workbench_Hammer;
        if (before != now &&
            (ruleData->UsesPlace(place) || (isOfShop && ruleData->UsesPlace(PlaceType::ExpansionArea))))
            Apply();
    });
    Apply();
}

// An empty `message` at the end means success, so the caller has to pass it in empty.
bool TerrainTextureRuleRuntimeApplicator::TryPrepareBake(const TerrainData& terrainData,
                                                         const TerrainTextureRuleData& rules,
                                                         const TerrainTextureRuleBakeData& bake,
                                                         std::string& alphaBytes, std::string& message) {
    const std::string failed = "TerrainTextureRuleRuntimeApplicator 적용 실패: ";
    if (!bake.HasData()) {
        message = failed + "Runtime BakeData가 없습니다. Painter의 에셋 저장으로 Bake를 생성하세요.";
    } else if (!bake.TryValidate(rules, message)) {
        return false;
    } else if (!bake.TryDecodeBaseAlphaBytes(alphaBytes, message)) {
        message = failed + "Base Bake 압축 해제에 실패했습니다. " + message;
    } else if (!terrainData.layers.Contains(rules.grassTerrainLayer) ||
               !terrainData.layers.Contains(rules.groundTerrainLayer) ||
               !terrainData.layers.Contains(rules.sidewalkTerrainLayer)) {
        message = failed + "Grass/Ground/Sidewalk TerrainLayer가 대상 TerrainData 안에 모두 있어야 합니다.";
    }
    return message.empty();
}

// The subscription ends first, so that no change of a place can start another Apply while the
// grounds are let go.
void TerrainTextureRuleRuntimeApplicator::CleanUp() {
    placeChanged.End();
    laying.Stop();
    ground.reset();
    whole.reset();
    layers.clear();
}

void TerrainTextureRuleRuntimeApplicator::Apply() {
    auto layersNow = ruleData->GetActiveLayers([this](PlaceType place) { return user->GetPlace(place); });
    if (layersNow == layers) return;
    layers = std::move(layersNow);
    // Starts from the finished ground and not from the visible one, which may be only half laid.
    Ground fresh = whole ? *whole : Blank();
    // If the overlay fails, `fresh` is still untouched. Clearing the base makes the next line
    // paint it, and all later calls too.
    if (!baseAlphaBytes.empty() && !TryApplyBake(fresh)) baseAlphaBytes.clear();
    if (baseAlphaBytes.empty()) Paint(fresh);
    whole = std::make_shared<const Ground>(std::move(fresh));
    // Lay starts from what is visible now, so a strip that was cut short stays where it is and the
    // new one goes on from there.
    laying.Stop();
    if (ground) {
        laying = scene->Run(Lay(whole));
    } else {
        Take(whole);
    }
}

// Grass, with large patches of a deeper green
Ground TerrainTextureRuleRuntimeApplicator::Blank() const {
    Ground blank;
    // One index runs on through all three layers: with two colours each, grass would have paints 0
    // and 1, ground 2 and 3, sidewalk 4 and 5.
    int next = 0;
    for (const std::string* layer :
         {&ruleData->grassTerrainLayer, &ruleData->groundTerrainLayer, &ruleData->sidewalkTerrainLayer})
        for (const std::string& colour : terrain->layers.GetOr(*layer, {}))
            blank.paints[next++] = scene->services.Get<Palette>()[colour];
    blank.corner = {terrain->corner.x, 0, terrain->corner.y};
    blank.size = terrain->size.x;
    blank.texels = TerrainData::alphamapResolution;
    blank.weights.resize(static_cast<std::size_t>(blank.texels) * blank.texels);
    const float texel = blank.size / static_cast<float>(blank.texels);
    // The weights lie row by row, x within a row and z from row to row: at 4 texels a side, number
    // 6 is column 2 of row 1. The half puts the sample in the middle of the texel.
    for (std::size_t i = 0; i < blank.weights.size(); ++i) {
        const float x = blank.corner.x + (static_cast<float>(i % blank.texels) + 0.5f) * texel;
        const float z = blank.corner.z + (static_cast<float>(i / blank.texels) + 0.5f) * texel;
        const float wave = std::sin(x * .31f + 2 * std::sin(z * .13f)) + std::sin(z * .37f + x * .11f);
        // Up to a wave of 0.7 the weight is 0, from 1.2 on it is full, and between them it rises
        // evenly.
        blank.weights[i][0] = Weight((wave - .95f) * 2 + .5f);
    }
    return blank;
}

// Only what patches cover now, or did before, differs from the last time.
bool TerrainTextureRuleRuntimeApplicator::TryApplyBake(Ground& fresh) {
    const auto patches = bakeData.GetActivePatches([this](PlaceType place) { return user->GetPlace(place); });
    // Begins with the bare base each time, so that a patch no longer active leaves nothing behind.
    workingAlphaBytes = baseAlphaBytes;
    if (!bakeData.TryOverlay(patches, workingAlphaBytes)) return false;
    TerrainRect bounds;
    for (const auto* patch : patches) bounds = bounds.Union(patch->rect);
    // The old bounds are needed as well, since texels that a former patch covered must go back to
    // the base. They have to be read before the next line replaces them. The first time, every
    // texel is filled.
    const TerrainRect changed = whole ? bounds.Union(activePatchBounds) : TerrainRect{0, 0, fresh.texels, fresh.texels};
    activePatchBounds = bounds;
    for (int y = changed.y; y < changed.y + changed.height; ++y)
        for (int x = changed.x; x < changed.x + changed.width; ++x) {
            const int texel = y * fresh.texels + x;
            // A char may be signed, and a byte of 200 would then read as -56; hence the cast.
            const auto share = [&](int channel) {
                return static_cast<std::uint8_t>(
                    workingAlphaBytes[texel * TerrainTextureRuleBakeData::ChannelCount + channel]);
            };
            // Weight 1 is all that channel 0 leaves over, the share of channel 2 included. Bytes
            // of 55, 80 and 120 give weights of 200 and 120.
            fresh.weights[texel][1] = 255 - share(0);
            fresh.weights[texel][2] = share(2);
        }
    return true;
}

Task<> TerrainTextureRuleRuntimeApplicator::Lay(std::shared_ptr<const Ground> next) {
    constexpr float duration = 0.8f;
    // Take replaces `ground` at each step, so the start is held here, and each step lays its wider
    // strip on this same ground.
    const std::shared_ptr<const Ground> before = ground;
    const int texels = next->texels;
    // Finds the columns between which anything differs, so that the time is not spent on unchanged
    // ground. Changes in columns 30 to 49 give left 30 and right 50; halfway, 10 columns are laid.
    // If nothing differs, right stays below left and the width is 0.
    int left = texels;  // of what is new
    int right = 0;
    for (int i = 0; i < texels * texels; ++i) {
        if (next->weights[i] == before->weights[i]) continue;
        left = std::min(left, i % texels);
        right = std::max(right, i % texels + 1);
    }
    co_await Animate(duration, Linear, Clock::Game, [&](float share) {
        Ground laid = *before;
        const auto width = std::lround(share * static_cast<float>(std::max(0, right - left)));
        for (int row = 0; row < texels; ++row)
            std::copy_n(next->weights.begin() + row * texels + left, width, laid.weights.begin() + row * texels + left);
        Take(std::make_shared<const Ground>(std::move(laid)));
    });
}

void TerrainTextureRuleRuntimeApplicator::Take(std::shared_ptr<const Ground> next) {
    // Asked before `ground` changes, as it compares what is on show with the old one. If another
    // ground is on show, the new one is only kept until Show is called.
    const bool isSeen = !ground || scene->services.Get<Visuals>().ground == ground;
    ground = std::move(next);
    if (isSeen) Show();
}

void TerrainTextureRuleRuntimeApplicator::Show() const { scene->services.Get<Visuals>().ground = ground; }

bool TerrainTextureRuleRuntimeApplicator::IsPaved(Vector3 place) const {
    // From the world to cells, counted from the terrain's corner. Floor is used because a plain
    // cast would put -0.5 into cell 0 instead of -1. The answer follows the active layers, so it
    // does not wait for the floor to be laid.
    const Vector2 cell = (Vector2{place.x, place.z} - terrain->corner) * (1 / ruleData->worldCellSize);
    return ruleData->ResolveSurface(layers, static_cast<int>(std::floor(cell.x)),
                                    static_cast<int>(std::floor(cell.y))) == TerrainRuleSurface::Indoor;
}

namespace {

// A map of cells, drawn with `factor` texels for each cell along x, and then turned, so that doing it twice draws the
// whole map. Each texel sees some cells around it; so borders become smooth, though cells are coarse, and corners
// round.
struct SmoothMap {
    int columns;
    int rows;
    std::vector<float> values;

    SmoothMap Widened(int factor) const {
        constexpr float width = 1.15f;  // cells
        constexpr int reach = 3;
        // Rows and columns change places: 10 columns by 6 rows, widened by 4, become 6 by 40, and
        // a second time 40 by 24.
        SmoothMap wide{rows, columns * factor, std::vector<float>(values.size() * factor)};
        for (int texel = 0; texel < wide.rows; ++texel) {
            // In units of cells, whose middles lie at whole numbers. With a factor of 4, texel 5
            // lies at 5.5 / 4 - 0.5 = 0.875, so cell 1 is its middle one.
            const float place = (static_cast<float>(texel) + 0.5f) / static_cast<float>(factor) - 0.5f;
            const int middle = static_cast<int>(std::lround(place));
            float shares[2 * reach + 1], all = 0;
            for (int i = -reach; i <= reach; ++i) {
                const float away = (static_cast<float>(middle + i) - place) / width;
                // The sum is kept to divide by, so that an area of equal cells keeps its value
                // exactly as it was, wherever the texel lies.
                all += shares[i + reach] = std::exp(-away * away / 2);
            }
            for (int row = 0; row < rows; ++row) {
                float sum = 0;
                // Beyond the edge the outermost cell is repeated; otherwise the index would run
                // into the next row or out of the map.
                for (int i = -reach; i <= reach; ++i)
                    sum += shares[i + reach] * values[row * columns + std::clamp(middle + i, 0, columns - 1)];
                wide.values[texel * wide.columns + row] = sum / all;
            }
        }
        return wide;
    }
};

// A border is to rise within a metre.
std::uint8_t BorderWeight(float share) { return Weight((share - 0.5f) * 1.45f + 0.5f); }

}  // namespace

void TerrainTextureRuleRuntimeApplicator::Paint(Ground& fresh) const {
    const ResolvedRuleGrid grid = ruleData->BuildResolvedGrid(layers);
    const auto draw = [&](auto isPainted) {
        SmoothMap map{grid.columns, grid.rows, std::vector<float>(grid.surfaces.size())};
        for (std::size_t i = 0; i < grid.surfaces.size(); ++i) map.values[i] = isPainted(grid.surfaces[i]);
        // The same factor serves both directions and the loop below reads one value for each
        // texel, so the grid has to be square and its columns must divide the texels evenly: 64
        // columns on 512 texels give 8.
        const int texelsPerCell = fresh.texels / grid.columns;
        return map.Widened(texelsPerCell).Widened(texelsPerCell);
    };
    using Surface = TerrainRuleSurface;
    const SmoothMap roads = draw([](Surface one) { return one == Surface::Outdoor || one == Surface::Road; });
    const SmoothMap floors = draw([](Surface one) { return one == Surface::Indoor; });
    for (std::size_t i = 0; i < fresh.weights.size(); ++i) {
        fresh.weights[i][1] = BorderWeight(roads.values[i]);
        fresh.weights[i][2] = BorderWeight(floors.values[i]);
    }
}
