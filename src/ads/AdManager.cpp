/*
 * Passes the game's wishes for ads to an adapter, or answers them at once when none may come.
 * Begin must come first, as it sets the adapter and the pacing that the other methods rely on.
 * ShowInterstitialByCondition consults the pacing and then uses ShowInterstitial, whereas rewarded
 * films aren't paced. Both kinds leave a trace while they are open, which IsBusy reads.
 */
#include "ads/AdManager.h"

#include "engine/AtExit.h"
#include "engine/Format.h"
#include "kit/AnswerWithin.h"
#include "reports/AnalyticsManager.h"

static constexpr float interstitialTimeOut = 5;  // s

void AdManager::Begin(IAdapter& newAdapter) {
    adapter = &newAdapter;
    pacing.emplace(Service<DataBase>(), Service<Preferences>(), Service<User>(), Object().scene.log);
}

Task<bool> AdManager::Init() {
    // Set before the wait, because the adapter may never answer. Requests are let through from
    // here on.
    Enable = true;
    co_return co_await adapter->Init([this](const AdInfo& ad) { OnRevenuePaid.Raise(ad); });
}

Task<AdCode> AdManager::ShowRewardedVideo(std::string placement, bool waitUntilLoaded, float timeOut) {
    LogClassPrinter printer(Object().scene.log, "Admanager");
    const FuncLogPrinter& story = printer.GetFuncPrinter("ShowRewardedVideo");
    story.Begin("placement: " + placement);
    if (!MayShow()) {
        story.Stop("placement: " + placement + ", false == enable");
        co_return AdCode::FAIL;
    }
    Service<AnalyticsManager>().CallAd(AdFormat::RewardedVideo, placement);
    ++films;
    // Lowers the count however this coroutine ends, even if it is dropped while waiting; otherwise
    // IsBusy would stay true.
    const AtExit done([this] { --films; });
    const AdCode code = co_await adapter->ShowRewardedVideo(placement, waitUntilLoaded, timeOut);
    story.End("code: " + ToText(code));
    co_return code;
}

Task<bool> AdManager::ShowInterstitial(std::string placement, bool waitUntilLoaded) {
    if (!MayShow()) co_return false;
    // Shared between the request and the waiting caller, so it lives until both have let go of it.
    const auto answer = std::make_shared<std::optional<bool>>();
    // Runs on its own, so that HideInterstitial can stop it. The answer then stays empty and the
    // caller below goes on waiting.
    Running asking =
        Run(KeepAnswer(adapter->ShowInterstitial(std::move(placement), waitUntilLoaded, interstitialTimeOut), answer));
    // If the caller is dropped first, its request ends with it.
    const AtExit giveUp([&] { asking.Stop(); });
    if (!interstitial.IsRunning()) interstitial = asking;  // another is refused while one is on its way
    co_await Until([answer] { return answer->has_value(); });
    co_return **answer;
}

Task<bool> AdManager::ShowInterstitialByCondition(std::string placement, bool checkInterstitial) {
    if (!MayShow()) co_return false;
    if (placement.empty()) placement = "levelend";
    if (!pacing->CheckInterstitial(Service<User>().Data().stage, checkInterstitial)) {
        // Uses the refusal to fetch an ad for a later chance, unless one is ready.
        if (!IsInterstitialReady()) LoadInterstitial();
        co_return false;
    }
    // Reported only once the pacing has agreed. ShowInterstitial doesn't report, so calling it
    // directly leaves no such entry.
    Service<AnalyticsManager>().CallAd(AdFormat::Interstitial, placement);
    co_return co_await ShowInterstitial(std::move(placement), true);
}

void AdManager::LoadBanner(BannerPosiiton position, std::optional<float> width) {
    if (Enable) adapter->LoadBanner(position, width);
}

void AdManager::ShowBanner() {
    if (!Enable || isVisibleBanner)
        return Object().scene.log.Info(Format("[KV.AdManager.ShowBanner] STOP | enable: {0},  IsVisibleBanner: {1}",
                                              {Enable ? "True" : "False", isVisibleBanner ? "True" : "False"}));
    isVisibleBanner = true;
    adapter->ShowBanner();
}

void AdManager::HideBanner() {
    // Clears the flag while testing it, so a second call only logs.
    if (!std::exchange(isVisibleBanner, false))
        return Object().scene.log.Info("[KV.AdManager.HideBanner] STOP | false == IsVisibleBanner");
    adapter->HideBanner();
}
