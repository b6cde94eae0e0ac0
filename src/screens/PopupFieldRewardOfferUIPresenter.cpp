/*
 * Shows one offer and runs its claim. Open fills the view from the model, Confirm hands the claim
 * to the model and waits for its end, and Close drops the model. The model pointer also serves as
 * the identity of the offer: after a wait, comparing it tells whether the popup still shows what
 * was asked for. Both buttons are locked during a claim and released either by Confirm or by the
 * next Open.
 */
#include "screens/PopupFieldRewardOfferUIPresenter.h"

#include "data/ResourceKey.h"
#include "engine/Waits.h"
#include "engine/ui/Widget.h"
#include "screens/InstantBuffStatusView.h"
#include "services/ResourceService.h"
#include "services/UIService.h"

static const Registered<PopupFieldRewardOfferUIView> registeredPopupFieldRewardOfferUIView;
static const Registered<PopupFieldRewardOfferUIPresenter> registeredPopupFieldRewardOfferUIPresenter;

void PopupFieldRewardOfferUIView::Authored(Fields& field) {
    field("textName", textName, Required);
    field("textDesc", textDesc, Required);
    field("textAd", textAd, Required);
    field("textFree", textFree, Required);
    field("textBuffTimer", textBuffTimer, Required);
    field("imageBg", imageBg, Required);
    field("imageIcon", imageIcon, Required);
    field("imageAd", imageAd, Required);
    field("normalBg", normalBg, Required, AFrame);
    field("buffBg", buffBg, Required, AFrame);
    field("imageTimerBg", imageTimerBg, Required);
    field("groupBuffTimer", groupBuffTimer, Required);
    field("iconInfinity", iconInfinity, Required);
    field("btnConfirm", btnConfirm, Required);
    field("imageConfirm", imageConfirm, Required);
    field("freeConfirm", freeConfirm, Required, AFrame);
    field("filmConfirm", filmConfirm, Required, AFrame);
    field("btnClose", btnClose, Required);
}

void PopupFieldRewardOfferUIPresenter::OnCreate() {
    presses.push_back(View().btnConfirm->clicked.Subscribe([this] { Run(Confirm()); }));
    presses.push_back(View().btnClose->clicked.Subscribe([this] {
        // The local copy keeps the model alive during its own callback, even if that closes the
        // popup. The callback comes before Close, which resets the model.
        if (const auto closed = model) closed->CloseRequested();
        Service<UIService>().Close(Type());
    }));
}

void PopupFieldRewardOfferUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<PopupFieldRewardOfferUIModel>(std::move(newModel));
    if (!model) return;
    const PopupFieldRewardOfferUIView& view = View();
    view.textName->ShowKey(model->nameKey);
    // An unlimited offer repeats its name as the description. Otherwise descKey is shown, with
    // descValue filled in only if there is one.
    if (model->isUnlimited || model->descValue.empty())
        view.textDesc->ShowKey(model->isUnlimited ? model->nameKey : model->descKey);
    else
        view.textDesc->ShowKey(model->descKey, {model->descValue});
    view.iconInfinity->SetActive(model->isUnlimited);
    view.imageIcon->icon = ResourceService::GetSprite(ResourceKey::GetFieldRewardOfferIcon(model->iconKey));

    // Whatever is not free gets the film frame and the ad label and icon; the free label takes
    // their place otherwise.
    const bool isFree = model->claimType == TokenType::Free;
    view.imageConfirm->frame = isFree ? view.freeConfirm : view.filmConfirm;
    view.textAd->SetActive(!isFree);
    view.imageAd->SetActive(!isFree);
    view.textFree->SetActive(isFree);

    // A duration of 0 or less means that the offer is no buff: it gets the normal background and
    // hides the timer, whose text is still written.
    const bool isBuff = model->buffDuration > 0;
    view.imageBg->frame = isBuff ? view.buffBg : view.normalBg;
    view.imageTimerBg->SetActive(isBuff);
    view.groupBuffTimer->SetActive(isBuff);
    view.textBuffTimer->Show(BuffTimeText(model->buffDuration));
    // Needed because a claim that ended with the popup closed, or showing another offer, leaves
    // the buttons locked.
    SetInteractable(true);
    Object().SetActive(true);
}

void PopupFieldRewardOfferUIPresenter::Close() {
    model.reset();
    Object().SetActive(false);
}

void PopupFieldRewardOfferUIPresenter::SetInteractable(bool isInteractable) {
    View().btnConfirm->isInteractable = View().btnClose->isInteractable = isInteractable;
}

// If the popup still shows the same offer when the claim is over, nothing came of it.
Task<> PopupFieldRewardOfferUIPresenter::Confirm() {
    const auto asking = model;
    if (!asking) co_return;
    // Locked before the claim starts, so a second press cannot start a second one and the close
    // button cannot end the popup in between.
    SetInteractable(false);
    const Running claim = asking->ConfirmRequested(View().imageIcon->Object().Need<Widget>());
    co_await EndOf(claim);
    // If the popup has closed, model is null and nothing is unlocked. If it has opened with
    // another model, the buttons belong to that offer, and Open has already released them.
    if (model == asking) SetInteractable(true);
}
