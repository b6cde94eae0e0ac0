#include "screens/TutorialGuideUIPresenter.h"

#include "contract/GuidanceEvents.h"
#include "engine/ui/Button.h"
#include "uikit/DimOverlayView.h"

static const Registered<TutorialGuideUIPresenter> registered;

void TutorialGuideUIPresenter::Authored(Fields& field) {
    field("fadeDuration", fadeDuration);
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
    dimOverlay->Show(*model->Value().TargetRect, fadeDuration, model->Value().AllowCutoutClickThrough);
    PlaceHand();
}

void TutorialGuideUIPresenter::Close() {
    model.reset();
    dimOverlay->Hide();
    Object().SetActive(false);
}

void TutorialGuideUIPresenter::PlaceHand() {
    const auto target = dimOverlay->TargetPlace();
    tutorialHand->Object().SetActive(target && model && model->Value().IsShowHand);
    if (target) tutorialHand->pos = target->Center() - tutorialHand->Parent()->Place().Center() + handOffset;
}
