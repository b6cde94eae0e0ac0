/*
 * Offers the game one helper for each kind of ad and adds conditions of its own before passing the
 * wish on. Paused goes to AppOpenAdManager, the other three to AdManager. Interstitials and films
 * can also be skipped by a stored preference, as long as cheats are on.
 */
#include "ads/AdsHelper.h"

#include "ads/AdManager.h"
#include "ads/AppOpenAdManager.h"
#include "engine/Waits.h"
#include "install/RuntimeEnvironment.h"
#include "kit/TimeUtil.h"
#include "reports/AnalyticsManager.h"

static constexpr float longestInterstitial = 30;  // s
static constexpr const char* skipInterstitials = "ah_is_sk";
static constexpr const char* skipFilms = "ah_rv_sk";

// ---- Banner

void AdsHelper::Banner::Load(BannerPosiiton position) {
    // Only the first call loads; a later one is ignored even if it names another position.
    if (!std::exchange(isLoaded, true)) Service<AdManager>().LoadBanner(position);
}

void AdsHelper::Banner::Show() {
    if (!isLoaded)
        return Object().scene.log("[AdsHelper_Banner.Show] 초기화 되지 않았습니다. 초기화를 먼저 진행하세요.");
    Service<AdManager>().ShowBanner();
}

void AdsHelper::Banner::Hide() { Service<AdManager>().HideBanner(); }

// ---- Paused

void AdsHelper::Paused::Init() {
    if (std::exchange(isInited, true)) return;
    const auto& values = Service<DataBase>();
    isEnabled = values.RemoteConfigAsInt("PD_ON") == 1;
    // Without the key, interval keeps the value it had.
    if (values.ContainsKey<RemoteConfig>("PD_INTERVAL")) interval = values.RemoteConfigAsFloat("PD_INTERVAL");
}

void AdsHelper::Paused::OnResume() {
    // Ticks become seconds with their fraction: with an interval of 30, an absence of 29.5 s isn't
    // enough.
    const double away = static_cast<double>(Time().utc - pausedAt) / ticksPerSecond;
    // While an ad is open or awaited, coming back must not put another on top of it.
    if (isEnabled && away >= interval && !Service<AdManager>().IsBusy())
        Service<AppOpenAdManager>().ShowAdIfAvailable();
}

// ---- Interstitial

static bool IsSkipped(const Component& helper, const char* key) {
    // The preference counts only with cheats on, so a value left in storage changes nothing
    // otherwise.
    return helper.Service<RuntimeEnvironment>().OnCheat && helper.Service<Preferences>().GetInt(key, 0) == 1;
}

bool AdsHelper::Interstitial::IsOnSkippedCheat() const { return IsSkipped(*this, skipInterstitials); }
void AdsHelper::Interstitial::SetIsOnSkippedCheat(bool isSkipped) {
    Service<Preferences>().SetInt(skipInterstitials, isSkipped);
}

// Drops the answer, since Show only needs to know when the ad is over.
static Task<> ShowAd(AdManager& manager, std::string placement) {
    co_await manager.ShowInterstitialByCondition(std::move(placement), true);
}

Task<> AdsHelper::Interstitial::Show(std::string placement) {
    if (IsOnSkippedCheat()) co_return;
    // Also for an ad that may not come now; AdManager reports the others once more.
    Service<AnalyticsManager>().CallAd(AdFormat::Interstitial, placement);
    // Moves placement away, so the report above has to come first.
    const Running ad = Run(ShowAd(Service<AdManager>(), std::move(placement)));
    // Waits for the ad's end, but no longer than 30 s of real time, even if the game's clock
    // stands still. After that only the waiting ends; nothing here stops the ad.
    co_await SecondsOrUntil(
        longestInterstitial, [ad] { return !ad.IsRunning(); }, Clock::Real);
}

Task<> AdsHelper::Interstitial::ShowWithProb(std::string placement, std::string probKey) {
    // The remote value is a percentage: 30 lets draws from 1 to 30 through, and 0 lets none.
    if (Service<DataBase>().RemoteConfigAsInt(probKey) >= random.From(1, 100)) co_await Show(std::move(placement));
}

// ---- RewardedVideo

bool AdsHelper::RewardedVideo::IsOnSkippedCheat() const { return IsSkipped(*this, skipFilms); }
void AdsHelper::RewardedVideo::SetIsOnSkippedCheat(bool isSkipped) {
    Service<Preferences>().SetInt(skipFilms, isSkipped);
}

Task<bool> AdsHelper::RewardedVideo::Show(std::string placement) {
    // A skipped film counts as watched, so the caller can give the reward, but is_reward_shown
    // isn't set.
    if (IsOnSkippedCheat()) co_return true;
    // Any code other than REWARED, a refusal included, means not watched.
    const bool isWatched =
        co_await Service<AdManager>().ShowRewardedVideo(std::move(placement), true, 5) == AdCode::REWARED;
    if (isWatched) Service<User>().Change().is_reward_shown = true;
    co_return isWatched;
}
