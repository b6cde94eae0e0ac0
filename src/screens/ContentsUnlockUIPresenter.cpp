#include "screens/ContentsUnlockUIPresenter.h"

#include "data/ResourceKey.h"
#include "engine/Animate.h"
#include "ingame/contract/GuidanceEvents.h"
#include "shell/SoundService.h"
#include "shell/UIService.h"

static const Registered<ContentsUnlockUIPresenter> registered;

void ContentsUnlockUIPresenter::Authored(Fields& field) {
    field("TextTitle", textTitle, Required);
    field("TextDesc", textDesc, Required);
    field("ImgIcon", imgIcon, Required);
    field("ImgGlow", imgGlow, Required);
    field("imgGlowRotateDuration", imgGlowRotateDuration);
    field("BtnClose", btnClose, Required);
    field("BtnDimmed", btnDimmed, Required);
}

void ContentsUnlockUIPresenter::OnCreate() {
    for (const auto& button : {btnClose, btnDimmed})
        presses.push_back(button->clicked.Subscribe([this] { Service<UIService>().Close(Type()); }));
}

// Its texts are numbered by what they are about.
static const char* TextNumber(ContentsUnlockPopupType type) {
    switch (type) {
        case ContentsUnlockPopupType::Sword: return "01";
        case ContentsUnlockPopupType::Axe: return "02";
        case ContentsUnlockPopupType::Hammer: return "03";
        case ContentsUnlockPopupType::BronzeMine: return "04";
        case ContentsUnlockPopupType::SilverMine: return "05";
        case ContentsUnlockPopupType::GoldMine: return "06";
        case ContentsUnlockPopupType::WeaponUpgrade: return "07";
        case ContentsUnlockPopupType::Mineral: return "08";
        default: return nullptr;
    }
}

void ContentsUnlockUIPresenter::Open(std::shared_ptr<UIModelBase> newModel) {
    model = std::dynamic_pointer_cast<ContentsUnlockUIModel>(std::move(newModel));
    if (!model) return;
    Object().SetActive(true);
    Service<SoundService>().PlaySoundEffect({.Key = "Contents_Unlock", .Volume = 0.5f});
    const ContentsUnlockPopupType type = model->ContentsUnlockPopupType;
    if (const char* number = TextNumber(type)) {
        textTitle->ShowKey(std::string("UI_TEXT_CONTENTS_TITLE_") + number);
        textDesc->ShowKey(std::string("UI_TEXT_CONTENTS_DESC_") + number);
    }
    const std::string icon = ResourceKey::GetContentsUnlockIcon(type);
    imgIcon->icon = icon.substr(0, icon.rfind('.'));
    glow.Stop();
    glow = Run(TurnGlow());
}

Task<> ContentsUnlockUIPresenter::TurnGlow() {
    while (true)
        co_await Animate(imgGlowRotateDuration, Linear, Clock::Real,
                         [&](float share) { imgGlow->angle = -360 * share; });
}

// The event comes last: whoever hears it may open the popup again.
void ContentsUnlockUIPresenter::Close() {
    const auto closed = std::exchange(model, nullptr);
    Object().SetActive(false);
    if (closed) closed->SendInGameEvent(UIEvent(UIEventType::ConfirmPopup));
}
