/*
 * Numbers the screens and gives each a name for tools, which is its enum name in all cases but
 * one.
 */
#pragma once
#include "engine/EnumNames.h"

// All screens. The name of each is also that of its template.
NAMED_ENUM(UIType, None = 0, IntroUI = 1, TitleUI = 2, JoystickUI = 3, GuideMessageUI = 4, InGameUI = 5,
           DamageTextUI = 6, TutorialGuideUI = 7, GuideJoystickUI = 8, TouchBlockerUI = 9, SceneTransitionUI = 10,
           MineUI = 11, FloatingRewardUI = 12, CurrencyCollectUI = 13, GuideQuestUI = 14, PopupSettingUI = 15,
           PopupPlayerUpgradeUI = 16, PopupWorkerUpgradeUI = 17, PopupFacilityUpgradeUI = 18, PopupWeaponUpgradeUI = 19,
           PopupContentsUnlockUI = 20, PopupDialogUI = 21, PopupBigBuyerUI = 22, PopupCheatUI = 23,
           PopupFieldRewardOfferUI = 24, PopupWorkbenchUI = 25, PopupMineToolUI = 26, PopupMineToolUnlockUI = 27,
           PopupDynamiteUpgradeUI = 28, ToastMessageUI = 29);

// What tools call it.
inline std::string ToDisplayName(UIType type) {
    // The notice of the big buyer goes by a different name here, so this text can't serve as a
    // template key; `ToText` gives the name that can.
    return type == UIType::PopupBigBuyerUI ? "PopupSpecialCustomerNoticeUI" : ToText(type);
}
