/*
 * Fills an upgrade slot from a LevelUpgradeOffer and animates its lock. Show writes the texts,
 * chooses between "now and next" and the maximum, and lets SetButtonState store the prices.
 * ShowPrices works from these stored prices, so it can be called again without an offer when the
 * user's gold or ore changes. lockBreaking holds the one lock animation, and both methods that
 * touch the lock stop it first.
 */
#include "screens/LevelUpgradeSlot.h"

#include <numbers>

#include "data/LocalizeTextKeyHelper.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/ui/CodeTexts.h"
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
    field("goldCostIcon", goldCostIcon, Required, AnIcon);
    field("specialOreCostIcon", specialOreCostIcon, Required, AnIcon);
    // Optional, but SetLockState and OnUnlockSlotOpen use them unchecked: only slots that author
    // both may call these.
    field("goLock", goLock);
    field("textLock", textLock);
}

void LevelUpgradeSlot::SetLockState(ConditionType condition, int value) {
    // Stopped first, so that a running animation can't change the lock after its state is set
    // here.
    lockBreaking.Stop();
    goLock->SetActive(!Service<UserCacheService>().IsConditionSatisfied(condition, value));
    textLock->ShowKey(LocalizeTextKeyHelper::GetUnlockConditionKey(condition), {value});
}

void LevelUpgradeSlot::OnUnlockSlotOpen() {
    lockBreaking.Stop();
    lockBreaking = Run(BreakLock());
}

Task<> LevelUpgradeSlot::BreakLock() {
    constexpr float duration = 0.5f;  // s, of each half
    constexpr float shakeStrength = 8;
    constexpr float shakeCount = 10;
    Widget& lock = goLock->Need<Widget>();
    // Remembers place and activity before the animation changes them, and puts them back however
    // the coroutine ends, also when it is stopped halfway. So a lock that was off before is off
    // again, and one that still locks returns at full size.
    const AtExit restore([&lock, place = lock.pos, isLocked = goLock->IsActiveSelf()] {
        lock.pos = place;
        lock.scale = 1;
        lock.Object().SetActive(isLocked);
    });
    goLock->SetActive(true);
    co_await Animate(duration, Linear, Clock::Game, [&, start = lock.pos.x](float share) {
        // Ten full swings in 0.5 s, up to 8 to either side: a share of 0.025 is a quarter swing,
        // so x = start + 8. A share of 1 ends at the start again.
        lock.pos.x = start + shakeStrength * std::sin(2 * std::numbers::pi_v<float> * shakeCount * share);
    });
    // InBack first dips below 0, so the lock swells a little before it shrinks to nothing.
    co_await Animate(duration, InBack, Clock::Game, [&](float share) { lock.scale = 1 - share; });
}

void LevelUpgradeSlot::Show(const LevelUpgradeOffer& offer) {
    textName->ShowKey(offer.nameKey);
    if (textDesc) {
        textDesc->ShowKey(offer.descKey);
        textDesc->Object().SetActive(!offer.descKey.empty());
    }
    textLevel->ShowKey("UI_TEXT_LEVEL_FORMAT"_text1, {offer.level});
    imgIcon->icon = offer.icon;
    SetNumberState(offer);
    SetMaxState(!offer.next);
    // At the last level both prices are 0, which hides all price groups.
    SetButtonState(offer.next ? offer.gold : 0, offer.next ? offer.specialOre : 0);
    // Reads the prices that SetButtonState has just stored, so it must follow it. The check of
    // next keeps the last level from looking free.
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
    // With 100 gold and 5 ore the two shared groups show; with only one of them the single group
    // does, under that currency's icon; with neither, none.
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
