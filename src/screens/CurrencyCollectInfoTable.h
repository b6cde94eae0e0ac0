#pragma once
#include "engine/Fields.h"
#include "services/SoundParam.h"

// How the icons of one currency fly: they burst out, hang for a moment, and are drawn into a counter.
struct CurrencyCollectPreset {
    void Authored(Fields& field);

    Vector2 iconSize{64, 64};
    int iconCount = 12;  // whatever the amount
    float spreadRadius = 140;
    float spreadDuration = 0.28f;  // s
    Ease spreadEase = OutCubic;
    Ease popEase = OutBack;
    float holdDuration = 0.08f;
    float holdRandom = 0.12f;  // at most so much longer
    float absorbDuration = 0.45f;
    Ease absorbEase = InBack;
    float absorbEndScale = 0.2f;
    float disappearDuration = 0.1f;
    float spawnStagger = 0.03f;  // between one icon and the next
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
