/*
 * Reads the flight presets of the currency icons from authored data and finds the preset for an
 * icon key. An entry pairs a key with a preset, whose fields cover the look, the timing and the
 * two sounds of a flight.
 */
#include "screens/CurrencyCollectInfoTable.h"

#include <algorithm>

static const Registered<CurrencyCollectInfoTable> registeredCurrencyCollectInfoTable;

void CurrencyCollectPreset::Authored(Fields& field) {
    field("IconSize", iconSize);
    field("IconCount", iconCount);
    field("SpreadRadius", spreadRadius);
    field("SpreadDuration", spreadDuration, AMoment);
    field("SpreadEase", spreadEase);
    field("PopEase", popEase);
    field("HoldDuration", holdDuration, AMoment);
    field("HoldRandom", holdRandom);
    field("AbsorbDuration", absorbDuration, AMoment);
    field("AbsorbEase", absorbEase);
    field("AbsorbEndScale", absorbEndScale);
    field("DisappearDuration", disappearDuration, AMoment);
    field("SpawnStagger", spawnStagger);
    field("SpawnSoundEffect", spawnSoundEffect);
    field("AbsorbSoundEffect", absorbSoundEffect);
}

void CurrencyCollectInfoTable::Entry::Authored(Fields& field) {
    field("Key", key, Required, AnAsset);
    field("Preset", preset);
}

// Searches from the back, so with the keys gold, gem, gold the third entry wins. The result points
// into `entries` and stays valid only while that vector is unchanged; null means that the key has
// no preset.
const CurrencyCollectPreset* CurrencyCollectInfoTable::TryGet(const std::string& key) const {
    const auto found =
        std::find_if(entries.rbegin(), entries.rend(), [&](const Entry& entry) { return entry.key == key; });
    return found == entries.rend() ? nullptr : &found->preset;
}
