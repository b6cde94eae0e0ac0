#include "screens/TutorialGuideUIPresenter.h"

#include "contract/GuidanceEvents.h"
#include "engine/ui/Ui.h"
#include "uikit/DimOverlayView.h"

static const Registered<TutorialGuideUIPresenter> registeredTutorialGuideUIPresenter;

void TutorialGuideUIPresenter::Authored(Fields& field) {
    field("fadeDuration", fadeDuration, AMoment);
    field("TutorialHand", tutorialHand, Required);
    field("DimOverlay", dimOverlay, Required);
    field("HandOffset", handOffset);
}

void TutorialGuideUIPresenter::OnCreate() {
    press = dimOverlay->Object().Need<Button>().clicked.Subscribe([this] {
        if (model) model->SendInGameEvent(UIEvent(UIEventType::ClickTutorialGuide));
    });
}

void TutorialGuideUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<TutorialGuideUIModel>(std::move(newModel));
    if (!model || !model->Value().TargetRect) return Close();
    Object().SetActive(true);
    dimOverlay->Show(model->Value().TargetRect.Get(), fadeDuration, model->Value().AllowCutoutClickThrough);
    PlaceHand();
}

void TutorialGuideUIPresenter::Close() {
    model.reset();
    PlaceHand();
    dimOverlay->Hide(fadeDuration);
}

// Of a whole row, it taps the button.
static const Widget& WhatToTap(const Widget& target) {
    for (const Button* button : target.Object().FindInChildren<Button>())
        if (button->Object().IsActive()) return button->Object().Need<Widget>();
    return target;
}

void TutorialGuideUIPresenter::PlaceHand() {
    if (model && model->Value().TargetRect) dimOverlay->SetCutoutTarget(model->Value().TargetRect.Get());
    const bool isShown = model && model->Value().IsShowHand && dimOverlay->TargetPlace();
    tutorialHand->Object().SetActive(isShown);
    if (!isShown) return;
    const auto& ui = Service<Ui>();
    const Vector2 tapped = ui.ScreenPlaceOf(WhatToTap(*model->Value().TargetRect)).Center();
    // It comes from below; at the edge of the screen, from wherever all of it can be seen.
    constexpr std::pair<float, Vector2> ways[] = {{0, {1, 0}}, {90, {0, 1}}, {-90, {0, -1}}, {180, {-1, 0}}};
    for (const auto& [angle, right] : ways) {
        const Vector2 offset = right * handOffset.x + Vector2{-right.y, right.x} * handOffset.y;
        tutorialHand->angle = angle;
        tutorialHand->pos = tapped - tutorialHand->Parent()->Place().Center() + offset;
        const Rect hand = tutorialHand->Place();
        if (hand.Overlap(ui.Canvas()) == hand) break;
    }
}
