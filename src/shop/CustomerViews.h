#pragma once
#include "engine/Ease.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// Something over a head that grows when it is wanted and shrinks away.
class HeadView : public Component {
protected:
    void Grow(Widget& widget, float scale, float seconds, float delay = 0, Ease ease = OutQuad);

private:
    Task<> GrowTo(Ref<Widget> widget, float scale, float seconds, float delay, Ease ease);
    Running growing;
};

// What a customer wants: a weapon in a ring that empties with his patience, and how many are still missing.
class CustomerOrderView final : public HeadView {
public:
    void Authored(Fields& field) override;

    void Show();
    void Hide();
    void ShowQuantityOnly();  // while he queues

    void SetIcon(const std::string& icon) { this->icon->icon = icon; }
    void SetQuantity(int received, int total);
    void SetRatio(float ratio);

private:
    Task<> Come();

    Ref<Widget> canvas;
    Ref<Widget> anchor;
    Ref<Image> fillImage;
    Ref<Image> icon;
    Ref<Label> quantityText;
    std::string fullColor, emptyColor;
    float showDuration = 0.2f, hideDuration = 0.15f, showDelay = 0.2f;  // s
    Running coming;
};

class CustomerEmotionView final : public HeadView {
public:
    void Authored(Fields& field) override;

    void Happy() { ShowThenHide(true); }
    void Angry() { ShowThenHide(false); }
    void ShowAngry();  // until it is hidden
    void Hide() { Grow(*canvas, 0, 0); }

private:
    void ShowThenHide(bool isHappy);
    Task<> ComeAndGo();
    void ShowIcon(bool isHappy);

    Ref<Widget> canvas;
    Ref<SceneObject> happyIcon;
    Ref<SceneObject> angryIcon;
    float showDuration = 0.2f, hideDuration = 0.15f, showDelay = 0.1f, hideDelay = 1.2f;  // s
    Running passing;
};

// He waits for something that is not there yet.
class CustomerThinkingView final : public HeadView {
public:
    void Authored(Fields& field) override;

    void Show() { Grow(*canvas, 1, showDuration); }
    void Hide() { Grow(*canvas, 0, hideDuration); }

private:
    Ref<Widget> canvas;
    Ref<Image> icon;
    float showDuration = 0.2f, hideDuration = 0.15f;  // s
};
