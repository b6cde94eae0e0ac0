#pragma once
#include "engine/ui/Widget.h"

// Lets a panel grow and fade in whenever it is switched on, in real time. It doesn't keep fingers away meanwhile; for
// popups, `LetSeeFirst` does.
class UIOpenTransition final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Task<> Grow();
    Task<> FadeIn();

    Ref<Widget> target;  // the panel that grows; what fades is the widget beside this
    float startScale = 0.92f;
    float scaleDuration = 0.18f;  // s
    Ease scaleEase = OutBack;
    float fadeDuration = 0.12f;  // s
    float originScale = 1;
    float originAlpha = 1;
};
