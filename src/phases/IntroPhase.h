#pragma once
#include "phases/PhaseStateMachine.h"
#include "services/UIPresenterBase.h"

struct IntroUIModel final : UIModelBase {
    UIType Type() const override { return UIType::IntroUI; }
};

// Shows who made this, and then the title. The game begins without it.
class IntroPhase final : public PhaseBase {
public:
    using PhaseBase::PhaseBase;
    void Enter() override;
    void Update(float deltaTime) override;
    void Exit() override;

private:
    float elapsed = 0;
};
