#include "beacons/GoldBeaconConfig.h"

#include <algorithm>

static const Registered<GoldBeaconConfig> registered;

void GoldBeaconConfig::Authored(Fields& field) {
    field("goldPerVoxel", goldPerVoxel);
    field("columns", columns);
    field("rows", rows);
    field("spacing", spacing);
    field("layerHeight", layerHeight);
    field("maxStackHeight", maxStackHeight);
    field("chunkLayerCount", chunkLayerCount);
    field("representativeCoinLimit", representativeCoinLimit);
    field("representativeCoinScale", representativeCoinScale);
    field("sourceGoldTemplate", sourceGoldTemplate, Required);
    field("emitStartInterval", emitStartInterval);
    field("emitIntervalDecrease", emitIntervalDecrease);
    field("minEmitInterval", minEmitInterval);
    field("addStartOffset", addStartOffset);
    field("addStartSpread", addStartSpread);
    field("addJumpPower", addJumpPower);
    field("addDuration", addDuration);
    field("addSettleDuration", addSettleDuration);
    field("addObjectScale", addObjectScale);
    field("addEase", addEase);
    field("giveTotalDuration", giveTotalDuration);
    field("giveSpinSpeed", giveSpinSpeed);
    field("scatterHeight", scatterHeight);
    field("scatterRadius", scatterRadius);
    field("giveTargetOffset", giveTargetOffset);

    for (int* count : {&goldPerVoxel, &columns, &rows, &chunkLayerCount, &representativeCoinLimit})
        *count = std::max(*count, 1);
    for (float* size : {&layerHeight, &representativeCoinScale, &addDuration, &addSettleDuration, &addObjectScale,
                        &giveTotalDuration})
        *size = std::max(*size, 0.01f);
    for (float* size : {&maxStackHeight, &addStartSpread, &addJumpPower}) *size = std::max(*size, 0.0f);
    minEmitInterval = std::max(minEmitInterval, 0.0001f);
    emitStartInterval = std::max(emitStartInterval, minEmitInterval);
    emitIntervalDecrease = std::clamp(emitIntervalDecrease, 0.0f, 1.0f);
}

int GoldBeaconConfig::LayerCapacity() const { return static_cast<int>(maxStackHeight / layerHeight) + 1; }

int GoldBeaconConfig::VisibleVoxels(int gold) const {
    return gold <= 0 ? 0 : std::min((gold - 1) / goldPerVoxel + 1, VoxelCapacity());
}

Vector3 GoldBeaconConfig::LocalCenter(int slotIndex) const {
    const auto fromMiddle = [](int index, int count) { return static_cast<float>(index) - (count - 1) * 0.5f; };
    return {spacing.x * fromMiddle(slotIndex % columns, columns),
            layerHeight * static_cast<float>(slotIndex / VoxelsPerLayer()),
            spacing.y * fromMiddle(slotIndex / columns % rows, rows)};
}
