#include "beacons/GoldBeacon.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "ingame/contract/FloatingTextItemParams.h"
#include "ingame/contract/IBeaconInteractor.h"
#include "ingame/contract/InGameOrder.h"
#include "ingame/contract/TradeEvents.h"
#include "save/UserCacheService.h"
#include "shell/SceneUtilities.h"
#include "shell/SoundService.h"

static const Registered<GoldBeacon> registered;

void GoldBeacon::Authored(Fields& field) {
    field("stackRoot", stackRoot, Required);
    field("startGold", storedGold);
    field("autoFillEnabled", autoFillEnabled);
    field("autoFillAmount", autoFillAmount);
    field("autoFillInterval", autoFillInterval);
    field("giveSoundEffect", giveSoundEffect);
    storedGold = std::max(storedGold, 0);
    autoFillAmount = std::max(autoFillAmount, 1);
    autoFillInterval = std::max(autoFillInterval, 0.05f);
}

void GoldBeacon::CleanUp() {
    storedGold = 0;
    ShowPile();
    BeaconBase::CleanUp();
}

void GoldBeacon::Tick(float deltaTime) {
    if (!autoFillEnabled) return;
    autoFillTimer += deltaTime;
    for (; autoFillTimer >= autoFillInterval; autoFillTimer -= autoFillInterval) AddGold(autoFillAmount, true);
}

void GoldBeacon::AddGold(int amount, bool animated) {
    if (amount <= 0) return;
    storedGold = static_cast<int>(std::min<std::int64_t>(std::int64_t{storedGold} + amount, 2147483647));
    if (order) order->NotifyWorldStateChanged();
    const std::size_t before = coins.size();
    ShowPile();
    if (animated) ThrowCoins(before);
}

void GoldBeacon::RestoreGoldSnapshot(int gold) {
    storedGold = std::max(gold, 0);
    ShowPile();
}

// ---- the pile

Vector3 GoldBeacon::PlaceOfCoin(std::size_t index) const {
    constexpr float spacing = 0.46f, layerHeight = 0.095f;  // m, as large as a coin
    const std::size_t inLayer = index % 9;
    return {(static_cast<float>(inLayer % 3) - 1) * spacing, static_cast<float>(index / 9) * layerHeight,
            (static_cast<float>(inLayer / 3) - 1) * spacing};
}

// Coins that are still on their way are at their place at once.
void GoldBeacon::LandCoins() {
    for (std::size_t i = 0; i < coins.size(); ++i) {
        coins[i].landing.Stop();
        coins[i].object->SetPosition(PlaceOfCoin(i));
    }
}

void GoldBeacon::ShowPile() {
    LandCoins();
    constexpr int goldPerCoin = 2, mostCoins = 72;
    const auto wanted = static_cast<std::size_t>(std::min(mostCoins, (storedGold + goldPerCoin - 1) / goldPerCoin));
    auto& resources = Service<ResourceService>();
    for (; coins.size() > wanted; coins.pop_back()) resources.Release(coins.back().object);
    while (coins.size() < wanted) {
        SceneObject* coin = resources.Get("Object/Gold.prefab", *stackRoot, PlaceOfCoin(coins.size()));
        if (!coin) return;
        coin->SetRotation({});
        coins.push_back({coin, {}});
    }
}

// Out of the ground, one after another and ever faster.
void GoldBeacon::ThrowCoins(std::size_t first) {
    float delay = 0, interval = 0.08f;  // s
    for (std::size_t i = first; i < coins.size(); ++i) {
        const Vector2 aside = Service<Random>().InDisc() * 0.22f;
        coins[i].object->SetPosition({aside.x, -0.5f, aside.y});
        coins[i].landing = AttachTo(*coins[i].object, *stackRoot,
                                    {.offset = PlaceOfCoin(i), .duration = 0.28f, .jumpPower = 0.9f, .delay = delay});
        delay += interval;
        interval *= 0.95f;
    }
}

// ---- the miner

void GoldBeacon::OnTouchEnter(Collider& other) {
    if (auto* player = other.Object().FindInParents<IBeaconInteractor>()) player->Interaction(*this);
}

void GoldBeacon::GiveGold(IBeaconInteractor& player) {
    if (storedGold <= 0 || !order) return;
    Service<SoundService>().PlaySoundEffect({.Key = "Collect_Money02", .Volume = 1});
    const int given = std::exchange(storedGold, 0);
    order->NotifyWorldStateChanged();
    Service<UserCacheService>().AddGold(given);
    GiveCoins(player, given);
    order->SendInGameEvent(GlobalEvent(GlobalEventType::TakeCoin, given));
}

void GoldBeacon::GiveCoins(IBeaconInteractor& player, int given) {
    constexpr float duration = 0.45f, spread = 0.45f;  // s
    SceneObject& target = player.Transform();
    LandCoins();
    const auto flying = std::exchange(coins, {});
    for (std::size_t i = 0; i < flying.size(); ++i) {
        SceneObject* coin = flying[i].object;
        const bool isLast = i + 1 == flying.size();
        const auto arrive = [this, coin, isLast, given, &target] {
            Service<ResourceService>().Release(coin);
            if (!isLast || !order) return;
            order->ShowDamageText(target.WorldPosition(),
                                  {.message = "+<sprite=\"coin\" index=0>" + std::to_string(given), .duration = 0.8f});
            Service<SoundService>().PlaySoundEffect(giveSoundEffect.ToParam());
        };
        AttachTo(*coin, target,
                 {.offset = {0, 0.9f, 0},
                  .duration = duration,
                  .jumpPower = 1,
                  .delay = spread * static_cast<float>(i) / static_cast<float>(flying.size()),
                  .onArrived = arrive});
    }
}
