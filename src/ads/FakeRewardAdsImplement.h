/*
 * Fits a simulated film source, which it owns, to the interface that RewardAdsService calls.
 * Initialization and readiness go straight through, while loading and showing have their results
 * translated first. It always counts as available.
 */
#pragma once
#include "ads/FakeRVImplement.h"
#include "ads/RewardAdsService.h"

// Simulated films without anybody who sells them.
class FakeRewardAdsImplement final : public IRewardAdsImplement {
public:
    explicit FakeRewardAdsImplement(std::unique_ptr<FakeRVImplement> fake) : fake(std::move(fake)) {}

    bool IsAvailable() const override { return true; }
    Task<bool> InitializeAsync() override { return fake->InitializeAsync(); }
    bool IsReady(const std::string& placement) const override { return fake->IsReady(placement); }
    Task<RewardAdsLoadResult> PreloadAsync(std::string placement) override;
    Task<RewardAdsResult> ShowAsync(std::string placement) override;

private:
    std::unique_ptr<FakeRVImplement> fake;
};
