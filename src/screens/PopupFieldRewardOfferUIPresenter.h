/*
 * Declares the popup for a single gift: the view holds the references and frame names that the
 * authored data fills in, and the presenter writes an offer into them and waits for the player's
 * answer. The model stays only while the popup is open, whereas the button subscriptions are made
 * once in OnCreate.
 */
#pragma once
#include "engine/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "offers/PopupFieldRewardOfferUIModel.h"

class PopupFieldRewardOfferUIView final : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Label> textName;
    Ref<Label> textDesc;
    Ref<SceneObject> textAd;
    Ref<SceneObject> textFree;
    Ref<Label> textBuffTimer;
    Ref<Image> imageBg;
    Ref<Image> imageIcon;
    Ref<SceneObject> imageAd;
    // The first is for offers without a duration, the second for buffs that last a while.
    std::string normalBg, buffBg;  // frames
    Ref<SceneObject> imageTimerBg;
    Ref<SceneObject> groupBuffTimer;
    Ref<SceneObject> iconInfinity;
    Ref<Button> btnConfirm;
    Ref<Image> imageConfirm;
    std::string freeConfirm, filmConfirm;  // frames
    Ref<Button> btnClose;
};

// Shows the gift that the miner has walked into, and asks whether the player wants it: free, or for watching a video.
class PopupFieldRewardOfferUIPresenter final : public UIPresenterBase {
public:
    void OnCreate() override;

    UIType Type() const override { return UIType::PopupFieldRewardOfferUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    // Looked up at each call, so the view must sit on the same object as the presenter.
    PopupFieldRewardOfferUIView& View() const { return Object().Need<PopupFieldRewardOfferUIView>(); }
    void SetInteractable(bool isInteractable);
    Task<> Confirm();

    std::shared_ptr<PopupFieldRewardOfferUIModel> model;  // while open
    std::vector<Subscription> presses;
};
