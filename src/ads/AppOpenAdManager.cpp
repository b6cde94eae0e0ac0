/*
 * Loads, shows and replaces app-open ads by listening to the network's events. OnCreate has to
 * come first: it fills in the network and the unit, and as long as the unit is empty neither
 * LoadAd nor IsAdAvailable touches the network. LoadAd starts the network and asks for the first
 * ad; from then on each ad that is hidden or fails to display asks for the next one.
 */
#include "ads/AppOpenAdManager.h"

#include "ads/AdManager.h"
#include "install/BuildSetting.h"
#include "install/DeviceInfoManager.h"
#include "reports/AnalyticsManager.h"

static constexpr const char* enabledKey = "AppOpenAdManager_IsEnableOpenAppAds";

void AppOpenAdManager::OnCreate() {
    network = &Service<IAppOpenAds>();
    unit = Service<BuildSetting>().APPOPEN_AD_ID();
    events.push_back(network->displayed.Subscribe([this](const AdInfo&) { isShowingAd = true; }));
    events.push_back(network->hidden.Subscribe([this](const AdInfo&) {
        isShowingAd = false;
        network->Load(AdFormat::AppOpen, unit);
    }));
    events.push_back(network->displayFailed.Subscribe([this](const AdInfo&, const AdError& error) {
        Say("reason: " + error.message);
        network->Load(AdFormat::AppOpen, unit);
    }));
    // A failed load is only written down. No new attempt starts here, so the next one waits for
    // another LoadAd.
    events.push_back(network->loadFailed.Subscribe(
        [this](const AdInfo&, const AdError& error) { Say("Failed to load ad. reason: " + error.message); }));
    events.push_back(network->paid.Subscribe([this](const AdInfo& ad) {
        AdRevenuePaidInfo info{ad, Service<DeviceInfoManager>().Data().countryCode};
        info.placement = info.networkPlacement = info.waterfall = "APP_OPEN";
        info.revenue = static_cast<float>(ad.revenue);
        Service<AnalyticsManager>().RevenuePaid(info);
    }));
}

Task<bool> AppOpenAdManager::LoadAd() {
    if (unit.empty()) co_return true;
    // Once started, later calls go straight to loading; after a failed start the next call tries
    // again.
    if (!isStarted) isStarted = (co_await network->Start("")).empty();
    if (isStarted) network->Load(AdFormat::AppOpen, unit);
    co_return isStarted;
}

void AppOpenAdManager::ShowAdIfAvailable() {
    if (Service<AdManager>().IsDisableAds) return;
    if (!IsAdAvailable()) return Say("is not ad available");
    if (isShowingAd) return Say("Is showing ad");
    network->Show(AdFormat::AppOpen, unit, "APP_OPEN");
}

bool AppOpenAdManager::IsEnableOpenAppAds() const { return Service<Preferences>().GetInt(enabledKey, 0) == 1; }

void AppOpenAdManager::SetIsEnableOpenAppAds(bool isEnabled) {
    // A missing key already reads as 0, so switching off what was never on writes nothing.
    if (isEnabled != IsEnableOpenAppAds()) Service<Preferences>().SetInt(enabledKey, isEnabled);
}
