/*
 * Keeps the gold of one pad, lets it grow by itself and hands it to whoever may collect it. The
 * number in storedGold always changes first; then the order is told, and the visual, if there is
 * one, shows it. Taking works the same way: the gold is credited at once, while text, sound and
 * effect wait for the coins to arrive.
 */
#include "beacons/GoldBeacon.h"

#include <algorithm>

#include "beacons/GoldBeaconVisualController.h"
#include "contract/FloatingTextItemParams.h"
#include "contract/IBeaconInteractor.h"
#include "contract/InGameOrder.h"
#include "contract/TradeEvents.h"
#include "engine/Saturate.h"
#include "engine/physics/Collider.h"
#include "kit/FieldLimits.h"
#include "save/UserCacheService.h"
#include "services/EffectService.h"
#include "services/SoundService.h"

static const Registered<GoldBeacon> registeredGoldBeacon;

void GoldBeacon::Authored(Fields& field) {
    field("visual", visual, Expected);
    AtLeast(field, "startGold", storedGold, 0);
    field("autoFillEnabled", autoFillEnabled);
    AtLeast(field, "autoFillAmount", autoFillAmount, 1);
    AtLeast(field, "autoFillInterval", autoFillInterval, 0.05f);
    field("giveSoundEffect", giveSoundEffect);
}

void GoldBeacon::OnCreate() {
    // Works in whichever order the two are created: before its own OnCreate the visual just
    // remembers the number.
    if (visual) visual->Refresh(storedGold);
}

void GoldBeacon::Tick(float deltaTime) {
    if (!autoFillEnabled) return;
    autoFillTimer += deltaTime;
    // Needs an interval above zero to end, hence the lower limit in Authored. What is left over
    // counts for the next fill: with an interval of 1, a timer at 0.9 and a frame of 0.3 s, one
    // fill happens and 0.2 s remain.
    for (; autoFillTimer >= autoFillInterval; autoFillTimer -= autoFillInterval) AddGold(autoFillAmount);
}

void GoldBeacon::AddGold(int amount, bool animated) {
    if (amount <= 0) return;
    storedGold = AddSaturated(storedGold, amount);
    if (order) order->NotifyWorldStateChanged();
    if (visual) animated ? visual->PlayAdd(storedGold) : visual->Refresh(storedGold);
}

// For a loaded state: no animation, no word to the order, and a negative number counts as nothing.
void GoldBeacon::RestoreGoldSnapshot(int gold) {
    storedGold = std::max(gold, 0);
    if (visual) visual->Refresh(storedGold);
}

// The collider may sit on any part of the player, so its parents are searched too. Whatever has no
// interactor above it is ignored.
void GoldBeacon::OnTouchEnter(Collider& other) {
    if (auto* player = other.Object().FindInParents<IBeaconInteractor>()) player->Interaction(*this);
}

void GoldBeacon::GiveGold(IBeaconInteractor& player) {
    if (storedGold <= 0 || !order) return;
    Service<SoundService>().PlaySoundEffect({.Key = "Collect_Money02", .Volume = 1});
    // Emptied before anybody is told, so a second call from within finds nothing and the gold
    // can't be paid twice.
    const int given = std::exchange(storedGold, 0);
    order->NotifyWorldStateChanged();
    Service<UserCacheService>().AddGold(given);
    // May run long after this call, when the order has been cleaned up or the miner is gone; hence
    // the checks. The amount is copied because storedGold is already 0.
    const auto tell = [this, given, miner = Ref(player.Transform())] {
        if (!order || !miner) return;
        order->ShowDamageText(miner->WorldPosition(),
                              {.message = "+<sprite=\"coin\" index=0>" + std::to_string(given), .duration = 0.8f});
        Service<SoundService>().PlaySoundEffect(giveSoundEffect.ToParam());
        Service<EffectService>().PlayEffect({.Key = "Purse",
                                             .Offset = {0, 0.9f, 0},
                                             .FollowTarget = miner,
                                             .Duration = 0.6f,
                                             .IsFollowPosition = true});
    };
    if (visual) visual->PlayGive(player.Transform(), tell);
    // Sent at once, with or without a visual, and doesn't wait for the coins.
    order->SendInGameEvent(GlobalEvent(GlobalEventType::TakeCoin, given));
}
