#pragma once
#include "engine/ui/Widget.h"

// A part of a screen that fades in whenever it is switched on. It can be pressed once it is all there. Runs on real
// time.
class UIFade final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnEnable() override;

    void FadeIn();
    void FadeOutThenDisable();

private:
    void Fade(float target);
    Task<> FadeTo(float target);

    float fadeDuration = 0.5f;  // s
    bool ignoreOnFirstEnable = false;
    Running fade;
};
