#pragma once
#include "engine/EnumNames.h"

// All screens. The name of each is also that of its template.
enum class UIType {
    None,
    IntroUI,
    TitleUI,
    JoystickUI,
    GuideMessageUI,
    InGameUI,
    DamageTextUI,
    TutorialGuideUI,
    GuideJoystickUI,
    TouchBlockerUI,
    SceneTransitionUI,
    MineUI,
    FloatingRewardUI,
    CurrencyCollectUI,
    GuideQuestUI,
    PopupSettingUI,
    PopupPlayerUpgradeUI,
    PopupWorkerUpgradeUI,
    PopupFacilityUpgradeUI,
    PopupWeaponUpgradeUI,
    PopupContentsUnlockUI,
    PopupDialogUI,
    PopupBigBuyerUI,
    PopupCheatUI,
    PopupFieldRewardOfferUI,
    PopupWorkbenchUI,
    PopupMineToolUI,
    PopupMineToolUnlockUI,
    PopupDynamiteUpgradeUI,
    ToastMessageUI,
};

constexpr auto NamesOf(UIType) {
    return std::to_array<EnumName<UIType>>({
        {UIType::None, "None"},
        {UIType::IntroUI, "IntroUI"},
        {UIType::TitleUI, "TitleUI"},
        {UIType::JoystickUI, "JoystickUI"},
        {UIType::GuideMessageUI, "GuideMessageUI"},
        {UIType::InGameUI, "InGameUI"},
        {UIType::DamageTextUI, "DamageTextUI"},
        {UIType::TutorialGuideUI, "TutorialGuideUI"},
        {UIType::GuideJoystickUI, "GuideJoystickUI"},
        {UIType::TouchBlockerUI, "TouchBlockerUI"},
        {UIType::SceneTransitionUI, "SceneTransitionUI"},
        {UIType::MineUI, "MineUI"},
        {UIType::FloatingRewardUI, "FloatingRewardUI"},
        {UIType::CurrencyCollectUI, "CurrencyCollectUI"},
        {UIType::GuideQuestUI, "GuideQuestUI"},
        {UIType::PopupSettingUI, "PopupSettingUI"},
        {UIType::PopupPlayerUpgradeUI, "PopupPlayerUpgradeUI"},
        {UIType::PopupWorkerUpgradeUI, "PopupWorkerUpgradeUI"},
        {UIType::PopupFacilityUpgradeUI, "PopupFacilityUpgradeUI"},
        {UIType::PopupWeaponUpgradeUI, "PopupWeaponUpgradeUI"},
        {UIType::PopupContentsUnlockUI, "PopupContentsUnlockUI"},
        {UIType::PopupDialogUI, "PopupDialogUI"},
        {UIType::PopupBigBuyerUI, "PopupBigBuyerUI"},
        {UIType::PopupCheatUI, "PopupCheatUI"},
        {UIType::PopupFieldRewardOfferUI, "PopupFieldRewardOfferUI"},
        {UIType::PopupWorkbenchUI, "PopupWorkbenchUI"},
        {UIType::PopupMineToolUI, "PopupMineToolUI"},
        {UIType::PopupMineToolUnlockUI, "PopupMineToolUnlockUI"},
        {UIType::PopupDynamiteUpgradeUI, "PopupDynamiteUpgradeUI"},
        {UIType::ToastMessageUI, "ToastMessageUI"},
    });
}

// What tools call it.
inline std::string ToDisplayName(UIType type) {
    return type == UIType::PopupBigBuyerUI ? "PopupSpecialCustomerNoticeUI" : ToText(type);
}
