#pragma once
#include <optional>

#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"

// How long a panel takes to come and to go, and how long it waits before.
struct FadeConfig {
    void Authored(Fields& field);

    float fadeInDuration = 0.15f;   // s
    float fadeInDelay = 0;          // s
    float fadeOutDuration = 0.15f;  // s
    float fadeOutDelay = 0;         // s
};

// A small panel over a facility that comes and goes. Nothing on it can be pressed once it begins to fade out. Those
// that only one facility has stand beside it, as in DisplayStand.h.
class FadingView : public Component {
public:
    void Authored(Fields& field) override;
    void OnDisable() override;

    // Immediate means without the pause before it; it fades all the same.
    void FadeIn(bool immediate) { Fade(1, fade.fadeInDuration, immediate ? 0 : fade.fadeInDelay); }
    void FadeOut(bool immediate) { Fade(0, fade.fadeOutDuration, immediate ? 0 : fade.fadeOutDelay); }
    void SetFade(const FadeConfig& config) { fade = config; }

    Widget& Panel() const { return *canvasGroup; }

private:
    virtual void SetInteractable(bool /*isInteractable*/) {}
    void Fade(float opacity, float seconds, float delay);
    Task<> FadeTo(float opacity, float seconds, float delay);

    Ref<Widget> canvasGroup;
    FadeConfig fade;
    Running fading;
    std::optional<float> target;  // opacity, once it has faded
};

// One with a bar on it: how far somebody's work has come.
class ProgressView : public FadingView {
public:
    void Authored(Fields& field) override;
    void SetRatio(float ratio) { progressFill->share = ratio; }

private:
    Ref<Image> progressFill;
};
