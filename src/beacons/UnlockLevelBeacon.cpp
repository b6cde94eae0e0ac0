/*
 * Puts a level condition before the payment of the base class. LookAtLevel compares the player's
 * level when a target is set, when somebody steps on the pad and in each update, and ShowPayment
 * shows either the level or the price. Only with the condition met are money or ore taken.
 */
#include "beacons/UnlockLevelBeacon.h"

#include "beacons/UnlockBeaconVisual.h"
#include "contract/IPlayerActor.h"
#include "engine/ui/CodeTexts.h"
#include "save/UserCacheService.h"

static const Registered<UnlockLevelBeacon> registeredUnlockLevelBeacon;

void UnlockLevelBeacon::SetTarget(UnlockBeacon target, int newRequiredLevel, const UnlockPayment& payment) {
    // Must be set before the base call, which reaches LookAtLevel through OnSetPayment.
    requiredLevel = newRequiredLevel;
    UnlockBeaconBase::SetTarget(target, payment);
}

void UnlockLevelBeacon::OnSetPayment() {
    if (IsPaid()) ForgetProgress();
    isConditionMet = hasBubble = false;
    LookAtLevel();
}

void UnlockLevelBeacon::LookAtLevel() {
    const bool isReached = Service<UserCacheService>().GetLevel() >= requiredLevel;
    // Draws anew only when the answer changes, such as from level 4 to 5 with 5 required.
    if (std::exchange(isConditionMet, isReached) != isReached) ShowPayment(true);
}

void UnlockLevelBeacon::ShowPayment(bool instantly) {
    if (!label) return;
    label->SetConditionState(isConditionMet);
    if (isConditionMet) return UnlockBeaconBase::ShowPayment(instantly);
    label->SetRemainTextKey("UI_TEXT_REQUIRE_LEVEL"_text1, {requiredLevel});
    label->SetProgress(0, true);
}

void UnlockLevelBeacon::OnBeginTrade(IBeaconInteractor& player) {
    // Filling goes on after he leaves; without this, his return would start it from zero.
    if (isFilling) return;
    LookAtLevel();
    ShowBubble(player, !isConditionMet);
    if (isConditionMet) {
        UnlockBeaconBase::OnBeginTrade(player);
    } else {
        tradingPlayer = player;  // he may reach it while he stands here
    }
}

void UnlockLevelBeacon::OnBeaconUpdate(float seconds) {
    LookAtLevel();
    const bool takesOre = Payment().GetOreType() != OreType::None;
    ShowCoinStream(isConditionMet && (takesOre || Wallet() > 0));
    if (!tradingPlayer || !isConditionMet || IsFree()) return;
    if (takesOre) {
        PayOre(seconds, tradeInterval);
    } else {
        PayMoney(seconds);
    }
}

void UnlockLevelBeacon::ShowBubble(IBeaconInteractor& player, bool show) {
    auto* actor = dynamic_cast<IPlayerActor*>(&player);
    // Called in every physics step, but the bubble is touched only when its state changes.
    if (std::exchange(hasBubble, show) == show || !actor) return;
    if (show) {
        actor->SetBlockBubble(true, "UI_TEXT_LEVEL_UNLOCK_CONDITION_DESC"_text1, {requiredLevel});
    } else {
        actor->SetBlockBubble(false);
    }
}
