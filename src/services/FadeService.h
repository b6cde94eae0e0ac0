#pragma once
#include "engine/Scene.h"

class Widget;

// A black curtain over everything, which hides that the camera jumps. A new fade takes over from the last one, whose
// `onComplete` is then never called.
class FadeService {
public:
    explicit FadeService(Scene& scene);

    void FadeIn(float duration, std::function<void()> onComplete = {}) { Fade(1, duration, std::move(onComplete)); }
    void FadeOut(float duration, std::function<void()> onComplete = {}) { Fade(0, duration, std::move(onComplete)); }

    // The same, for who waits for the end. One that is taken over has ended.
    Task<> FadeInAsync(float duration) { return FadeAsync(1, duration); }
    Task<> FadeOutAsync(float duration) { return FadeAsync(0, duration); }

    float Alpha() const;

private:
    Task<> FadeAsync(float target, float duration);
    void Fade(float target, float duration, std::function<void()> onComplete);
    Task<> FadeTo(float target, float duration, std::function<void()> onComplete);

    Scene& scene;
    Widget& curtain;
    Running running;
};
