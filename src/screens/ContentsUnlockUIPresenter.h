#pragma once
#include <functional>

#include "data/ContentsUnlockPopupType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "shell/UIPresenterBase.h"

class InGameEvent;

class ContentsUnlockUIModel final : public UIModelBase {
public:
    ContentsUnlockUIModel(ContentsUnlockPopupType popupType, std::function<void(const InGameEvent&)> sendInGameEvent)
        : ContentsUnlockPopupType(popupType), SendInGameEvent(std::move(sendInGameEvent)) {}

    UIType Type() const override { return UIType::PopupContentsUnlockUI; }

    const ::ContentsUnlockPopupType ContentsUnlockPopupType;
    const std::function<void(const InGameEvent&)> SendInGameEvent;
};

// Announces a new part of the game, a mine for example, until the player has seen it.
class ContentsUnlockUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    UIType Type() const override { return UIType::PopupContentsUnlockUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    Task<> TurnGlow();

    Ref<Label> textTitle;
    Ref<Label> textDesc;
    Ref<Image> imgIcon;
    Ref<Widget> imgGlow;
    float imgGlowRotateDuration = 3;  // s
    Ref<Button> btnClose;
    Ref<Button> btnDimmed;

    std::vector<Subscription> presses;
    std::shared_ptr<ContentsUnlockUIModel> model;  // while open
    Running glow;
};
