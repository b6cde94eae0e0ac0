#pragma once
#include <functional>

#include "outside/IAdNetwork.h"

// How a film ended: REWARED (rewarded) if it was watched to its reward, SUCCESS if not; all others were not shown.
NAMED_ENUM(AdCode, NONE = 0, REWARED = 1, SUCCESS = 2, FAIL = 3, CANCEL = 4, LOAD_FAIL = 5, TIME_OUT = 6);

// The position of a banner on the screen.
NAMED_ENUM(BannerPosiiton, TOP = 0, BOTTOM = 1, TOP_LEFT = 2, TOP_RIGHT = 3, BOTTOM_LEFT = 4, BOTTOM_RIGHT = 5);

// Where the ads of AdManager come from. Times are real seconds.
class IAdapter {
public:
    // False: there will be no ads. May never end.
    virtual Task<bool> Init(std::function<void(const AdInfo&)> revenuePaid) = 0;

    virtual void LoadInterstitial() = 0;
    virtual bool IsInterstitialReady() const = 0;
    // True when it was shown and closed.
    virtual Task<bool> ShowInterstitial(std::string placement, bool waitUntilLoaded, float timeOut) = 0;
    virtual void CancelInterstitial() = 0;  // one that is still waited for

    virtual bool IsRewardedVideoReady() const = 0;
    virtual Task<AdCode> ShowRewardedVideo(std::string placement, bool waitUntilLoaded, float timeOut) = 0;

    virtual void LoadBanner(BannerPosiiton position, std::optional<float> width) = 0;
    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;

    // The medium rectangle.
    virtual bool IsMRECReady() const = 0;
    virtual void ShowMREC() = 0;
    virtual void HideMREC() = 0;

protected:
    ~IAdapter() = default;
};
