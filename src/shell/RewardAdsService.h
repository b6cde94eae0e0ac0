#pragma once
#include <string>

#include "engine/Task.h"

enum class RewardAdsLoadResult { Success, InProgress, NoFill, NetworkError, Cancelled, Unavailable, Failed };
enum class RewardAdsResult { Rewarded, Unavailable, NotReady, Busy, Cancelled, Failed };

// Offers rewards for watching a film. There is no provider of films here, so none is ever available.
class RewardAdsService {
public:
    bool IsReady(const std::string& /*placement*/) const { return false; }
    Task<RewardAdsLoadResult> PreloadAsync(std::string /*placement*/) {
        co_await NextFrame();
        co_return RewardAdsLoadResult::Unavailable;
    }
    Task<RewardAdsResult> ShowAsync(std::string /*placement*/) {
        co_await NextFrame();
        co_return RewardAdsResult::Unavailable;
    }
};
