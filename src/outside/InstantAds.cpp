/*
 * Plays the part of an ad network with timed tasks: LoadLater puts a format and unit into the
 * ready set, ShowLater takes them out again and raises the events of a viewing, and HideLater
 * reports the end.
 */
#include "outside/InstantAds.h"

#include "outside/StandIns.h"

Task<std::string> InstantAds::Start(std::string) { return AnswerOf(style); }

Task<> InstantAds::LoadLater(AdInfo ad) {
    const std::string error = co_await AnswerOf(style);
    co_await Seconds(0.5f, Clock::Real);
    if (!error.empty() || !hasAds) {
        loadFailed.Raise(ad, {204, error.empty() ? "there is no ad" : error});
        co_return;
    }
    ready.emplace(ad.format, ad.unit);
    ad.network = "instant";
    loaded.Raise(ad);
}

Task<> InstantAds::ShowLater(AdInfo ad) {
    co_await NextFrame();
    // Erasing uses up the ad, so each showing needs a load before it. Loading the same unit twice
    // still leaves one entry.
    if (!ready.erase({ad.format, ad.unit})) {
        displayFailed.Raise(ad, {404, "no ad is loaded"});
        co_return;
    }
    ad.network = "instant";
    ad.networkPlacement = ad.unit;
    displayed.Raise(ad);
    ad.revenue = random.From(1, 30) / 1000.0;
    paid.Raise(ad);
    if (ad.format == AdFormat::Banner || ad.format == AdFormat::Rectangle) co_return;  // it stays until it is hidden
    co_await Seconds(0.5f, Clock::Real);
    if (ad.format == AdFormat::RewardedVideo) rewarded.Raise(ad);
    hidden.Raise(ad);
}

Task<> InstantAds::HideLater(AdInfo ad) {
    co_await NextFrame();
    hidden.Raise(ad);
}
