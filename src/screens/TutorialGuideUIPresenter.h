#pragma once
#include <functional>

#include "engine/Event.h"
#include "engine/ui/Widget.h"
#include "services/UIPresenterBase.h"

class DimOverlayView;
class InGameEvent;

struct TutorialGuideUIModelInitValue {
    Ref<Widget> TargetRect;  // a button, a slot of a list, also a button that stands in the world
    bool IsShowHand = true;
    bool AllowCutoutClickThrough = true;
    Ref<Widget> HandRect = {};  // what the hand taps, if TargetRect is more than that
};

class TutorialGuideUIModel final : public UIModelBase {
public:
    explicit TutorialGuideUIModel(TutorialGuideUIModelInitValue initValue,
                                  std::function<void(const InGameEvent&)> sendInGameEvent = {})
        : value(std::move(initValue)), sendInGameEvent(std::move(sendInGameEvent)) {}

    UIType Type() const override { return UIType::TutorialGuideUI; }
    const TutorialGuideUIModelInitValue& Value() const { return value; }
    void SetTarget(Widget& target, Widget* hand = nullptr) {  // while it is open, the hand moves on
        value.TargetRect = target;
        value.HandRect = hand;
    }
    void SendInGameEvent(const InGameEvent& event) const {
        if (sendInGameEvent) sendInGameEvent(event);
    }

private:
    TutorialGuideUIModelInitValue value;
    std::function<void(const InGameEvent&)> sendInGameEvent;
};

// Shows a new player the one button that he should press now: a hand taps it, and all around it is dark.
class TutorialGuideUIPresenter final : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnLateFrame(float) override { PlaceHand(); }

    UIType Type() const override { return UIType::TutorialGuideUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    void PlaceHand();

    float fadeDuration = 0.3f;  // s
    Ref<Widget> tutorialHand;
    Ref<DimOverlayView> dimOverlay;
    Vector2 handOffset{0, -80};  // from the middle of its target
    Subscription press;
    std::shared_ptr<TutorialGuideUIModel> model;  // while open
};
