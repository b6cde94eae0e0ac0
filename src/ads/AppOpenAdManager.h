#pragma once
#include "engine/Scene.h"
#include "outside/IAdNetwork.h"

// Keeps one ad ready for whoever opens the game or comes back to it. It has a network of its own.
class AppOpenAdManager final : public Component {
public:
    void OnCreate() override;

    bool IsAdAvailable() const { return !unit.empty() && network->IsReady(AdFormat::AppOpen, unit); }
    bool IsShowingAd() const { return isShowingAd; }
    Task<bool> LoadAd();  // false: there will be none. May never end
    void ShowAdIfAvailable();

    // The player's own wish, for games that ask him.
    bool IsEnableOpenAppAds() const;
    void SetIsEnableOpenAppAds(bool isEnabled);

private:
    void Say(const std::string& line) const { Object().scene.log.Info("[AppOpenAdManager] " + line); }

    IAppOpenAds* network = nullptr;
    std::string unit;
    bool isStarted = false;
    bool isShowingAd = false;
    std::vector<Subscription> events;
};
