#pragma once
#include "engine/ui/Widget.h"
#include "uikit/PartUI_Gauge.h"

// The bar over the miner's head in a mine: how full his backpack is.
class PlayerMineCarryActor final : public Component {
public:
    void Authored(Fields& field) override;

    void ShowLoad(int current, int capacity);
    void ShowUnlimited();
    void FadeIn(bool immediate);
    void FadeOut(bool immediate);

private:
    void FillTo(float ratio);
    Task<> FadeTo(float opacity, float duration);

    Ref<Widget> canvasGroup;
    Ref<PartUI_Gauge> partGauge;
    float fadeInDuration = 0;   // s
    float fadeOutDuration = 0;  // s
    float fillDuration = 0;     // s

    Running fading;
};
