#pragma once
#include "engine/EnumNames.h"
#include "engine/OrderedMap.h"
#include "engine/Scene.h"

NAMED_ENUM(RewardAdsResult, Rewarded = 0, Unavailable = 1, NotReady = 2, Busy = 3, Cancelled = 4, Failed = 5);
NAMED_ENUM(RewardAdsLoadResult, Success = 0, InProgress = 1, NoFill = 2, NetworkError = 3, Cancelled = 4,
           Unavailable = 5, Failed = 6);

// Somebody who has films to show.
class IRewardAdsImplement {
public:
    virtual ~IRewardAdsImplement() = default;
    virtual bool IsAvailable() const = 0;
    virtual Task<bool> InitializeAsync() = 0;
    virtual bool IsReady(const std::string& placement) const = 0;
    virtual Task<RewardAdsLoadResult> PreloadAsync(std::string placement) = 0;
    virtual Task<RewardAdsResult> ShowAsync(std::string placement) = 0;
};

// Films that the player watches for a reward, one at a time. Whatever goes wrong is a result, and comes soon. A player
// who waits for a film that doesn't come is told so.
class RewardAdsService final : public Component {
public:
    void Begin(std::unique_ptr<IRewardAdsImplement> newImplement);

    Task<> InitializeAsync();
    bool IsReady(const std::string& placement) const;
    Task<RewardAdsLoadResult> PreloadAsync(std::string placement);
    Task<RewardAdsLoadResult> FetchAsync(std::string placement);  // the player waits for it, and sees a wheel turn
    Task<RewardAdsResult> ShowAsync(std::string placement);

private:
    Task<> Initialize();
    Task<> Preload(std::string placement, std::shared_ptr<RewardAdsLoadResult> result);
    void SayThereIsNone() const;

    // Whoever asks for the same while it is on its way waits for the same answer.
    struct Loading {
        Running task;
        std::shared_ptr<RewardAdsLoadResult> result;
    };
    std::unique_ptr<IRewardAdsImplement> implement;
    Running initializing;
    OrderedMap<std::string, Loading> loading;  // by placement
    bool isInitialized = false;
    bool isShowing = false;
};
