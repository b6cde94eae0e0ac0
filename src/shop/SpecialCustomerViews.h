#pragma once
#include <array>
#include <span>

#include "engine/ui/Button.h"
#include "shop/CustomerViews.h"
#include "shop/SpecialCustomerIntent.h"

// What a big buyer wants, how much of it he has, and how long he still waits. Pressed, it opens his order.
class SpecialCustomerOrderView final : public HeadView {
public:
    void Authored(Fields& field) override;

    void Show() { Grow(1, showDuration, showDelay); }
    void Hide() { Grow(0, hideDuration); }

    void SetSlots(std::span<const BigBuyerOrderSlotInfo> infos);  // there is room for three
    void SetRemainTime(float seconds);
    Subscription SubscribeButton(std::function<void()> action) { return button->clicked.Subscribe(std::move(action)); }

private:
    struct Slot {
        void Authored(Fields& field);
        Ref<SceneObject> parent;
        Ref<Image> icon;
        Ref<Label> quantityText;
    };
    std::vector<Slot> slots;
    Ref<Label> remainTimeText;
    Ref<Button> button;
};

// What he says, letter by letter if wanted.
class SpecialCustomerSpeechBubbleView final : public HeadView {
public:
    void Authored(Fields& field) override;

    void Say(const std::string& key, bool useTyping);
    void Hide();  // even in the middle of a word

private:
    void SkipTyping();  // all of it at once

    Ref<Label> textMessage;
    float typingCharPerSecond = 20;  // 0: all at once
    Running typing;
};

// The badge that beats over his head while he comes.
class SpecialCustomerVipView final : public HeadView {
public:
    void Authored(Fields& field) override;

    void Show();
    void Hide();

private:
    Ref<Widget> box;
    float loopScale = 1.1f;
    float loopDuration = 0.5f;  // s, one way
    Running beating;
};
