#pragma once
#include <string>

#include "engine/Task.h"

enum class RewardAdsLoadResult { Success, InProgress, NoFill, NetworkError, Cancelled, Unavailable, Failed };
enum class RewardAdsResult { Rewarded, Unavailable, NotReady, Busy, Cancelled, Failed };

// Somebody who has films to show.
class IRewardAdsImplement {
public:
    virtual Task<RewardAdsLoadResult> PreloadAsync(std::string placement) = 0;
    virtual Task<RewardAdsResult> ShowAsync(std::string placement) = 0;

protected:
    ~IRewardAdsImplement() = default;
};

// Offers rewards for watching a film. There is no provider of films here, so none is ever available. It always answers
// on a later frame.
class RewardAdsService {
public:
    Task<RewardAdsLoadResult> PreloadAsync(std::string placement) {
        co_await NextFrame();
        if (!implement) co_return RewardAdsLoadResult::Unavailable;
        co_return co_await implement->PreloadAsync(placement);
    }
    Task<RewardAdsResult> ShowAsync(std::string placement) {
        co_await NextFrame();
        if (!implement) co_return RewardAdsResult::Unavailable;
        co_return co_await implement->ShowAsync(placement);
    }

    IRewardAdsImplement* implement = nullptr;
};
