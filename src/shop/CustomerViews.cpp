/*
 * Shows signs over a customer's head by scaling a widget up and down. The base class runs one
 * growth at a time on whatever part Growing names; the order view and the emotion view add a
 * sequence of their own, which each new request stops first so that its late steps can't undo the
 * newer state.
 */
#include "shop/CustomerViews.h"

#include "engine/Animate.h"
#include "services/SoundService.h"

static const Registered<CustomerOrderView> registeredCustomerOrderView;
static const Registered<CustomerEmotionView> registeredCustomerEmotionView;
static const Registered<CustomerThinkingView> registeredCustomerThinkingView;

void HeadView::Authored(Fields& field) {
    field("canvas", canvas, Required);
    field("showDuration", showDuration, AMoment);
    field("hideDuration", hideDuration, AMoment);
    field("showDelay", showDelay, AMoment);
}

void HeadView::SetScale(float scale) {
    Growing().scale = scale;
    Growing().opacity = scale > 0;
}

// With no duration, or on an inactive object, the scale is set at once and the delay is dropped,
// too.
void HeadView::Grow(float scale, float seconds, float delay, Ease ease) {
    growing.Stop();
    if (seconds > 0 && Object().IsActive()) {
        growing = Run(GrowTo(scale, seconds, delay, ease));
    } else {
        SetScale(scale);
    }
}

Task<> HeadView::GrowTo(float scale, float seconds, float delay, Ease ease) {
    co_await Seconds(delay);
    // Read after the delay, so growth goes on from the size it has by then: from 0.4 to 1, a share
    // of 0.5 gives 0.7.
    const float start = Growing().scale;
    co_await Animate(seconds, ease, Clock::Game, [&](float share) { SetScale(start + (scale - start) * share); });
}

void CustomerOrderView::Authored(Fields& field) {
    HeadView::Authored(field);
    field("anchor", anchor, Required);
    field("fillImage", fillImage, Required);
    field("icon", icon, Required);
    field("quantityText", quantityText, Required);
    field("fullColor", fullColor, AnInk);
    field("emptyColor", emptyColor, AnInk);
}

// The number is not part of the anchor that the base class scales to 0, so it is hidden
// separately.
void CustomerOrderView::OnEnable() {
    HeadView::OnEnable();
    quantityText->Object().SetActive(false);
}

void CustomerOrderView::Show() {
    coming.Stop();
    coming = Run(Come());
}

Task<> CustomerOrderView::Come() {
    Grow(1, showDuration, showDelay);
    co_await Seconds(showDelay + showDuration);
    quantityText->Object().SetActive(true);
}

// Without the stop, a Come that is still waiting would switch the number on again after this.
void CustomerOrderView::Hide() {
    coming.Stop();
    Grow(0, hideDuration);
    quantityText->Object().SetActive(false);
}

void CustomerOrderView::ShowQuantityOnly() {
    coming.Stop();
    Grow(0, hideDuration);
    quantityText->Object().SetActive(true);
}

// With 2 of 5 received it reads "x3"; with 4 of 5 it is empty, as it is if either number is
// negative.
void CustomerOrderView::SetQuantity(int received, int total) {
    const int missing = received < 0 || total < 0 ? 0 : total - received;
    quantityText->Show(missing > 1 ? "x" + std::to_string(missing) : "");  // nobody has to be told of a single one
}

void CustomerOrderView::SetRatio(float ratio) {
    fillImage->share = ratio;
    // Exactly 0.3 already gets the empty colour.
    fillImage->colour = ratio > 0.3f ? fullColor : emptyColor;
}

void CustomerEmotionView::Authored(Fields& field) {
    HeadView::Authored(field);
    field("happyIcon", happyIcon, Required);
    field("angryIcon", angryIcon, Required);
    field("hideDelay", hideDelay, AMoment);
}

void CustomerEmotionView::ShowIcon(bool isHappy) {
    passing.Stop();
    happyIcon->SetActive(isHappy);
    angryIcon->SetActive(!isHappy);
    Service<SoundService>().PlaySoundEffect(
        {.Key = isHappy ? "Customer_Happy" : "Customer_Angry", .Volume = 1, .Delay = showDelay, .Origin = Object()});
}

void CustomerEmotionView::ShowAngry() {
    ShowIcon(false);
    Grow(1, showDuration, showDelay);
}

void CustomerEmotionView::ShowThenHide(bool isHappy) {
    ShowIcon(isHappy);
    passing = Run(ComeAndGo());
}

// The wait covers the growth as well, so hideDelay is the time at full size: 0 + 0.2 + 1.2 = 1.4 s
// with the defaults.
Task<> CustomerEmotionView::ComeAndGo() {
    Grow(1, showDuration, showDelay);
    co_await Seconds(showDelay + showDuration + hideDelay);
    Grow(0, hideDuration);
}
