#include "screens/LevelUpgradeSlot.h"

#include "data/LocalizeTextKeyHelper.h"
#include "save/UserCacheService.h"

void LevelUpgradeSlot::Authored(Fields& field) {
    UpgradeSlot::Authored(field);
    field("buttonRect", buttonRect, Required);
    field("imgIcon", imgIcon, Required);
    field("textName", textName, Required);
    field("textDesc", textDesc);
    field("textLevel", textLevel, Required);
    field("textNowValue", textNowValue, Required);
    field("textNextValue", textNextValue, Required);
    field("textMaxValue", textMaxValue, Required);
    field("goNextArrow", goNextArrow, Required);
    field("goFrameFree", goFrameFree, Required);
    field("goPrice01", single.group, Required);
    field("imgPrice01", single.icon, Required);
    field("textPrice01", single.text, Required);
    field("goPrice02", inGold.group, Required);
    field("imgPrice02", inGold.icon, Required);
    field("textPrice02", inGold.text, Required);
    field("goPrice03", inSpecialOre.group, Required);
    field("imgPrice03", inSpecialOre.icon, Required);
    field("textPrice03", inSpecialOre.text, Required);
    field("goldCostIcon", goldCostIcon, Required);
    field("specialOreCostIcon", specialOreCostIcon, Required);
    field("goLock", goLock);
    field("textLock", textLock);
}

void LevelUpgradeSlot::SetLockState(ConditionType condition, int value) {
    goLock->SetActive(!Service<UserCacheService>().IsConditionSatisfied(condition, value));
    textLock->ShowKey(LocalizeTextKeyHelper::GetUnlockConditionKey(condition), {value});
}

void LevelUpgradeSlot::Show(const LevelUpgradeOffer& offer) {
    textName->ShowKey(offer.nameKey);
    if (textDesc) {
        textDesc->ShowKey(offer.descKey);
        textDesc->Object().SetActive(!offer.descKey.empty());
    }
    textLevel->ShowKey("UI_TEXT_LEVEL_FORMAT", {offer.level});
    imgIcon->icon = offer.icon;
    SetNumberState(offer);
    SetMaxState(!offer.next);
    SetButtonState(offer.next ? offer.gold : 0, offer.next ? offer.specialOre : 0);
    goFrameFree->SetActive(offer.next && gold <= 0 && specialOre <= 0);
}

void LevelUpgradeSlot::SetNumberState(const LevelUpgradeOffer& offer) {
    textNowValue->Object().SetActive(offer.next.has_value());
    goNextArrow->SetActive(offer.next.has_value());
    textNextValue->Object().SetActive(offer.next.has_value());
    textMaxValue->Object().SetActive(!offer.next);
    textNowValue->Show(offer.now);
    textNextValue->Show(offer.next.value_or(""));
    textMaxValue->Show(offer.now);
}

void LevelUpgradeSlot::SetButtonState(int costGold, int costSP) {
    gold = costGold;
    specialOre = costSP;
    const bool isBoth = gold > 0 && specialOre > 0;
    single.group->SetActive(!isBoth && (gold > 0 || specialOre > 0));
    inGold.group->SetActive(isBoth);
    inSpecialOre.group->SetActive(isBoth);
    single.icon->icon = gold > 0 ? goldCostIcon : specialOreCostIcon;
    inGold.icon->icon = goldCostIcon;
    inSpecialOre.icon->icon = specialOreCostIcon;
    ShowPrices();
}

void LevelUpgradeSlot::ShowPrices() {
    const auto& user = Service<UserCacheService>();
    ShowPrice(*inGold.text, gold, user.GetGold());
    ShowPrice(*inSpecialOre.text, specialOre, user.GetSpecialOre());
    if (gold > 0)
        ShowPrice(*single.text, gold, user.GetGold());
    else
        ShowPrice(*single.text, specialOre, user.GetSpecialOre());
}
