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
    void Close() override { Object().SetActive(false); }

    // Each ends when the curtain has. Once the other one has begun, or the curtain is gone, it never does.
    Task<> PlayOpenAsync() { return Play(true); }
    Task<> PlayCloseAsync() { return Play(false); }

private:
    Task<> Play(bool open);

    Ref<Motions> animator;
    int motionCount = 0;  // so far
};
