#pragma once
#include "phases/PhaseStateMachine.h"
#include "services/UIPresenterBase.h"

struct TitleUIModel final : UIModelBase {
    UIType Type() const override { return UIType::TitleUI; }
};

// A screen with a bar that fills while something loads.
class ILoadingUI {
public:
    virtual ~ILoadingUI() = default;
    virtual void NotifyLoadingComplete() = 0;
};

struct SceneTransitionUIModel final : UIModelBase {
    UIType Type() const override { return UIType::SceneTransitionUI; }
};

// A curtain in front of everything. Each motion ends when the curtain has moved; false: another one has begun, or the
// curtain was taken away.
class ICurtain {
public:
    virtual ~ICurtain() = default;
    virtual Task<bool> PlayOpenAsync() = 0;
    virtual Task<bool> PlayCloseAsync() = 0;
};

// Shows the title while pools fill behind it. Then the game begins behind a curtain; if something can't be made ready,
// it begins all the same.
class TitlePhase final : public PhaseBase {
public:
    using PhaseBase::PhaseBase;
    void Enter() override;
    void Update(float deltaTime) override;
    void Exit() override;

private:
    Task<> WarmUp();
    Task<> Load();

    Running warmup;
    Running loading;  // all of it, up to the closed curtain
};
