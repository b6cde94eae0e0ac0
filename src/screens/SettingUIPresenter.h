/*
 * Declares the settings popup: the view groups the parts of each switch and the preset buttons,
 * and the presenter keeps the current choices in fields of its own. The model carries nothing but
 * its type, because the values are read from the services at each Open.
 */
#pragma once
#include <array>

#include "engine/Ref.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "services/GraphicsQualityService.h"
#include "services/UIPresenterBase.h"

struct SettingUIModel final : UIModelBase {
    UIType Type() const override { return UIType::PopupSettingUI; }
};

class SettingUIView final : public Component {
public:
    void Authored(Fields& field) override;

    struct Switch {
        Ref<Button> button;
        Ref<Image> fill;
        Ref<Slider> slider;
    };
    Switch sfx;
    Switch music;
    Switch haptic;
    // Indexed by the state of a switch, so the order matters and both entries are needed. All the
    // switches share them.
    std::vector<std::string> toggleSprites;  // off, on

    Ref<Button> btnLow;
    Ref<Button> btnMedium;
    Ref<Button> btnHigh;
    Ref<Button> btnClose;
    Ref<Button> btnDimmed;
};

// Sound, music, vibration and graphics. Every change counts at once and is remembered on this device.
class SettingUIPresenter final : public UIPresenterBase {
public:
    void OnCreate() override;

    UIType Type() const override { return UIType::PopupSettingUI; }
    void Open(std::shared_ptr<UIModelBase>) override;
    void Close() override { Object().SetActive(false); }

private:
    void Apply();
    void Select(GraphicsQualityPreset preset);

    // Only starting values; Open overwrites them before anything is shown.
    bool isSfxEnabled = true;
    bool isMusicEnabled = true;
    bool isHapticEnabled = true;
    GraphicsQualityPreset graphicsQualityPreset{};
    std::vector<Subscription> presses;
};
