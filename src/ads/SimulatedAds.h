#pragma once
#include <map>

#include "ads/FakeRVImplement.h"
#include "outside/IAdNetwork.h"
#include "outside/OutsideSettings.h"

// The ads of a desktop: films with a countdown for whatever covers the screen, plain pictures for the rest. Every ad is
// there after a moment, and pays.
class SimulatedAds final : public Component, public IAppOpenAds {
public:
    void Begin(std::string newName, AnswerStyle newStyle, AdsForm form, bool isForDevelopers);
    void SetNextScenario(EFakeRVScenario scenario) { films->SetNextScenario(scenario); }

    Task<std::string> Start(std::string key) override;
    std::string CountryCode() const override { return {}; }
    void SetConsent(bool hasConsented, bool refusesSale) override;
    void Load(AdFormat format, const std::string& unit) override;
    bool IsReady(AdFormat format, const std::string& unit) const override;
    void Show(AdFormat format, const std::string& unit, const std::string& placement = {}) override;
    void Hide(AdFormat format, const std::string& unit) override;
    void Place(AdFormat format, Vector2 at, std::optional<float> width) override;
    Task<std::string> AskForBid(AdFormat format, std::string slot) override;

private:
    struct Picture {
        Vector2 at{0.5f, 0};
        std::optional<float> width;
        Ref<SceneObject> screen;  // while it is seen
    };
    void ShowPicture(AdFormat format);
    Task<> LoadFilm(std::string unit) { co_await films->LoadAsync(unit); }
    Task<> ShowFilm(std::string unit) { co_await films->ShowAsync(unit); }
    Task<> TellDisplayed(AdInfo ad);

    std::string name;  // in the diary
    AnswerStyle style = AnswerStyle::Prompt;
    std::optional<FakeRVImplement> films;
    std::map<std::string, AdInfo> ads;  // by unit
    std::map<AdFormat, Picture> pictures;
    Random random;  // its own, or an ad would change the world
    std::vector<Subscription> changes;
};
