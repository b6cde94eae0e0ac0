/*
 * Lets the player switch sound, music and vibration and choose a graphics preset. The presenter's
 * fields hold what is chosen: Open loads them, a press changes one and stores it, and Apply then
 * brings both the services and the picture into line with them. Apply always sets everything, so
 * it can be called after any change.
 */
#include "screens/SettingUIPresenter.h"

#include "engine/Fields.h"
#include "services/HapticService.h"
#include "services/SoundService.h"
#include "services/UIService.h"

static const Registered<SettingUIView> registeredSettingUIView;
static const Registered<SettingUIPresenter> registeredSettingUIPresenter;

void SettingUIView::Authored(Fields& field) {
    field("btnSfx", sfx.button, Required);
    field("fillSfx", sfx.fill, Required);
    field("sliderSfx", sfx.slider, Required);
    field("btnMusic", music.button, Required);
    field("fillMusic", music.fill, Required);
    field("sliderMusic", music.slider, Required);
    field("btnHaptic", haptic.button, Required);
    field("fillHaptic", haptic.fill, Required);
    field("sliderHaptic", haptic.slider, Required);
    field("toggleSprites", toggleSprites, Required, AFrame);
    field("btnLow", btnLow, Required);
    field("btnMedium", btnMedium, Required);
    field("btnHigh", btnHigh, Required);
    field("btnClose", btnClose, Required);
    field("btnDimmed", btnDimmed, Required);
}

void SettingUIPresenter::OnCreate() {
    const SettingUIView& view = Object().Need<SettingUIView>();
    const auto bind = [this](const Ref<Button>& button, auto press) {
        presses.push_back(button->clicked.Subscribe(press));
    };
    // Binds one switch to its field and to the cache method that stores it. The field is captured
    // by reference and must therefore be a member of the presenter, not a local, as the press
    // comes long after OnCreate has returned.
    const auto bindSwitch = [&](const SettingUIView::Switch& bound, bool& setting,
                                void (LocalCacheService::*store)(bool)) {
        bind(bound.button, [this, &setting, store] {
            // Flipped first, since both the cache and Apply need the new value.
            setting = !setting;
            (Service<LocalCacheService>().*store)(setting);
            Apply();
        });
    };
    bindSwitch(view.sfx, isSfxEnabled, &LocalCacheService::SetSfxEnabled);
    bindSwitch(view.music, isMusicEnabled, &LocalCacheService::SetMusicEnabled);
    bindSwitch(view.haptic, isHapticEnabled, &LocalCacheService::SetHapticEnabled);
    bind(view.btnLow, [this] { Select(GraphicsQualityPreset::Low); });
    bind(view.btnMedium, [this] { Select(GraphicsQualityPreset::Medium); });
    bind(view.btnHigh, [this] { Select(GraphicsQualityPreset::High); });
    // The button and the dimmed area around the popup do the same. Closing goes through the
    // UIService and not straight to Close(), so that the service takes part.
    for (const auto& button : {view.btnClose, view.btnDimmed})
        bind(button, [this] { Service<UIService>().Close(Type()); });
}

void SettingUIPresenter::Open(std::shared_ptr<UIModelBase>) {
    const auto& cache = Service<LocalCacheService>();
    // A setting that was never stored counts as on.
    isSfxEnabled = cache.GetSfxEnabled(true);
    isMusicEnabled = cache.GetMusicEnabled(true);
    isHapticEnabled = cache.GetHapticEnabled(true);
    graphicsQualityPreset = Service<GraphicsQualityService>().CurrentPreset();
    // Called before the popup is shown, so that it does not appear with the state of its last
    // visit. This sets the services too, but stores nothing.
    Apply();
    Object().SetActive(true);
}

void SettingUIPresenter::Select(GraphicsQualityPreset preset) {
    graphicsQualityPreset = preset;
    // The preset goes to its own service and not, like the switches, to the LocalCacheService from
    // here.
    Service<GraphicsQualityService>().SetPreset(preset);
    Apply();
}

void SettingUIPresenter::Apply() {
    auto& sound = Service<SoundService>();
    // The switches know no steps between: the volume is either full or 0.
    sound.SetSoundEffectVolume(isSfxEnabled ? 1 : 0);
    sound.SetMusicVolume(isMusicEnabled ? 1 : 0);
    Service<HapticService>().SetEnabled(isHapticEnabled);

    const SettingUIView& view = Object().Need<SettingUIView>();
    const auto show = [&](const SettingUIView::Switch& shown, bool isOn) {
        // The bool is the index: false takes entry 0, the off frame, and true entry 1, the on
        // frame. With fewer than two entries, at() throws.
        shown.fill->frame = view.toggleSprites.at(isOn);
        shown.slider->value = isOn;
    };
    show(view.sfx, isSfxEnabled);
    show(view.music, isMusicEnabled);
    show(view.haptic, isHapticEnabled);
    const auto mark = [&](const Ref<Button>& button, GraphicsQualityPreset preset) {
        const ButtonStyle& style = *button->style;
        // The chosen preset keeps the look of a pressed button and the others get their normal
        // frame back, so exactly one is marked.
        button->Object().Need<Image>().frame = preset == graphicsQualityPreset ? style.pressedFrame : style.frame;
    };
    mark(view.btnLow, GraphicsQualityPreset::Low);
    mark(view.btnMedium, GraphicsQualityPreset::Medium);
    mark(view.btnHigh, GraphicsQualityPreset::High);
}
