/*
 * Awaits the simulated film source and translates its answers into the results that
 * RewardAdsService passes on, with one switch for loading and one for showing. The placement is
 * moved through unchanged, and nothing is remembered between calls.
 */
#include "ads/FakeRewardAdsImplement.h"

Task<RewardAdsLoadResult> FakeRewardAdsImplement::PreloadAsync(std::string placement) {
    switch (co_await fake->LoadAsync(std::move(placement))) {
        case EFakeRVLoadResult::Success:
        // A film that is loaded already is as good as a fresh one to whoever asked.
        case EFakeRVLoadResult::AlreadyLoaded: co_return RewardAdsLoadResult::Success;
        case EFakeRVLoadResult::NoFill: co_return RewardAdsLoadResult::NoFill;
        case EFakeRVLoadResult::NetworkError: co_return RewardAdsLoadResult::NetworkError;
        case EFakeRVLoadResult::LoadInProgress: co_return RewardAdsLoadResult::InProgress;
        // Leaves the switch for the Failed below, which also answers a value that has no case.
        case EFakeRVLoadResult::NotInitialized: break;
    }
    co_return RewardAdsLoadResult::Failed;
}

Task<RewardAdsResult> FakeRewardAdsImplement::ShowAsync(std::string placement) {
    switch (co_await fake->ShowAsync(std::move(placement))) {
        case EFakeRVShowResult::Completed: co_return RewardAdsResult::Rewarded;
        case EFakeRVShowResult::Skipped: co_return RewardAdsResult::Cancelled;
        case EFakeRVShowResult::NotReady: co_return RewardAdsResult::NotReady;
        case EFakeRVShowResult::ShowFailed: break;
    }
    co_return RewardAdsResult::Failed;
}
