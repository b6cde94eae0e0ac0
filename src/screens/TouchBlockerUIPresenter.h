#pragma once
#include "engine/ui/Widget.h"
#include "services/UIPresenterBase.h"

struct TouchBlockerUIModel final : UIModelBase {
    UIType Type() const override { return UIType::TouchBlockerUI; }
};

// Catches every finger while the game moves the camera or the miner by itself, and can darken the world meanwhile.
class TouchBlockerUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;

    UIType Type() const override { return UIType::TouchBlockerUI; }
    void Open(std::shared_ptr<UIModelBase>) override;
    void Close() override { Object().SetActive(false); }

    void SetAlpha(float alpha);
    Task<> FadeDimAsync(float targetAlpha, float duration);  // s of real time; 0: at once

private:
    Ref<Widget> dimImage;
};
