#pragma once
#include "engine/Fields.h"

// How gold piles up beside a counter, and how it flies to the miner: "Data/GoldBeaconConfig.asset". A voxel is one coin
// of the pile. It stands for more than one piece of gold, and the pile stops growing when it is full.
struct GoldBeaconConfig {
    void Authored(Fields& field);

    int LayerCapacity() const;  // layers that fit
    int VoxelsPerLayer() const { return columns * rows; }
    int VoxelCapacity() const { return VoxelsPerLayer() * LayerCapacity(); }
    int VisibleVoxels(int gold) const;

    // Layers fill from the bottom, each row by row.
    Vector3 LocalCenter(int slotIndex) const;

    int goldPerVoxel = 2;
    int columns = 3;  // along x
    int rows = 3;     // along z
    Vector2 spacing{1.1f, 1.1f};
    float layerHeight = 0.25f;
    float maxStackHeight = 1.5f;  // at which the highest layer begins
    int chunkLayerCount = 8;      // layers that are one mesh
    int representativeCoinLimit = 100;
    float representativeCoinScale = 0.25f;
    std::string sourceGoldTemplate;

    // Coins that come in jump out of the ground, one after another and ever faster.
    float emitStartInterval = 0.08f;  // s
    float emitIntervalDecrease = 0.05f;
    float minEmitInterval = 0.001f;
    Vector3 addStartOffset{0, -0.5f, 0};
    float addStartSpread = 0.22f;
    float addJumpPower = 0.9f;
    float addDuration = 0.28f;
    float addSettleDuration = 0.1f;  // until the coin is a part of the pile
    float addObjectScale = 1;
    Ease addEase = OutBack;

    float giveTotalDuration = 0.9f;
    float giveSpinSpeed = 1800;  // degrees/s
    float scatterHeight = 1.6f;
    float scatterRadius = 1.6f;
    Vector3 giveTargetOffset{0, 1.5f, 0};
};
