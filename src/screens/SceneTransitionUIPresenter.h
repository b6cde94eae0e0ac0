#pragma once
#include "engine/ui/Motions.h"
#include "phases/TitlePhase.h"

// A disc that grows until it covers the screen, and shrinks again.
class SceneTransitionUIPresenter final : public UIPresenterBase, public ICurtain {
public:
    void Authored(Fields& field) override;

    UIType Type() const override { return UIType::SceneTransitionUI; }
    void Open(std::shared_ptr<UIModelBase>) override;
    void Close() override;

    Task<bool> PlayOpenAsync() override { return Play(true); }
    Task<bool> PlayCloseAsync() override { return Play(false); }

private:
    void SetOpen(bool open) const;
    Task<bool> Play(bool open);

    Ref<Motions> animator;
    Ref<Widget> curtain;
    int motionCount = 0;  // so far
};
