#pragma once
#include <set>

#include "engine/Random.h"
#include "engine/Scene.h"
#include "outside/IAdNetwork.h"
#include "outside/OutsideSettings.h"

// Ads that nobody sees: each is there after a moment, and watched within a second.
class InstantAds final : public IAppOpenAds {
public:
    InstantAds(Scene& scene, AnswerStyle style, bool hasAds) : scene(scene), style(style), hasAds(hasAds) {}

    Task<std::string> Start(std::string key) override;
    std::string CountryCode() const override { return {}; }
    void SetConsent(bool, bool) override {}
    void Load(AdFormat format, const std::string& unit) override { scene.Run(LoadLater({format, unit})); }
    bool IsReady(AdFormat format, const std::string& unit) const override { return ready.contains({format, unit}); }
    void Show(AdFormat format, const std::string& unit, const std::string& placement) override {
        scene.Run(ShowLater({format, unit, placement}));
    }
    void Hide(AdFormat format, const std::string& unit) override { scene.Run(HideLater({format, unit})); }

private:
    Task<> LoadLater(AdInfo ad);
    Task<> ShowLater(AdInfo ad);
    Task<> HideLater(AdInfo ad);

    Scene& scene;
    const AnswerStyle style;
    const bool hasAds;
    Random random{1};  // its own, or an ad would change the world
    std::set<std::pair<AdFormat, std::string>> ready;
};
