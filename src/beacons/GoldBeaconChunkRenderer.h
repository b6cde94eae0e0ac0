#pragma once
#include "beacons/GoldBeaconConfig.h"

class Visual;

// The pile of coins as one sees it. Coins that lie still are no objects of their own: some layers of them are one mesh,
// and only those that change get another one. Equal ones are shared by all piles.
class GoldBeaconChunkRenderer final : public Component {
public:
    void Configure(const GoldBeaconConfig& newConfig);
    void SetVisibleVoxelCount(int count);
    int VisibleVoxelCount() const { return visibleVoxelCount; }

private:
    void Rebuild(int chunk);
    int VoxelsPerChunk() const { return config->VoxelsPerLayer() * config->chunkLayerCount; }

    const GoldBeaconConfig* config = nullptr;
    std::string sourceModel;
    std::vector<Ref<Visual>> chunks;  // from the bottom up
    int visibleVoxelCount = 0;
};
