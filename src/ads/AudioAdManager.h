#pragma once

// Ads that are only heard. Nobody sends any yet.
struct AudioAdManager {
    bool IsAdAvailable() const { return false; }
    bool IsShowingAd() const { return false; }
    void LoadAd() {}
    void ShowAdIfAvailable() {}
};
