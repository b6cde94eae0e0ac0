/*
 * Turns an amount of gold into a burst of coins that fly out and return to this object. Play works
 * out how many coins to show, Throw starts a task for each and waits out the shared duration, and
 * FlyCoin borrows a coin from ResourceService and gives it back. flyingCoins is shared by
 * overlapping bursts, so a new one gets only what the others leave of the limit.
 */
#include "player/PlayerGoldAbsorbEffect.h"

#include "engine/AtExit.h"
#include "engine/MathUtil.h"
#include "goods/CoinFlight.h"
#include "services/ResourceService.h"

static const Registered<PlayerGoldAbsorbEffect> registeredPlayerGoldAbsorbEffect;

void PlayerGoldAbsorbEffect::Authored(Fields& field) {
    field("goldPerVisual", goldPerVisual, From(1));
    field("representativeCoinLimit", representativeCoinLimit, From(1));
    field("scatterRadius", scatterRadius);
    field("scatterHeight", scatterHeight);
    field("totalDuration", totalDuration, AMoment);
    field("spinSpeed", spinSpeed);
    field("absorbTargetOffset", absorbTargetOffset);
    field("coinScale", coinScale, MoreThan(0));
}

void PlayerGoldAbsorbEffect::Play(int amount, std::function<void()> onComplete) {
    const int perCoin = std::max(goldPerVisual, 1);
    // Rounds up: at 5 gold a coin, 11 gold is 2 full coins and a rest, so 3 fly.
    const int wanted = amount / perCoin + (amount % perCoin > 0 ? 1 : 0);
    // Falls to zero or below when the air is full; then `onComplete` is called at once.
    const int count = std::min(wanted, representativeCoinLimit - flyingCoins);
    if (count > 0) {
        Run(Throw(count, std::move(onComplete)));
    } else if (onComplete) {
        onComplete();
    }
}

// All land together: who starts later flies faster.
Task<> PlayerGoldAbsorbEffect::Throw(int count, std::function<void()> onComplete) {
    const float spread = MathUtil::Calc_Percent_Between_A_and_B(10, 200, static_cast<float>(count));
    // Three coins get the shares 0, 0.5 and 1. A single coin gets 0, which avoids a division by
    // zero.
    for (int i = 0; i < count; ++i) Run(FlyCoin(count > 1 ? i / (count - 1.0f) : 0, spread));
    // Waits by the clock, not for the coins, so `onComplete` comes even if no coin could be had.
    co_await Seconds(totalDuration);
    if (onComplete) onComplete();
}

Task<> PlayerGoldAbsorbEffect::FlyCoin(float share, float spread) {
    auto& resources = Service<ResourceService>();
    const Ref<SceneObject> coin = resources.Get("Object/Gold.prefab", Object().WorldPosition());
    if (!coin) co_return;
    ++flyingCoins;
    // Stands after the null check, so only a coin that was counted is subtracted again.
    const AtExit giveBack([&] {
        --flyingCoins;
        if (coin) resources.Release(coin.Get());
    });

    coin->SetScale(Vector3{1, 1, 1} * coinScale);
    // With 0.9 s in all, the last coin waits 0.405 s and flies for the other 0.495 s.
    const float wait = totalDuration * 0.45f * share;
    co_await Seconds(wait);
    co_await ::FlyCoin(coin, {.target = Object(),
                              .targetOffset = absorbTargetOffset,
                              .duration = totalDuration - wait,
                              .scatterRadius = scatterRadius,
                              .scatterHeight = scatterHeight,
                              .crowd = spread,
                              .spinSpeed = spinSpeed});
}
