/*
 * Lets a second of real time pass for each film and then reports success; a rewarded one also sets
 * the user's LastAdTime.
 */
#include "ads/SubstituteAdapter.h"

#include "install/User.h"

static constexpr float filmTime = 1;  // s

Task<bool> SubstituteAdapter::ShowInterstitial(std::string, bool, float) {
    co_await Seconds(filmTime, Clock::Real);
    co_return true;
}

Task<AdCode> SubstituteAdapter::ShowRewardedVideo(std::string, bool, float) {
    co_await Seconds(filmTime, Clock::Real);
    Service<User>().LastAdTime = Time().utc;
    co_return AdCode::REWARED;
}
