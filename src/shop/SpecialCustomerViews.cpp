/*
 * Drives three things shown for a big buyer: his order with its countdown, his speech bubble and
 * his badge. Each reads its fields in Authored after those of HeadView, and appears or vanishes
 * through Grow. The bubble and the badge also hold a running animation, which they stop before
 * they start another.
 */
#include "shop/SpecialCustomerViews.h"

#include "engine/Animate.h"
#include "engine/Format.h"
#include "engine/Loop.h"
#include "uikit/CountdownText.h"
#include "uikit/TypeOut.h"

static const Registered<SpecialCustomerOrderView> registeredSpecialCustomerOrderView;
static const Registered<SpecialCustomerSpeechBubbleView> registeredSpecialCustomerSpeechBubbleView;
static const Registered<SpecialCustomerVipView> registeredSpecialCustomerVipView;

void SpecialCustomerOrderView::Authored(Fields& field) {
    HeadView::Authored(field);
    field("slots", slots, Required);
    field("remainTimeText", remainTimeText, Required);
    field("button", button, Required);
}

void SpecialCustomerOrderView::Slot::Authored(Fields& field) {
    field("parent", parent, Required);
    field("icon", icon, Required);
    field("quantityText", quantityText, Required);
}

void SpecialCustomerOrderView::SetSlots(std::span<const BigBuyerOrderSlotInfo> infos) {
    // Goes by the slots, not the infos: with 3 slots and 2 infos the third is switched off, and
    // infos beyond the last slot are not shown.
    for (std::size_t i = 0; i < slots.size(); ++i) {
        slots[i].parent->SetActive(i < infos.size());
        if (i >= infos.size()) continue;
        slots[i].icon->icon = infos[i].icon;
        slots[i].quantityText->Show(Format("{0}/{1}", {infos[i].currentQuantity, infos[i].requiredQuantity}));
    }
}

void SpecialCustomerOrderView::SetRemainTime(float seconds) { remainTimeText->Show(CountdownText(seconds)); }

void SpecialCustomerSpeechBubbleView::Authored(Fields& field) {
    HeadView::Authored(field);
    field("textMessage", textMessage, Required);
    field("typingCharPerSecond", typingCharPerSecond, MoreThan(0));
}

void SpecialCustomerSpeechBubbleView::Say(const std::string& key, bool useTyping) {
    // The typing of an earlier text must end before the label gets a new one.
    SkipTyping();
    textMessage->ShowKey(key);
    // At 20 letters per second, one letter takes 1 / 20 = 0.05 s; the check keeps 0 out of the
    // division.
    if (useTyping && typingCharPerSecond > 0) typing = Run(TypeOut(textMessage, 1 / typingCharPerSecond));
    Grow(1, showDuration, 0, OutBack);
}

void SpecialCustomerSpeechBubbleView::Hide() {
    SkipTyping();
    Grow(0, hideDuration, 0, InBack);
}

void SpecialCustomerSpeechBubbleView::SkipTyping() {
    typing.Stop();
    // Stopping alone would leave the text cut off at the letter it had reached.
    textMessage->shownLetters = -1;
}

void SpecialCustomerVipView::Authored(Fields& field) {
    HeadView::Authored(field);
    field("box", box, Required);
    field("loopScale", loopScale, MoreThan(0));
    field("loopDuration", loopDuration, ARound);
}

void SpecialCustomerVipView::Show() {
    Grow(1, showDuration, 0, OutBack);
    beating.Stop();
    // There and back is one round: with 0.5 s each way it takes 1 s, and with a loopScale of 1.1
    // the box grows from 1 to 1.1 and shrinks back.
    beating = Run(Loop({.seconds = 2 * loopDuration, .ease = InOutSine, .isYoyo = true},
                       [this](float share) { box->scale = 1 + (loopScale - 1) * share; }));
}

void SpecialCustomerVipView::Hide() {
    Grow(0, hideDuration, 0, InBack);
    beating.Stop();
}
