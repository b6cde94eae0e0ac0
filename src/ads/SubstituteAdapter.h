#pragma once
#include "ads/IAdapter.h"
#include "engine/Scene.h"

// Ads without any network: each film counts as watched after a second. To the game they are always ready, or never.
class SubstituteAdapter final : public Component, public IAdapter {
public:
    bool isReady = true;

    Task<bool> Init(std::function<void(const AdInfo&)>) override { co_return true; }

    void LoadInterstitial() override {}
    bool IsInterstitialReady() const override { return isReady; }
    Task<bool> ShowInterstitial(std::string placement, bool waitUntilLoaded, float timeOut) override;
    void CancelInterstitial() override {}

    bool IsRewardedVideoReady() const override { return isReady; }
    Task<AdCode> ShowRewardedVideo(std::string placement, bool waitUntilLoaded, float timeOut) override;

    void LoadBanner(BannerPosiiton, std::optional<float>) override {}
    void ShowBanner() override {}
    void HideBanner() override {}

    bool IsMRECReady() const override { return false; }
    void ShowMREC() override {}
    void HideMREC() override {}
};
