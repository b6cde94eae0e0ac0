#pragma once
#include "ads/IAdapter.h"
#include "engine/Random.h"
#include "engine/Scene.h"

// Ads for whoever only wants to say when, and to hear that they are over. The game's own films come from
// RewardAdsService.
struct AdsHelper {
    class Banner final : public Component {
    public:
        void Load(BannerPosiiton position);  // only the first time
        void Show();
        void Hide();

    private:
        bool isLoaded = false;
    };

    // An app-open ad for whoever comes back after a while, unless there is another ad. Remote values say whether:
    // PD_ON, and after how long: PD_INTERVAL.
    class Paused final : public Component {
    public:
        void Init();
        void OnPause() { pausedAt = Time().utc; }
        void OnResume();
        bool IsEnabled() const { return isEnabled; }

    private:
        bool isInited = false;
        bool isEnabled = false;
        float interval = 5;  // s
        std::int64_t pausedAt = 0;
    };

    // Goes on after the ad, when there is none, or after 30 s.
    class Interstitial final : public Component {
    public:
        Task<> Show(std::string placement);
        Task<> ShowWithProb(std::string placement, std::string probKey);  // a remote value: 0 never, 99 always

        bool IsOnSkippedCheat() const;
        void SetIsOnSkippedCheat(bool isSkipped);

    private:
        Random random;  // its own, or an ad would change the world
    };

    class RewardedVideo final : public Component {
    public:
        Task<bool> Show(std::string placement);  // true if it was watched to its reward

        bool IsOnSkippedCheat() const;  // then each counts as watched
        void SetIsOnSkippedCheat(bool isSkipped);
    };
};
