/*
 * Translates how a film ended: whatever is neither REWARED nor CANCEL, SUCCESS included, becomes
 * Failed.
 */
#include "ads/KorvathRVImplement.h"

Task<RewardAdsResult> KorvathRVImplement::ShowAsync(std::string placement) {
    switch (co_await ads.ShowRewardedVideo(std::move(placement), false, 5)) {
        case AdCode::REWARED: co_return RewardAdsResult::Rewarded;
        case AdCode::CANCEL: co_return RewardAdsResult::Cancelled;
        default: co_return RewardAdsResult::Failed;
    }
}
