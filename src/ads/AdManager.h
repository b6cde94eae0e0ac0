#pragma once
#include "ads/IAdapter.h"
#include "ads/InterstitialPacing.h"
#include "engine/Scene.h"

// All ads of the game go through here: whether there are any, and when they may come. Without an ad, each question is
// answered, too.
class AdManager final : public Component {
public:
    void Begin(IAdapter& newAdapter);
    Task<bool> Init();  // false: there will be no ads. May never end

    bool Enable = false;         // from Init on
    bool EnablePauseAd = false;  // an interstitial when the player comes back after a long time
    bool IsDisableAds = false;   // while the machine is being measured

    bool IsBusy() const { return films > 0 || interstitial.IsRunning(); }  // somebody watches an ad, or waits for it

    bool IsRewardedAdReady() const { return Enable && adapter->IsRewardedVideoReady(); }
    Task<AdCode> ShowRewardedVideo(std::string placement, bool waitUntilLoaded, float timeOut);

    // Of all that cover the screen, a film pays best.
    Task<AdCode> ShowHighestRevenueAd(std::string placement, bool waitUntilLoaded, float timeOut) {
        return ShowRewardedVideo(std::move(placement), waitUntilLoaded, timeOut);
    }

    bool IsInterstitialReady() const { return adapter->IsInterstitialReady(); }
    void LoadInterstitial() { adapter->LoadInterstitial(); }
    void CancelInterstitial() { adapter->CancelInterstitial(); }
    void HideInterstitial() { interstitial.Stop(); }  // whoever has asked for it never hears of it again

    // True when it was shown and closed. The second one asks the pacing first.
    Task<bool> ShowInterstitial(std::string placement, bool waitUntilLoaded);
    Task<bool> ShowInterstitialByCondition(std::string placement, bool checkInterstitial);
    const InterstitialPacing& Pacing() const { return *pacing; }

    void LoadBanner(BannerPosiiton position, std::optional<float> width = {});
    void ShowBanner();
    void HideBanner();
    bool IsVisibleBanner() const { return isVisibleBanner; }

    bool IsMRECReady() const { return adapter->IsMRECReady(); }
    void ShowMREC() { adapter->ShowMREC(); }
    void HideMREC() { adapter->HideMREC(); }

    Event<const AdInfo&> OnRevenuePaid;

private:
    bool MayShow() const { return Enable && !IsDisableAds; }

    IAdapter* adapter = nullptr;
    std::optional<InterstitialPacing> pacing;
    bool isVisibleBanner = false;
    int films = 0;         // that were asked for and aren't over
    Running interstitial;  // the same
};
