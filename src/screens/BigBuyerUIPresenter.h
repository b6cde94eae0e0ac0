#pragma once
#include <functional>

#include "engine/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Widget.h"
#include "kit/BufferedValue.h"
#include "services/UIPresenterBase.h"
#include "shop/SpecialCustomerIntent.h"

struct BigBuyerOrderInfo {
    std::vector<BigBuyerOrderSlotInfo> slots;
    int rewardGold = 0;
    bool isCompleted = false;
    bool takesAnyMetal = false;
};

// Rewards fly from the widget that asks for them.
struct BigBuyerUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupBigBuyerUI; }

    std::function<float()> GetSpecialCustomerRemainingTime;  // s
    std::function<BigBuyerOrderInfo()> GetOrderInfo;
    std::function<void()> RequestClose;
    std::function<void()> OnClosed;  // for whatever reason
    std::function<void(Widget& source)> RequestGet;
    std::function<Running(Widget& source)> RequestGetAd;  // more of it, for watching a video
};

class BigBuyerUIView final : public Component {
public:
    void Authored(Fields& field) override;

    struct OrderSlot {
        void Authored(Fields& field);

        Ref<SceneObject> goRoot;
        Ref<Image> imageWeaponIcon;
        Ref<Label> textName;
        Ref<Label> textRequiredCount;
        Ref<Slider> sliderProgress;
        Ref<Image> imageSliderBackground;
        Ref<SceneObject> goCheck;
        Ref<SceneObject> goPreparing;
        std::string colorCountIncomplete, colorCountComplete;
        std::string spriteSliderBackgroundIncomplete, spriteSliderBackgroundComplete;
    };
    std::vector<OrderSlot> orderSlots;
    Ref<SceneObject> goAnyMetal, goPlainOre;  // says what counts
    Ref<Button> btnClose;
    Ref<Button> btnBackground;
    Ref<Button> btnGet;
    Ref<Image> imageGet;
    std::string spriteGetEnabled, spriteGetDisabled;
    Ref<Button> btnGetAd;
    Ref<Image> imageGetAd;
    std::string spriteGetAdEnabled, spriteGetAdDisabled;
    Ref<Label> textReward;
    Ref<Label> textRemainingTime;
    int remainingTimeUrgentSeconds = 10;
    std::string colorRemainingTime, colorRemainingTimeUrgent;
};

// The order of a big buyer: what he wants, what he has, what he pays and how long he still waits. When he has
// everything, the player takes his gold here.
class BigBuyerUIPresenter final : public UIPresenterBase {
public:
    void OnCreate() override;

    UIType Type() const override { return UIType::PopupBigBuyerUI; }
    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;
    void Tick(float deltaTime) override;

    // At which the tutorial points.
    Widget& FocusOrderSlot() const { return View().orderSlots[0].goRoot->Need<Widget>(); }

private:
    BigBuyerUIView& View() const { return Object().Need<BigBuyerUIView>(); }
    void SetInputLocked(bool locked);
    Task<> GetWithAd();

    std::shared_ptr<BigBuyerUIModel> model;  // while open
    bool isInputLocked = false;              // while a video is asked for

    struct Progress {
        int current = 0, required = 0;  // of all slots together
        bool isCompleted = false;
        bool operator==(const Progress&) const = default;
    };
    struct Shown {
        BufferedValue<Progress> progress;
        BufferedValue<int> remainSeconds, rewardGold;
    };
    Shown shown;
    std::vector<Subscription> presses;
};
