/*
 * Points a hand at a target widget and leaves a cutout for it in a dark overlay. Open keeps the
 * model and Close drops it, while PlaceHand, which also runs in each late frame, reads the target
 * from the model anew, so a SetTarget call takes effect without opening again. Both the hand and
 * the overlay may be absent.
 */
#include "screens/TutorialGuideUIPresenter.h"

#include "contract/GuidanceEvents.h"
#include "engine/ui/Ui.h"
#include "uikit/DimOverlayView.h"

static const Registered<TutorialGuideUIPresenter> registeredTutorialGuideUIPresenter;

void TutorialGuideUIPresenter::Authored(Fields& field) {
    field("fadeDuration", fadeDuration, AMoment);
    field("TutorialHand", tutorialHand, Expected);
    field("DimOverlay", dimOverlay, Expected);
    field("HandOffset", handOffset);
}

void TutorialGuideUIPresenter::OnCreate() {
    if (!dimOverlay) return;
    press = dimOverlay->Object().Need<Button>().clicked.Subscribe([this] {
        if (model) model->SendInGameEvent(UIEvent(UIEventType::ClickTutorialGuide));
    });
}

void TutorialGuideUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<TutorialGuideUIModel>(std::move(newModel));
    if (!model || !model->Value().TargetRect) return Close();
    Object().SetActive(true);
    if (dimOverlay)
        dimOverlay->Show(model->Value().TargetRect.Get(), fadeDuration, model->Value().AllowCutoutClickThrough);
    PlaceHand();
}

void TutorialGuideUIPresenter::Close() {
    // Dropped first, so that PlaceHand finds no target and hides the hand. UpgradePopupPresenter
    // also counts the owners of its model to learn that the hand has gone.
    model.reset();
    PlaceHand();
    if (dimOverlay) dimOverlay->Hide(fadeDuration);
}

void TutorialGuideUIPresenter::PlaceHand() {
    Widget* target = model ? model->Value().TargetRect.Get() : nullptr;
    if (target && dimOverlay) dimOverlay->SetCutoutTarget(target);
    if (!tutorialHand) return;
    // With an overlay, the hand also needs a place for the target from it; without one, the target
    // alone decides.
    const bool isShown = target && model->Value().IsShowHand && (!dimOverlay || dimOverlay->TargetPlace());
    tutorialHand->Object().SetActive(isShown);
    if (!isShown) return;
    const Widget* tapped = model->Value().HandRect.Get();
    const Rect place = Service<Ui>().ScreenPlaceOf(tapped ? *tapped : *target);
    // The position is relative to the middle of the parent: a target centre of (300, 500), a
    // parent centre of (200, 400) and the offset (0, -80) give (100, 20).
    tutorialHand->pos = place.Center() - tutorialHand->Parent()->Place().Center() + handOffset;
}
