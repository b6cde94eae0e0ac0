#pragma once
#include "ads/IAdapter.h"
#include "kit/LogClassPrinter.h"
#include "kit/SimpleStateMachine.h"

// How far the next ad of a kind is. Banners begin to load when somebody wants them.
NAMED_ENUM(AdSupply, None = 0, Loading = 1, Loaded = 2);

// Ads out of a network. It keeps one film and one interstitial ready, and loads again whatever was seen or failed. Each
// question gets one answer.
class MediationAdapter final : public Component, public IAdapter {
public:
    void OnCreate() override;

    Task<bool> Init(std::function<void(const AdInfo&)> revenuePaid) override;

    void LoadInterstitial() override { interstitial.supply.ChangeState(AdSupply::Loading); }
    bool IsInterstitialReady() const override { return IsReady(interstitial); }
    Task<bool> ShowInterstitial(std::string placement, bool waitUntilLoaded, float timeOut) override;
    void CancelInterstitial() override;

    bool IsRewardedVideoReady() const override { return IsReady(rewarded); }
    Task<AdCode> ShowRewardedVideo(std::string placement, bool waitUntilLoaded, float timeOut) override;

    void LoadBanner(BannerPosiiton position, std::optional<float> width) override;
    void ShowBanner() override;
    void HideBanner() override;

    bool IsMRECReady() const override { return rectangle.IsLoaded(); }
    void ShowMREC() override;
    void HideMREC() override;

private:
    // Somebody who waits for an ad that covers the screen.
    struct Request {
        std::string placement;
        bool isOnScreen = false;
        bool isRewarded = false;
        std::optional<AdCode> answer;
    };
    // One kind of ad.
    struct Slot {
        bool IsLoaded() const { return supply.CurrentStateKey() == AdSupply::Loaded; }

        const AdFormat format;
        const std::string trace = {};  // begins the names of its measurements
        std::string unit = {};         // empty: there are none of this kind
        std::string bidSlot = {};      // empty: nobody is asked for bids
        bool hasAskedForBids = false;
        int failures = 0;                                 // to load, one after the other
        std::weak_ptr<Request> request = {};              // gone when nobody waits any more
        bool isWanted = false;                            // a picture that shall be seen
        SimpleStateMachine<AdSupply, float> supply = {};  // told after how many seconds it shall load
    };
    struct Loading;
    struct Loaded;

    Slot* Find(AdFormat format);
    bool IsReady(const Slot& slot) const { return !slot.unit.empty() && network->IsReady(slot.format, slot.unit); }
    Task<> Load(Slot& slot, float delay);
    Task<AdCode> ShowFilm(Slot& slot, std::string placement, float patience);

    void OnLoaded(const AdInfo& ad);
    void OnLoadFailed(const AdInfo& ad, const AdError& error);
    void OnDisplayed(const AdInfo& ad);
    void OnDisplayFailed(const AdInfo& ad, const AdError& error);
    void OnHidden(const AdInfo& ad);
    void OnPaid(const AdInfo& ad);
    void MoveLastAdTime();

    using Attributes = std::initializer_list<std::pair<const char*, std::string>>;
    void StartTrace(const std::string& name, Attributes attributes);
    void StopTrace(const std::string& name, Attributes attributes);

    std::optional<LogClassPrinter> printer;
    IAdNetwork* network = nullptr;
    Slot interstitial{AdFormat::Interstitial, "KV_IS"}, rewarded{AdFormat::RewardedVideo, "KV_RV"},
        banner{AdFormat::Banner}, rectangle{AdFormat::Rectangle};
    std::int64_t filmBegan = 0;  // UTC
    std::function<void(const AdInfo&)> revenuePaid;
    std::vector<Subscription> events;
};
