#include "ads/AdManager.h"
#include "ads/AdTestUI.h"
#include "ads/AdsHelper.h"
#include "ads/AppOpenAdManager.h"
#include "ads/AudioAdManager.h"
#include "ads/DeviceTierConfig.h"
#include "ads/OfferwallManager.h"
#include "ads/SimulatedAds.h"
#include "devtools/Workshop.h"
#include "engine/Format.h"
#include "install/User.h"
#include "kit/CollectionExtensions.h"
#include "kit/TimeUtil.h"

static constexpr const char* placement = "workshop";

static Task<std::string> ShowFilm(AdsHelper::RewardedVideo& films) {
    const bool isWatched = co_await films.Show(placement);
    co_return isWatched ? "It was watched." : "There was none, or it was not watched to its end.";
}

static Task<std::string> ShowInterstitial(AdsHelper::Interstitial& ads, const AdManager& manager, std::string chance) {
    const int before = manager.Pacing().CurrentAdCounter();
    const auto prevTime = manager.Pacing().PrevTime();
    co_await (chance.empty() ? ads.Show(placement) : ads.ShowWithProb(placement, chance));
    const bool isAllowed = before != manager.Pacing().CurrentAdCounter() || prevTime != manager.Pacing().PrevTime();
    co_return isAllowed ? "It was its turn." : "It was not its turn: see IS_ON and the pauses.";
}

static Task<std::string> ShowOfferwall(OfferwallManager& offers) {
    co_return co_await offers.ShowOfferwall(placement) ? "It was opened, and is closed." : "It is not there.";
}

static Task<std::string> GetOfferwallBalance(OfferwallManager& offers) {
    const auto balance = co_await offers.GetCurrencyBalance();
    co_return balance ? std::to_string(balance->balance) + " " + balance->currencyName : "Nobody says.";
}

void Workshop::AddAds() {
    Does("AdTestUI.Create", [this](auto&) {
        AdTestUI::Create(Object().scene);
        return "";
    });
    Does("FakeRVImplement.SetNextScenario", [this](const std::string& wanted) {
        if (const auto scenario = FromText<EFakeRVScenario>(wanted)) Service<SimulatedAds>().SetNextScenario(*scenario);
        return "";
    });
    Does("AdsHelper.RewardedVideo.Show", [this](auto&) { return ShowFilm(Service<AdsHelper::RewardedVideo>()); });
    Does("AdsHelper.RewardedVideo.IsOnSkippedCheat", [this](const std::string& isOn) {
        Service<AdsHelper::RewardedVideo>().SetIsOnSkippedCheat(BoolValue(isOn, false));
        return "";
    });
    const auto showInterstitial = [this](const std::string& chance) {
        return ShowInterstitial(Service<AdsHelper::Interstitial>(), Service<AdManager>(), chance);
    };
    Does("AdsHelper.Interstitial.Show", showInterstitial);
    Does("AdsHelper.Interstitial.ShowWithProb", showInterstitial);
    Does("AdsHelper.Interstitial.IsOnSkippedCheat", [this](const std::string& isOn) {
        Service<AdsHelper::Interstitial>().SetIsOnSkippedCheat(BoolValue(isOn, false));
        return "";
    });
    Tells("AdManager.CurrentAdCounter", [this](auto&) {
        const InterstitialPacing& pacing = Service<AdManager>().Pacing();
        return pacing.PrevTime() ? Format("{0} since {1}", {pacing.CurrentAdCounter() + 1,
                                                            DateTimeToString(ToLocalTime(*pacing.PrevTime()))})
                                 : std::string();
    });
    Does("AdsHelper.Banner.Show", [this](const std::string& isOn) {
        auto& banner = Service<AdsHelper::Banner>();
        banner.Load(BannerPosiiton::BOTTOM);
        BoolValue(isOn, false) ? banner.Show() : banner.Hide();
        return "";
    });
    Does("AdManager.ShowMREC", [this](const std::string& isOn) {
        auto& manager = Service<AdManager>();
        BoolValue(isOn, false) ? manager.ShowMREC() : manager.HideMREC();
        return "";
    });
    Does("AppOpenAdManager.ShowAdIfAvailable", [this](auto&) {
        auto& ads = Service<AppOpenAdManager>();
        const bool isThere = ads.IsAdAvailable();
        ads.ShowAdIfAvailable();
        return isThere ? "" : "None is there.";
    });
    Does("AdsHelper.Paused.Init", [this](auto&) {
        Service<AdsHelper::Paused>().Init();
        return Service<AdsHelper::Paused>().IsEnabled() ? "Leave the window, and come back." : "PD_ON is not 1.";
    });
    Does("AdManager.EnablePauseAd", [this](const std::string& isOn) {
        Service<AdManager>().EnablePauseAd = BoolValue(isOn, false);
        return "";
    });
    Does("User.IsOnOpenAppAds", [this](const std::string& isOn) {
        Service<User>().SetIsOnOpenAppAds(BoolValue(isOn, false));
        Service<User>().Save();
        return "";
    });
    Does("OfferwallManager.ShowOfferwall", [this](auto&) { return ShowOfferwall(Service<OfferwallManager>()); });
    Does("OfferwallManager.GetCurrencyBalance",
         [this](auto&) { return GetOfferwallBalance(Service<OfferwallManager>()); });
    Does("AudioAdManager.ShowAdIfAvailable", [](auto&) {
        AudioAdManager ads;
        ads.ShowAdIfAvailable();
        return ads.IsAdAvailable() ? "" : "None is there.";
    });
    Tells("DeviceTierConfig.DeviceTierReport", [this](auto&) {
        const auto& tiers = Service<DeviceTierConfig>();
        return "ads: " + ToText(tiers.CurrentEcpmTier) + ", power: " + ToText(tiers.CurrentDeviceTier);
    });
}
