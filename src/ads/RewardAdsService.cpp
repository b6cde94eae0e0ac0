/*
 * Shows one film at a time and shares loads between callers. PreloadAsync keeps one task per
 * placement, which initializes the service if necessary before it asks the implementation;
 * FetchAsync adds the wheel and the message for a waiting player. ShowAsync loads nothing and
 * relies on IsReady. Begin has to come first, as it provides the implementation.
 */
#include "ads/RewardAdsService.h"

#include "engine/AtExit.h"
#include "engine/Waits.h"
#include "engine/ui/CodeTexts.h"
#include "engine/ui/Texts.h"
#include "uikit/SimpleLoading.h"
#include "uikit/SimpleToastMessage.h"

void RewardAdsService::Begin(std::unique_ptr<IRewardAdsImplement> newImplement) {
    implement = std::move(newImplement);
    Run(InitializeAsync());
}

Task<> RewardAdsService::Initialize() { isInitialized = co_await implement->InitializeAsync(); }

Task<> RewardAdsService::InitializeAsync() {
    if (isInitialized) co_return;
    // Callers share a running attempt. A failed one leaves isInitialized false, so the next call
    // tries again.
    if (!initializing.IsRunning()) initializing = Run(Initialize());
    co_await EndOf(initializing);
}

bool RewardAdsService::IsReady(const std::string& placement) const {
    return !isShowing && isInitialized && implement->IsAvailable() && implement->IsReady(placement);
}

Task<RewardAdsLoadResult> RewardAdsService::PreloadAsync(std::string placement) {
    if (!implement->IsAvailable()) co_return RewardAdsLoadResult::Unavailable;
    if (isShowing) co_return RewardAdsLoadResult::InProgress;
    // A copy, so this caller keeps its own task and result even if a later load replaces the
    // entry.
    Loading mine = loading[placement];
    if (!mine.task.IsRunning()) {
        // Failed stands if the task ends without writing a result, as after a failed
        // initialization.
        mine.result = std::make_shared<RewardAdsLoadResult>(RewardAdsLoadResult::Failed);
        mine.task = Run(Preload(placement, mine.result));
        loading[placement] = mine;
    }
    co_await EndOf(mine.task);
    co_return *mine.result;
}

Task<RewardAdsLoadResult> RewardAdsService::FetchAsync(std::string placement) {
    if (IsReady(placement)) co_return RewardAdsLoadResult::Success;
    const Ref<SimpleLoading> wheel = Service<SimpleLoading>();
    wheel->ShowPartsOfScreen();
    // Hides the wheel on every way out, and the check covers a wheel that is gone by then.
    const AtExit hide([&wheel] {
        if (wheel) wheel->HidePartsOfScreen();
    });
    const RewardAdsLoadResult result = co_await PreloadAsync(std::move(placement));
    if (result != RewardAdsLoadResult::Success) SayThereIsNone();
    co_return result;
}

void RewardAdsService::SayThereIsNone() const {
    constexpr int abovePopups = 60;
    Service<SimpleToastMessage>().Show(Service<Texts>().Say("UI_TEXT_NO_VIDEO"_text), {}, abovePopups);
}

Task<> RewardAdsService::Preload(std::string placement, std::shared_ptr<RewardAdsLoadResult> result) {
    co_await InitializeAsync();
    if (!isInitialized) co_return;
    // Asked again, because a film may have begun during the initialization.
    if (isShowing)
        *result = RewardAdsLoadResult::InProgress;
    else if (implement->IsReady(placement))
        *result = RewardAdsLoadResult::Success;
    else
        *result = co_await implement->PreloadAsync(placement);
}

Task<RewardAdsResult> RewardAdsService::ShowAsync(std::string placement) {
    if (isShowing) co_return RewardAdsResult::Busy;
    if (!implement->IsAvailable()) co_return RewardAdsResult::Unavailable;
    if (!IsReady(placement)) co_return RewardAdsResult::NotReady;
    isShowing = true;
    // Without this, an exception or an abandoned coroutine would leave the service Busy for good.
    const AtExit done([this] { isShowing = false; });
    const double began = Time().realNow;
    auto result = RewardAdsResult::Failed;
    try {
        result = co_await implement->ShowAsync(std::move(placement));
    } catch (const std::exception& error) {
        Object().scene.log(error.what());
    }
    constexpr double aGlance = 1;  // s; a film that he has left early was there
    // Failed after 0.3 s brings the message, Failed after 12 s doesn't.
    if (result == RewardAdsResult::Failed && Time().realNow < began + aGlance) SayThereIsNone();
    co_return result;
}
