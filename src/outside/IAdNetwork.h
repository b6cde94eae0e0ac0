#pragma once
#include "engine/EnumNames.h"
#include "engine/Event.h"
#include "engine/Task.h"
#include "engine/Vector2.h"

NAMED_ENUM(AdFormat, Interstitial = 0, RewardedVideo = 1, Banner = 2, Rectangle = 3, AppOpen = 4);

// One ad, as far as the network tells.
struct AdInfo {
    AdFormat format = AdFormat::Interstitial;
    std::string unit = {};       // the id of the place that is sold
    std::string placement = {};  // where in the game it is shown; empty before that
    std::string network = {};
    std::string networkPlacement = {};
    std::string waterfall = {};
    double revenue = 0;  // $
};

struct AdError {
    int code = 0;
    std::string message;
};

// Somebody who sells ads. Calls return at once; the events come in later frames.
class IAdNetwork {
public:
    virtual Task<std::string> Start(std::string key) = 0;  // an error, or empty; may never end
    virtual std::string CountryCode() const = 0;           // two letters; empty if unknown
    virtual void SetConsent(bool hasConsented, bool refusesSale) = 0;

    virtual void Load(AdFormat format, const std::string& unit) = 0;
    virtual bool IsReady(AdFormat format, const std::string& unit) const = 0;
    virtual void Show(AdFormat format, const std::string& unit, const std::string& placement = {}) = 0;
    virtual void Hide(AdFormat format, const std::string& unit) = 0;  // banners and rectangles

    // Where a banner or rectangle lies: (0, 0) is the lower left corner, (1, 1) the upper right one. No width: as it
    // is.
    virtual void Place(AdFormat format, Vector2 at, std::optional<float> width) = 0;

    // Asks others what they would pay; their offer counts for the next ad that is loaded. An error, or empty.
    virtual Task<std::string> AskForBid(AdFormat format, std::string slot) = 0;

    Event<const AdInfo&> loaded, displayed, clicked, hidden, rewarded, paid;
    Event<const AdInfo&, const AdError&> loadFailed, displayFailed;

protected:
    ~IAdNetwork() = default;
};

// A network of its own, for the ads that greet whoever opens the game.
class IAppOpenAds : public IAdNetwork {
protected:
    ~IAppOpenAds() = default;
};
