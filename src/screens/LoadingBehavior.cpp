#include "screens/LoadingBehavior.h"

#include "launch/Loader.h"

static const Registered<LoadingBehavior> registeredLoadingBehavior;

void LoadingBehavior::Authored(Fields& field) {
    field("_Filler", filler, Required);
    field("_FillerIcon", fillerIcon);
    field("_FillerHolder", fillerHolder, Required);
    field("_LoadingHolder", loadingHolder, Required);
}

void LoadingBehavior::StartProgress() {
    progress.Stop();
    isComplete = false;
    progress = Run(Progress());
}

void LoadingBehavior::UpdateBar(float share) {
    filler->share = share;
    if (fillerIcon) fillerIcon->pos.x = (share - 0.5f) * fillerHolder->Object().Need<Widget>().Place().width;
}

Task<> LoadingBehavior::Progress() {
    loadingHolder->Object().SetActive(true);
    fillerHolder->Object().SetActive(true);
    UpdateBar(Loader::shareOfBar);
    co_await Seconds(1, Clock::Real);  // behind the splash

    for (float passed = 0; passed < 1 && !isComplete;) {
        passed += Time().realSeconds;
        UpdateBar(std::lerp(Loader::shareOfBar, 0.9f, std::min(passed, 1.0f)));
        co_await NextFrame();
    }
    for (float passed = 0; !isComplete;) {
        passed += Time().realSeconds;
        UpdateBar(0.9f + std::min(passed * 0.01f, 0.1f));
        co_await NextFrame();
    }
    UpdateBar(1);
    fillerHolder->FadeOutThenDisable();
    co_await Seconds(0.2f, Clock::Real);
    loadingHolder->Object().SetActive(false);
}
