/*
 * Builds everything for ads on one child object of the scene and registers the parts as services.
 * The networks come first, then the manager with an adapter that depends on the settings, then the
 * helpers. A compile-time switch finally decides who provides the rewarded films.
 */
#include "ads/AddAds.h"

#include "ads/AdManager.h"
#include "ads/AdsHelper.h"
#include "ads/AppOpenAdManager.h"
#include "ads/ConsentHelper.h"
#include "ads/DeviceTierConfig.h"
#include "ads/FakeRewardAdsImplement.h"
#include "ads/KorvathRVImplement.h"
#include "ads/MediationAdapter.h"
#include "ads/OfferwallManager.h"
#include "ads/SimulatedAds.h"
#include "ads/SubstituteAdapter.h"
#include "install/RuntimeEnvironment.h"

// Registers the part under its own class. Parts that shouldn't be found that way are added with
// ads.Add directly.
template <class T> static T& Add(SceneObject& ads) {
    T& part = ads.Add<T>();
    ads.scene.services.Register(part);
    return part;
}

void AddAds(Scene& scene) {
    const auto& outside = scene.services.Get<OutsideSettings>();
    const bool isForDevelopers = scene.services.Get<RuntimeEnvironment>().OnCheat;
    SceneObject& ads = scene.Root().AddChild("Ads");

    auto& network = Add<SimulatedAds>(ads);
    network.Begin("ads", outside.StyleOf(OutsideService::ads), outside.ads, isForDevelopers);
    // The same object once more under its interface, for those who ask for IAdNetwork.
    scene.services.Register<IAdNetwork>(network);
    // Added without the helper above, because SimulatedAds already stands for the first network.
    // This one is registered only as IAppOpenAds.
    auto& appOpenNetwork = ads.Add<SimulatedAds>();
    appOpenNetwork.Begin("appOpen", outside.StyleOf(OutsideService::appOpen), outside.ads, isForDevelopers);
    scene.services.Register<IAppOpenAds>(appOpenNetwork);
    Add<ConsentHelper>(ads);

    auto& manager = Add<AdManager>(ads);
    if (outside.ads == AdsForm::simulated) {
        manager.Begin(ads.Add<MediationAdapter>());
    } else {
        auto& substitute = ads.Add<SubstituteAdapter>();
        // Of the settings that lead here, only instant makes the substitute ready.
        substitute.isReady = outside.ads == AdsForm::instant;
        manager.Begin(substitute);
    }
    Add<AppOpenAdManager>(ads);
    Add<OfferwallManager>(ads);
    Add<AdsHelper::Banner>(ads);
    Add<AdsHelper::Paused>(ads);
    Add<AdsHelper::Interstitial>(ads);
    Add<AdsHelper::RewardedVideo>(ads);
    Add<DeviceTierConfig>(ads);

    auto& films = Add<RewardAdsService>(ads);
    // Both branches must compile whatever the switch says, as this function isn't a template.
    if constexpr (RuntimeEnvironment::UseRewardAdsSdk)
        films.Begin(std::make_unique<KorvathRVImplement>(manager));
    else
        films.Begin(std::make_unique<FakeRewardAdsImplement>(std::make_unique<FakeRVImplement>(scene)));
}
