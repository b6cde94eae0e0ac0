#pragma once
#include "ads/AdManager.h"
#include "ads/RewardAdsService.h"

// Films from whoever sells ads. AdManager sees to it that one is loaded, so nobody can hurry it here.
class KorvathRVImplement final : public IRewardAdsImplement {
public:
    explicit KorvathRVImplement(AdManager& ads) : ads(ads) {}

    bool IsAvailable() const override { return true; }
    Task<bool> InitializeAsync() override { co_return true; }
    bool IsReady(const std::string&) const override { return ads.IsRewardedAdReady(); }
    Task<RewardAdsLoadResult> PreloadAsync(std::string placement) override {
        co_return IsReady(placement) ? RewardAdsLoadResult::Success : RewardAdsLoadResult::InProgress;
    }
    Task<RewardAdsResult> ShowAsync(std::string placement) override;

private:
    AdManager& ads;
};
