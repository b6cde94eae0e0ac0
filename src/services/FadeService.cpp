/*
 * Fades by moving the opacity of one widget, made once in the constructor. Fade stops the running
 * coroutine and starts FadeTo from whatever opacity the curtain has by then, so a takeover doesn't
 * jump.
 */
#include "services/FadeService.h"

#include <algorithm>

#include "engine/Waits.h"
#include "engine/ui/Image.h"
#include "engine/ui/Ui.h"

static constexpr int sortingOrder = 32766;

static Widget& MakeCurtain(Scene& scene) {
    auto canvas = std::make_unique<SceneObject>(scene, "FadeCanvas");
    auto& curtain = canvas->Add<Widget>();
    curtain.order = sortingOrder;
    curtain.opacity = 0;
    canvas->Add<Image>().frame = "black";
    scene.services.Get<Ui>().Root().AddChild(std::move(canvas));
    return curtain;
}

FadeService::FadeService(Scene& scene) : scene(scene), curtain(MakeCurtain(scene)) {}

float FadeService::Alpha() const { return curtain.opacity; }

void FadeService::Fade(float target, float duration, std::function<void()> onComplete) {
    running.Stop();
    // Touches are held off during the whole fade, also while the curtain opens; FadeTo lets them
    // through again if it ends at 0.
    curtain.catchesTouch = true;
    const Running fade = scene.Run(FadeTo(target, duration, std::move(onComplete)));
    if (fade.IsRunning()) running = fade;  // or else `onComplete` may have begun the next one
}

Task<> FadeService::FadeAsync(float target, float duration) {
    Fade(target, duration, {});
    const Running fade = running;  // another one may take its place
    co_await EndOf(fade);
}

Task<> FadeService::FadeTo(float target, float duration, std::function<void()> onComplete) {
    const float start = curtain.opacity;
    // A duration of 0 skips the loop and with it the division. From 0.5 to 1, half of the time
    // gives 0.5 + 0.5 * 0.5 = 0.75.
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += scene.Time().seconds;
        curtain.opacity = start + (target - start) * std::min(elapsed / duration, 1.0f);
        co_await NextFrame();
    }
    curtain.opacity = target;
    curtain.catchesTouch = target > 0;
    if (onComplete) onComplete();
}
