#pragma once
#include <functional>

#include "engine/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "shell/UIPresenterBase.h"

class InGameEvent;

// Something new that the player has gained.
struct UnlockPopupModel : UIModelBase {
    std::string titleKey;
    std::string descKey;
    std::string icon;
    std::function<void(const InGameEvent&)> SendInGameEvent;
};

class UnlockPopupView : public Component {
public:
    void Authored(Fields& field) override;

    Ref<Label> TextTitle;
    Ref<Label> TextDesc;
    Ref<Image> ImgIcon;
    Ref<Widget> ImgGlow;
    Ref<Button> BtnClose;
    Ref<Button> BtnDimmed;
};

// A popup that celebrates what the player has gained: its picture shines, and a sound says so. It waits to be
// confirmed.
class UnlockPopupPresenter : public UIPresenterBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    void Open(std::shared_ptr<UIModelBase> newModel) override;
    void Close() override;

private:
    Task<> TurnGlow();

    float imgGlowRotateDuration = 3;          // s, for a whole turn
    std::shared_ptr<UnlockPopupModel> model;  // while open
    std::vector<Subscription> presses;
    Running glow;
};
