/*
 * Maps each numbered kind of unlocked content to a text number and an icon, which the model's
 * constructor hands to the shared unlock popup together with a common key prefix. The view and the
 * presenter add nothing of their own here beyond being registered. A static `CodeTexts` goes
 * through the same kinds and passes on the texts of their models, so both uses depend on one
 * switch.
 */
#include "screens/ContentsUnlockUIPresenter.h"

#include "data/ResourceKey.h"
#include "data/names/ContentsUnlockPopupType.h"
#include "engine/Fields.h"
#include "engine/ui/CodeTexts.h"

static const Registered<ContentsUnlockUIView> registeredContentsUnlockUIView;
static const Registered<ContentsUnlockUIPresenter> registeredContentsUnlockUIPresenter;

// The texts are numbered by what they are about.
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
        // Empty means that the type has no number; the loop in `news` skips such types.
        default: return "";
    }
}

ContentsUnlockUIModel::ContentsUnlockUIModel(ContentsUnlockPopupType type)
    : UnlockPopupModel("UI_TEXT_CONTENTS_", TextNumber(type), ResourceKey::GetContentsUnlockIcon(type)) {}

static const CodeTexts news([](const CodeTexts::Tell& tell) {
    for (const auto& [type, name] : NamesOf(ContentsUnlockPopupType{}))
        if (*TextNumber(type)) ContentsUnlockUIModel(type).TellTexts(tell);
});
