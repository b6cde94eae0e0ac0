#pragma once
#include "engine/Ref.h"
#include "engine/Scene.h"
#include "engine/ui/Label.h"
#include "outside/IAdNetwork.h"

// Where developers try the ads: buttons that ask for them, and what came of it.
class AdTestUI final : public Component {
public:
    static void Create(Scene& scene);  // does nothing while it is open

    void Authored(Fields& field) override;
    void OnCreate() override;

private:
    void OnShowBanner();
    void OnHideBanner();
    void OnShowInterstitial();
    void OnShowRewardVideo();
    void OnClearLog() { _log->Show(""); }
    void OnClose() { Object().Destroy(); }

    bool IsPossible(const std::string& name, bool isReady);
    void AppendLog(const std::string& line);
    Task<> ShowInterstitial();
    Task<> ShowRewardVideo();

    Ref<Label> _log;
    std::vector<Subscription> events;
};
