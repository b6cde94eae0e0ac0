#pragma once
#include "engine/Ease.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

// Something over a head that grows when it is wanted and shrinks away. At first, nothing of it can be seen.
class HeadView : public Component {
public:
    void Authored(Fields& field) override;
    void OnEnable() override { SetScale(0); }

protected:
    virtual Widget& Growing() const { return *canvas; }  // the part that does
    void Grow(float scale, float seconds, float delay = 0, Ease ease = OutQuad);

    float showDuration = 0.2f;   // s
    float hideDuration = 0.15f;  // s
    float showDelay = 0;         // s

private:
    Task<> GrowTo(float scale, float seconds, float delay, Ease ease);
    void SetScale(float scale);

    Ref<Widget> canvas;
    Running growing;
};

// What a customer wants: a weapon in a ring that empties with his patience, and how many are still missing.
class CustomerOrderView final : public HeadView {
public:
    void Authored(Fields& field) override;
    void OnEnable() override;

    void Show();
    void Hide();
    void ShowQuantityOnly();  // while he queues

    void SetIcon(const std::string& icon) { this->icon->icon = icon; }
    void SetQuantity(int received, int total);
    void SetRatio(float ratio);

private:
    Widget& Growing() const override { return *anchor; }  // all but the number
    Task<> Come();

    Ref<Widget> anchor;
    Ref<Image> fillImage;
    Ref<Image> icon;
    Ref<Label> quantityText;
    std::string fullColor, emptyColor;
    Running coming;
};

class CustomerEmotionView final : public HeadView {
public:
    void Authored(Fields& field) override;

    void Happy() { ShowThenHide(true); }
    void Angry() { ShowThenHide(false); }
    void ShowAngry();  // until it is hidden
    void Hide() { Grow(0, 0); }

private:
    void ShowThenHide(bool isHappy);
    Task<> ComeAndGo();
    void ShowIcon(bool isHappy);

    Ref<SceneObject> happyIcon;
    Ref<SceneObject> angryIcon;
    float hideDelay = 1.2f;  // s
    Running passing;
};

// He waits for something that is not there yet.
class CustomerThinkingView final : public HeadView {
public:
    void Show() { Grow(1, showDuration); }
    void Hide() { Grow(0, hideDuration); }
};
