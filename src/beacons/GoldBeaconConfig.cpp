/*
 * Reads the settings of the pile and turns amounts of gold into coins, and coins into places.
 * VisibleVoxels says how many coins an amount shows, and LocalCenter where each of them lies. The
 * lower limits in Authored matter to this arithmetic, because goldPerVoxel, columns, rows,
 * layerHeight and chunkLayerCount are used as divisors.
 */
#include "beacons/GoldBeaconConfig.h"

#include "kit/FieldLimits.h"

static const Registered<GoldBeaconConfig> registeredGoldBeaconConfig;

void GoldBeaconConfig::Authored(Fields& field) {
    AtLeast(field, "goldPerVoxel", goldPerVoxel, 1);
    AtLeast(field, "columns", columns, 1);
    AtLeast(field, "rows", rows, 1);
    field("spacing", spacing);
    AtLeast(field, "layerHeight", layerHeight, 0.01f);
    AtLeast(field, "maxStackHeight", maxStackHeight, 0);
    AtLeast(field, "chunkLayerCount", chunkLayerCount, 1);
    AtLeast(field, "representativeCoinLimit", representativeCoinLimit, 1);
    AtLeast(field, "representativeCoinScale", representativeCoinScale, 0.01f);
    field("sourceGoldTemplate", sourceGoldTemplate, Required, AnAsset);
    field("emitStartInterval", emitStartInterval);
    field("emitIntervalDecrease", emitIntervalDecrease);
    AtLeast(field, "minEmitInterval", minEmitInterval, 0.0001f);
    field("addStartOffset", addStartOffset);
    AtLeast(field, "addStartSpread", addStartSpread, 0);
    AtLeast(field, "addJumpPower", addJumpPower, 0);
    AtLeast(field, "addDuration", addDuration, 0.01f);
    AtLeast(field, "addSettleDuration", addSettleDuration, 0.01f);
    AtLeast(field, "addObjectScale", addObjectScale, 0.01f);
    field("addEase", addEase);
    AtLeast(field, "giveTotalDuration", giveTotalDuration, 0.01f);
    field("giveSpinSpeed", giveSpinSpeed);
    field("scatterHeight", scatterHeight);
    field("scatterRadius", scatterRadius);
    field("giveTargetOffset", giveTargetOffset);

    // Stands after all fields are read, since it compares two of them. The interval between coins
    // is multiplied by 1 - emitIntervalDecrease, so outside 0 to 1 it would grow or turn negative.
    emitStartInterval = std::max(emitStartInterval, minEmitInterval);
    emitIntervalDecrease = std::clamp(emitIntervalDecrease, 0.0f, 1.0f);
}

// The layer that begins at the bottom counts too: 1.5 / 0.25 + 1 = 7 layers.
int GoldBeaconConfig::LayerCapacity() const { return static_cast<int>(maxStackHeight / layerHeight) + 1; }

int GoldBeaconConfig::VisibleVoxels(int gold) const {
    // Rounded up, so that a single piece of gold already shows a coin. At 2 per coin, 3 gold show
    // 2, and from 125 on all 63 places are full.
    return gold <= 0 ? 0 : std::min((gold - 1) / goldPerVoxel + 1, VoxelCapacity());
}

// The pile is centred on x and z, and y starts at 0. With the defaults, slot 11 is in column 2,
// row 0 and layer 1, so it lies at (1.1, 0.25, -1.1).
Vector3 GoldBeaconConfig::LocalCenter(int slotIndex) const {
    const auto fromMiddle = [](int index, int count) { return static_cast<float>(index) - (count - 1) * 0.5f; };
    return {spacing.x * fromMiddle(slotIndex % columns, columns),
            layerHeight * static_cast<float>(slotIndex / VoxelsPerLayer()),
            spacing.y * fromMiddle(slotIndex / columns % rows, rows)};
}
