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

void TutorialGuideUIPresenter::PlaceHand() {
    if (model && model->Value().TargetRect) dimOverlay->SetCutoutTarget(model->Value().TargetRect.Get());
    const bool isShown = model && model->Value().IsShowHand && dimOverlay->TargetPlace();
    tutorialHand->Object().SetActive(isShown);
    if (!isShown) return;
    const Rect place = Service<Ui>().ScreenPlaceOf(*model->Value().TargetRect);
    tutorialHand->pos = place.Center() - tutorialHand->Parent()->Place().Center() + handOffset;
}
