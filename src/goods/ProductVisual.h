#pragma once
#include "data/names/OreType.h"
#include "engine/Fields.h"
#include "services/EffectService.h"

// How a weapon looks: a model for each kind and level, in the colours of its metal. One of rare ore has a coloured line
// around it. On a shelf it sparkles.
class ProductVisual final : public Component {
public:
    void Authored(Fields& field) override;
    void OnDisable() override { StopSparkle(); }

    void Initialize(OreType oreType);

    // The more weapons were merged into one, the larger it is.
    void SetMergeScale(int mergeLevel);
    void Merge(int mergeLevel);  // the same, but one sees it grow

    void PlaySparkle();
    void StopSparkle();

private:
    EffectData sparkle;
    PlayingEffect playing;
    Running growth;
};
