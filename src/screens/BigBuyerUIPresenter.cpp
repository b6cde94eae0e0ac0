/*
 * Shows a big buyer's order with its progress, reward and remaining time, and passes the player's
 * presses on to the model. Open takes the model and fills the view; after that Tick asks the model
 * each time and touches only what differs from what is shown. A null model means closed, and
 * presses, ticks and the waiting ad task all check for that. Input is locked while an ad is asked
 * for, and the get buttons additionally need a completed order.
 */
#include "screens/BigBuyerUIPresenter.h"

#include <algorithm>
#include <cmath>

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "engine/Format.h"
#include "engine/Waits.h"
#include "uikit/CountdownText.h"

static const Registered<BigBuyerUIView> registeredBigBuyerUIView;
static const Registered<BigBuyerUIPresenter> registeredBigBuyerUIPresenter;

void BigBuyerUIView::Authored(Fields& field) {
    field("orderSlots", orderSlots, Required);
    field("goAnyMetal", goAnyMetal, Required);
    field("goPlainOre", goPlainOre, Required);
    field("btnClose", btnClose, Required);
    field("btnBackground", btnBackground, Required);
    field("btnGet", btnGet, Required);
    field("imageGet", imageGet, Required);
    field("spriteGetEnabled", spriteGetEnabled, Required, AFrame);
    field("spriteGetDisabled", spriteGetDisabled, Required, AFrame);
    field("btnGetAd", btnGetAd, Required);
    field("imageGetAd", imageGetAd, Required);
    field("spriteGetAdEnabled", spriteGetAdEnabled, Required, AFrame);
    field("spriteGetAdDisabled", spriteGetAdDisabled, Required, AFrame);
    field("textReward", textReward, Required);
    field("textRemainingTime", textRemainingTime, Required);
    field("remainingTimeUrgentSeconds", remainingTimeUrgentSeconds);
    field("colorRemainingTime", colorRemainingTime, Required, AnInk);
    field("colorRemainingTimeUrgent", colorRemainingTimeUrgent, Required, AnInk);
}

void BigBuyerUIView::OrderSlot::Authored(Fields& field) {
    field("goRoot", goRoot, Required);
    field("imageWeaponIcon", imageWeaponIcon, Required);
    field("textName", textName, Required);
    field("textRequiredCount", textRequiredCount, Required);
    field("sliderProgress", sliderProgress, Required);
    field("imageSliderBackground", imageSliderBackground, Required);
    field("goCheck", goCheck, Required);
    field("goPreparing", goPreparing, Required);
    field("colorCountIncomplete", colorCountIncomplete, Required, AnInk);
    field("colorCountComplete", colorCountComplete, Required, AnInk);
    field("spriteSliderBackgroundIncomplete", spriteSliderBackgroundIncomplete, Required, AFrame);
    field("spriteSliderBackgroundComplete", spriteSliderBackgroundComplete, Required, AFrame);
}

void BigBuyerUIPresenter::OnCreate() {
    const BigBuyerUIView& view = View();
    // The subscriptions are kept in presses. Each asks for the model at the time of the press, so
    // they are made once and serve every later opening.
    const auto bind = [this](const Ref<Button>& button, auto press) {
        presses.push_back(button->clicked.Subscribe([this, press] {
            // The copy keeps the model alive during the call, even if the press leads to Close,
            // which gives up the presenter's own hold on it.
            if (const auto pressed = model) press(*pressed);  // which may close this
        }));
    };
    for (const auto& button : {view.btnClose, view.btnBackground})
        bind(button, [](const BigBuyerUIModel& game) { game.RequestClose(); });
    bind(view.btnGet, [this](const BigBuyerUIModel& game) { game.RequestGet(View().btnGet->Object().Need<Widget>()); });
    bind(view.btnGetAd, [this](const BigBuyerUIModel&) { Run(GetWithAd()); });
}

void BigBuyerUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    // A model of another type becomes null, and the popup is not opened.
    model = std::dynamic_pointer_cast<BigBuyerUIModel>(std::move(newModel));
    if (!model) return;
    // Forgets what an earlier opening has shown, so values are compared afresh for this model.
    shown = Shown();
    // Has to precede Tick, which applies this lock to the buttons; one left over from an ad would
    // otherwise be taken on.
    isInputLocked = false;
    // Fills the view before it becomes visible, so the previous order doesn't flash up.
    Tick(0);
    Object().SetActive(true);
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::OpenBigBuyerPopup));
}

// The event comes last: whoever hears it may open the popup again.
void BigBuyerUIPresenter::Close() {
    // The model is gone before anyone is told. A second Close, even one made from OnClosed, finds
    // null and sends no further event.
    const auto closed = std::exchange(model, nullptr);
    Object().SetActive(false);
    if (!closed) return;
    closed->OnClosed();
    Service<InGameOrder>().SendInGameEvent(UIEvent(UIEventType::CloseBigBuyerPopup));
}

static void Show(const BigBuyerUIView::OrderSlot& slot, const BigBuyerOrderSlotInfo& info) {
    // An order for 0 counts as complete with 0 delivered, which also keeps the division below from
    // dividing by zero.
    const bool isCompleted = info.currentQuantity >= info.requiredQuantity;
    slot.imageWeaponIcon->icon = info.icon;
    slot.textName->ShowKey(info.nameKey);
    slot.textRequiredCount->Show(Format("{0} / {1}", {info.currentQuantity, info.requiredQuantity}));
    slot.textRequiredCount->colour = isCompleted ? slot.colorCountComplete : slot.colorCountIncomplete;
    // 3 of 8 fill the bar to 0.375. More than required leaves it at 1, while the text still shows
    // the real count, such as 9 / 8.
    slot.sliderProgress->value = isCompleted ? 1 : static_cast<float>(info.currentQuantity) / info.requiredQuantity;
    slot.imageSliderBackground->frame =
        isCompleted ? slot.spriteSliderBackgroundComplete : slot.spriteSliderBackgroundIncomplete;
    slot.goCheck->SetActive(isCompleted);
    slot.goPreparing->SetActive(!isCompleted);
}

// Many frames pass in which nothing of it changes.
void BigBuyerUIPresenter::Tick(float) {
    if (!model) return;
    const BigBuyerUIView& view = View();
    // Rounded up, so 59.2 seconds show as 60 and 0.3 as 1; 0 appears only once the time is over.
    // Negative times are held at 0.
    const int left = std::max(0, static_cast<int>(std::ceil(model->GetSpecialCustomerRemainingTime())));
    if ((shown.remainSeconds = left).IsChanged()) {
        view.textRemainingTime->Show(CountdownText(shown.remainSeconds.Confirm()));
        view.textRemainingTime->colour =
            left <= view.remainingTimeUrgentSeconds ? view.colorRemainingTimeUrgent : view.colorRemainingTime;
    }

    const BigBuyerOrderInfo order = model->GetOrderInfo();
    if ((shown.rewardGold = order.rewardGold).IsChanged())
        view.textReward->Show(std::to_string(shown.rewardGold.Confirm()));
    // The sums over all slots, with the completion, stand for the state of the order: slots at 3
    // of 8 and 2 of 5 give 5 and 13. They are compared instead of every slot.
    Progress now{0, 0, order.isCompleted};
    for (const BigBuyerOrderSlotInfo& slot : order.slots) {
        now.current += slot.currentQuantity;
        now.required += slot.requiredQuantity;
    }
    if (!(shown.progress = now).IsChanged()) return;
    shown.progress.Confirm();
    // Goes by the view's slots, of which those the order doesn't need are hidden.
    for (std::size_t i = 0; i < view.orderSlots.size(); ++i) {
        view.orderSlots[i].goRoot->SetActive(i < order.slots.size());
        if (i < order.slots.size()) Show(view.orderSlots[i], order.slots[i]);
    }
    view.goAnyMetal->SetActive(order.takesAnyMetal);
    view.goPlainOre->SetActive(!order.takesAnyMetal);
    // Changes only the look; whether the buttons can be pressed is settled by SetInputLocked
    // below.
    view.imageGet->frame = order.isCompleted ? view.spriteGetEnabled : view.spriteGetDisabled;
    view.imageGetAd->frame = order.isCompleted ? view.spriteGetAdEnabled : view.spriteGetAdDisabled;
    // The completion may have changed, and the get buttons depend on it, so the lock is applied
    // again as it stands.
    SetInputLocked(isInputLocked);
}

void BigBuyerUIPresenter::SetInputLocked(bool locked) {
    isInputLocked = locked;
    const BigBuyerUIView& view = View();
    view.btnClose->isInteractable = view.btnBackground->isInteractable = !locked;
    // Uses the progress last taken in by Tick. Unlocking therefore doesn't enable these two while
    // the order is incomplete.
    view.btnGet->isInteractable = view.btnGetAd->isInteractable = shown.progress.Value().isCompleted && !locked;
}

Task<> BigBuyerUIPresenter::GetWithAd() {
    constexpr float pressAnimationDuration = 0.1f;  // s
    // Holds on to the model across the waits. Since it stays alive, a later model can't have the
    // same address and be mistaken for it.
    const auto asking = model;
    // Closing is locked too, and a second press can't start another ad.
    SetInputLocked(true);
    // Leaves the button time for its press animation, by the real clock rather than the game's.
    co_await Seconds(pressAnimationDuration, Clock::Real);
    // The popup may have been closed or reopened meanwhile, and then no ad is asked for. The lock
    // needs no release here, as Open resets it.
    if (model != asking) co_return;
    const Running video = asking->RequestGetAd(View().btnGetAd->Object().Need<Widget>());
    co_await EndOf(video);
    // If another model is shown by now, its lock is not this task's to lift.
    if (model == asking) SetInputLocked(false);
}
