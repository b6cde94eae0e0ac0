/*
 * Plays a loading bar in real time, unaffected by the game clock. StartProgress restarts the
 * coroutine, which fills the bar in stages until Complete sets isComplete, then fades it out.
 */
#include "screens/LoadingBehavior.h"

static const Registered<LoadingBehavior> registeredLoadingBehavior;

void LoadingBehavior::Authored(Fields& field) {
    field("_Filler", filler, Required);
    field("_FillerIcon", fillerIcon);
    field("_FillerHolder", fillerHolder, Required);
    field("_LoadingHolder", loadingHolder, Required);
}

void LoadingBehavior::StartProgress() {
    progress.Stop();
    // Reset before the run, so a Complete that came earlier doesn't count.
    isComplete = false;
    progress = Run(Progress());
}

void LoadingBehavior::UpdateBar(float share) {
    filler->share = share;
    // Measured from the middle: at a width of 400, a share of 0.9 puts the icon at 160.
    if (fillerIcon) fillerIcon->pos.x = (share - 0.5f) * fillerHolder->Object().Need<Widget>().Place().width;
}

Task<> LoadingBehavior::Progress() {
    UpdateBar(0);
    fillerHolder->Object().SetActive(false);
    co_await Seconds(1, Clock::Real);
    loadingHolder->FadeIn();
    fillerHolder->Object().SetActive(true);

    // Reaches 0.9 after one second, or ends early on Complete.
    for (float passed = 0; passed < 1 && !isComplete;) {
        passed += Time().realSeconds;
        UpdateBar(std::min(passed, 1.0f) * 0.9f);
        co_await NextFrame();
    }
    for (float passed = 0; !isComplete;) {
        passed += Time().realSeconds;
        // One percent a second: 0.93 after 3 s. The cap keeps the sum from passing 1.
        UpdateBar(0.9f + std::min(passed * 0.01f, 0.1f));
        co_await NextFrame();
    }
    UpdateBar(1);
    fillerHolder->FadeOutThenDisable();
    co_await Seconds(0.2f, Clock::Real);
    loadingHolder->Object().SetActive(false);
}
