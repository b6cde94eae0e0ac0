#pragma once
#include "engine/Scene.h"
#include "engine/ui/Image.h"
#include "engine/ui/Motions.h"

// The first thing that a player sees: who made this, then a bar that fills while everything starts behind it. The game
// begins below, so it is there when the splash goes.
class Loader final : public Component {
public:
    void Authored(Fields& field) override;
    void OnStart() override;
    void OnFrame(float) override;
    void OnDestroy() override;

    std::function<void()> beginGame;  // told once, when the start has come so far

    bool IsDoneLogoAnim() const { return isDoneLogoAnim; }
    Event<> OnLoadComplete;

private:
    struct LogoInfo {
        void Authored(Fields& field);
        Ref<Motions> _animator;
        Ref<Image> _mainLogo;
    };
    struct LogoKorvathOnly {
        void Authored(Fields& field);
        Ref<Widget> _canvasGroup;
        LogoInfo _korvath;
    };
    struct LogoWithPartner {
        void Authored(Fields& field);
        Ref<Widget> _canvasGroup;
        LogoInfo _korvath, _partner;
    };

    Task<> Show();
    Task<> ShowLogo();
    Task<> Load();
    void ShowMessage();
    bool IsAppOpenAdWanted() const;
    void SetGauge(float share);

    Ref<Widget> _loadingGauge, _bar;
    Ref<Image> _loadingMessage;
    std::vector<std::string> _loadingMessageSprites, _loadingMessageSprites_kr, _loadingMessageSprites_jp;
    LogoKorvathOnly _logoKorvathOnly;
    LogoWithPartner _logoWithParnter;  // beside that of a partner

    bool isDoneLogoAnim = false;
    float fullGauge = 0;
};
