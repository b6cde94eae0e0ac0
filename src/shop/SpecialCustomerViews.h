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
    void OnEnable() override { Grow(*canvas, 0, 0); }

    void Show() { Grow(*canvas, 1, showDuration, showDelay); }
    void Hide() { Grow(*canvas, 0, hideDuration); }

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
    Ref<Widget> canvas;
    std::vector<Slot> slots;
    Ref<Label> remainTimeText;
    Ref<Button> button;
    float showDuration = 0.25f, hideDuration = 0.2f, showDelay = 0.2f;  // s
};

// What he says, letter by letter if wanted.
class SpecialCustomerSpeechBubbleView final : public HeadView {
public:
    void Authored(Fields& field) override;
    void OnEnable() override { Grow(*canvas, 0, 0); }

    void Say(const std::string& key, bool useTyping);
    void Hide() { Grow(*canvas, 0, hideDuration, 0, InBack); }

private:
    Task<> Type();

    Ref<Widget> canvas;
    Ref<Label> textMessage;
    float showDuration = 0.25f, hideDuration = 0.2f;  // s
    float typingCharPerSecond = 20;                   // 0: all at once
    Running typing;
};

// The badge that beats over his head while he comes.
class SpecialCustomerVipView final : public HeadView {
public:
    void Authored(Fields& field) override;
    void OnEnable() override { Grow(*canvas, 0, 0); }

    void Show();
    void Hide();

private:
    Task<> Beat();

    Ref<Widget> canvas;
    Ref<Widget> box;
    float showDuration = 0.25f, hideDuration = 0.2f;  // s
    float loopScale = 1.1f;
    float loopDuration = 0.5f;  // s, one way
    Running beating;
};
