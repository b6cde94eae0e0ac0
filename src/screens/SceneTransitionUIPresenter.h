#pragma once
#include "engine/ui/Motions.h"
#include "services/UIPresenterBase.h"

struct SceneTransitionUIModel final : UIModelBase {
    UIType Type() const override { return UIType::SceneTransitionUI; }
};

// A curtain in front of everything.
class SceneTransitionUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;

    UIType Type() const override { return UIType::SceneTransitionUI; }
    void Open(std::shared_ptr<UIModelBase>) override;
    void Close() override;

    // Each ends when the curtain has; false: another motion has begun, or the curtain was taken away.
    Task<bool> PlayOpenAsync() { return Play(true); }
    Task<bool> PlayCloseAsync() { return Play(false); }

private:
    Task<bool> Play(bool open);

    Ref<Motions> animator;
    int motionCount = 0;  // so far
};
