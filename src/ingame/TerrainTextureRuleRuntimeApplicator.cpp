#include "ingame/TerrainTextureRuleRuntimeApplicator.h"

#include <algorithm>
#include <cmath>

#include "engine/Animate.h"
#include "engine/Scene.h"
#include "engine/graphics/Palette.h"
#include "engine/graphics/Visuals.h"
#include "save/UserCacheService.h"

void TerrainTextureRuleRuntimeApplicator::Initialize(Scene& town, const TerrainTextureRuleData& rules, Vector3 corner,
                                                     UserCacheService& userCache) {
    scene = &town;
    ruleData = &rules;
    firstCorner = corner;
    user = &userCache;
    placeChanged = user->OnPlacesChanged.Subscribe([this](PlaceType place, int before, int now) {
        // How far the shop has grown is worked out from the forges.
        const bool isOfShop = place == PlaceType::Workbench_Axe || place == PlaceType::Workbench_Hammer;
        if (before != now &&
            (ruleData->UsesPlace(place) || (isOfShop && ruleData->UsesPlace(PlaceType::ExpansionArea))))
            Apply();
    });
    Apply();
}

void TerrainTextureRuleRuntimeApplicator::CleanUp() {
    placeChanged.End();
    laying.Stop();
    ground.reset();
    painted.clear();
}

void TerrainTextureRuleRuntimeApplicator::Apply() {
    auto surfaces = ruleData->ResolveSurfaces([this](PlaceType place) { return user->GetPlace(place); });
    if (surfaces == painted) return;
    Ground fresh = Paint(*ruleData, surfaces, firstCorner);
    int next = 0;
    for (const char* name : {"grass", "grassDeep", "sand", "sandEdge", "paver", "paverLine"})
        fresh.paints[next++] = scene->services.Get<Palette>()[name];
    painted = std::move(surfaces);
    laying.Stop();
    if (ground) {
        laying = scene->Run(Lay(std::make_shared<const Ground>(std::move(fresh))));
    } else {
        Take(std::make_shared<const Ground>(std::move(fresh)));
    }
}

Task<> TerrainTextureRuleRuntimeApplicator::Lay(std::shared_ptr<const Ground> next) {
    constexpr float duration = 0.8f;
    const std::shared_ptr<const Ground> before = ground;
    const int texels = next->texels;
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
    const bool isSeen = !ground || scene->services.Get<Visuals>().ground == ground;
    ground = std::move(next);
    if (isSeen) Show();
}

void TerrainTextureRuleRuntimeApplicator::Show() const { scene->services.Get<Visuals>().ground = ground; }

bool TerrainTextureRuleRuntimeApplicator::IsPaved(Vector3 place) const {
    const Vector3 cell = (place - firstCorner) * (1 / ruleData->worldCellSize);
    const int column = static_cast<int>(std::floor(cell.x)), row = static_cast<int>(std::floor(cell.z));
    return column >= 0 && column < ruleData->columns && row >= 0 && row < ruleData->rows && !painted.empty() &&
           painted[row * ruleData->columns + column] == TerrainRuleSurface::Indoor;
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
        SmoothMap wide{rows, columns * factor, std::vector<float>(values.size() * factor)};
        for (int texel = 0; texel < wide.rows; ++texel) {
            const float place = (static_cast<float>(texel) + 0.5f) / static_cast<float>(factor) - 0.5f;
            const int middle = static_cast<int>(std::lround(place));
            float shares[2 * reach + 1], all = 0;
            for (int i = -reach; i <= reach; ++i) {
                const float away = (static_cast<float>(middle + i) - place) / width;
                all += shares[i + reach] = std::exp(-away * away / 2);
            }
            for (int row = 0; row < rows; ++row) {
                float sum = 0;
                for (int i = -reach; i <= reach; ++i)
                    sum += shares[i + reach] * values[row * columns + std::clamp(middle + i, 0, columns - 1)];
                wide.values[texel * wide.columns + row] = sum / all;
            }
        }
        return wide;
    }
};

std::uint8_t Weight(float share) { return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255); }

// A border is to rise within a metre.
std::uint8_t BorderWeight(float share) { return Weight((share - 0.5f) * 1.45f + 0.5f); }

}  // namespace

Ground TerrainTextureRuleRuntimeApplicator::Paint(const TerrainTextureRuleData& rules,
                                                  const std::vector<TerrainRuleSurface>& surfaces, Vector3 corner) {
    constexpr int texelsPerCell = 4;
    const auto draw = [&](auto isPainted) {
        SmoothMap map{rules.columns, rules.rows, std::vector<float>(surfaces.size())};
        for (std::size_t i = 0; i < surfaces.size(); ++i) map.values[i] = isPainted(surfaces[i]);
        return map.Widened(texelsPerCell).Widened(texelsPerCell);
    };
    using Surface = TerrainRuleSurface;
    const SmoothMap roads = draw([](Surface one) { return one == Surface::Outdoor || one == Surface::Road; });
    const SmoothMap floors = draw([](Surface one) { return one == Surface::Indoor; });

    Ground ground;
    ground.corner = corner;
    ground.size = static_cast<float>(rules.columns) * rules.worldCellSize;
    ground.texels = rules.columns * texelsPerCell;
    ground.weights.resize(roads.values.size());
    const float texel = ground.size / static_cast<float>(ground.texels);
    for (std::size_t i = 0; i < ground.weights.size(); ++i) {
        const float x = corner.x + (static_cast<float>(i % ground.texels) + 0.5f) * texel;
        const float z = corner.z + (static_cast<float>(i / ground.texels) + 0.5f) * texel;
        // Large patches of a deeper green
        const float wave = std::sin(x * .31f + 2 * std::sin(z * .13f)) + std::sin(z * .37f + x * .11f);
        ground.weights[i] = {Weight((wave - .95f) * 2 + .5f), BorderWeight(roads.values[i]),
                             BorderWeight(floors.values[i]), 0};
    }
    return ground;
}
