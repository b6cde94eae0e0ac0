#pragma once
#include "engine/Fields.h"
#include "services/SoundParam.h"
#include "uikit/CurrencyEffector.h"

// How the icons of one currency fly, and what one hears of it.
struct CurrencyCollectPreset : CurrencyEffector::Style {
    void Authored(Fields& field);

    SoundEffectData spawnSoundEffect;
    SoundEffectData absorbSoundEffect;  // when the first one arrives
};

// "Data/CurrencyCollectInfoTable.asset": a preset for each icon.
struct CurrencyCollectInfoTable {
    struct Entry {
        void Authored(Fields& field);
        std::string key;
        CurrencyCollectPreset preset;
    };
    void Authored(Fields& field) { field("entries", entries); }
    const CurrencyCollectPreset* TryGet(const std::string& key) const;  // of two, the later one

    std::vector<Entry> entries;
};
