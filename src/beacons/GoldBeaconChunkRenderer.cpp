/*
 * Draws the pile as a stack of chunks, each a child object whose single mesh holds the coins of
 * several layers. Configure must come first: it sets the config, finds the model and makes the
 * chunks. Rebuild then fills a chunk according to visibleVoxelCount.
 */
#include "beacons/GoldBeaconChunkRenderer.h"

#include <algorithm>

#include "engine/Format.h"
#include "engine/graphics/Visual.h"
#include "services/ResourceService.h"

static const Registered<GoldBeaconChunkRenderer> registeredGoldBeaconChunkRenderer;

void GoldBeaconChunkRenderer::Configure(const GoldBeaconConfig& newConfig) {
    config = &newConfig;
    auto& resources = Service<ResourceService>();
    const Ref<SceneObject> coin = resources.Get(config->sourceGoldTemplate);
    if (!coin) return;  // then nobody sees the pile
    sourceModel = coin->Need<Visual>().Model();
    // Only the name of the model is kept, so the coin can go back at once.
    resources.Release(coin.Get());
    // Rounded up: 7 layers at 8 per chunk need 1 chunk, 17 need 3.
    const int count = (config->LayerCapacity() - 1) / config->chunkLayerCount + 1;
    while (std::ssize(chunks) < count) {
        SceneObject& chunk = Object().AddChild(Format("GoldChunk_{0:00}", {static_cast<int>(chunks.size())}));
        chunk.SetActive(false);
        chunks.push_back(chunk.Add<Visual>());
    }
}

void GoldBeaconChunkRenderer::SetVisibleVoxelCount(int count) {
    count = std::clamp(count, 0, config->VoxelCapacity());
    const auto [low, high] = std::minmax(count, std::exchange(visibleVoxelCount, count));
    if (low == high) return;
    for (int chunk = low / VoxelsPerChunk(); chunk <= (high - 1) / VoxelsPerChunk(); ++chunk) Rebuild(chunk);
}

void GoldBeaconChunkRenderer::Rebuild(int chunk) {
    // Without a coin template there are no chunks, and nothing is built.
    if (chunk >= std::ssize(chunks)) return;
    Visual& visual = *chunks[chunk];
    const int first = chunk * VoxelsPerChunk();
    std::vector<std::array<float, 3>> places;
    for (int slot = first; slot < std::min(visibleVoxelCount, first + VoxelsPerChunk()); ++slot) {
        // Counted from the chunk's own first slot, while the object is raised to the height of its
        // lowest layer below. A chunk holds whole layers, so full chunks have equal meshes at any
        // height.
        const Vector3 place = config->LocalCenter(slot - first);
        places.push_back({place.x, place.y, place.z});
    }
    visual.Object().SetActive(!places.empty());
    if (places.empty()) return;
    visual.Object().SetPosition({0, config->LocalCenter(first).y, 0});
    visual.Show(sourceModel, {.copies = std::move(places)});
}
