/*
 * Throws a fixed set of visuals in turn from the payer to the target. Play only sets the two ends;
 * OnFrame first moves the coins in the air, then launches new ones while `from` is set. A visual
 * that is switched on marks its coin as flying, and landing switches it off.
 */
#include "beacons/UnlockBeaconTradeVisualController.h"

#include <algorithm>

#include "engine/Random.h"

static const Registered<UnlockBeaconTradeVisualController> registeredUnlockBeaconTradeVisualController;

void UnlockBeaconTradeVisualController::Authored(Fields& field) {
    field("visuals", visuals, Required);
    field("interval", interval, ARound);
    field("duration", duration, AMoment);
    field("arcHeight", arcHeight);
    field("arcMin", arcMin);
    field("arcMax", arcMax);
    field("rotationSpeed", rotationSpeed);
    coins.resize(visuals.size());
}

void UnlockBeaconTradeVisualController::OnDisable() {
    Stop();
    // Stop lets coins land, but a disabled component no longer moves them, so they are taken away
    // here.
    for (const auto& visual : visuals) visual->SetActive(false);
}

void UnlockBeaconTradeVisualController::Stop() {
    from = {};
    spawnTimer = 0;
}

bool UnlockBeaconTradeVisualController::IsFlowing() const {
    return from || std::ranges::any_of(visuals, [](const auto& visual) { return visual->IsActiveSelf(); });
}

void UnlockBeaconTradeVisualController::OnFrame(float seconds) {
    for (std::size_t i = 0; i < coins.size(); ++i)
        if (visuals[i]->IsActiveSelf()) Fly(*visuals[i], coins[i], seconds);
    if (!from) return;
    for (spawnTimer += seconds; spawnTimer >= interval; spawnTimer -= interval) {
        // At 0.4 s of flight and 0.11 s between launches up to four are in the air; with fewer
        // visuals, one is thrown again before it lands.
        coins[index] = Launch(*visuals[index]);
        index = (index + 1) % coins.size();
    }
}

void UnlockBeaconTradeVisualController::Fly(SceneObject& visual, Coin& coin, float seconds) const {
    coin.timer += seconds;
    const float share = std::fmin(coin.timer / duration, 1.0f);
    // A parabola that is zero at both ends and reaches the full height halfway: with a height of
    // 8, a quarter of the way gives 6.
    const Vector3 rise{0, coin.height * 4 * share * (1 - share), 0};
    visual.SetWorldPosition(coin.start + (coin.end - coin.start) * share + rise);
    visual.SetRotation(visual.Rotation() + Vector3{rotationSpeed * seconds, 0, 0});
    if (share == 1) visual.SetActive(false);
}

UnlockBeaconTradeVisualController::Coin UnlockBeaconTradeVisualController::Launch(SceneObject& visual) const {
    auto& random = Service<Random>();
    const Vector3 start = from->WorldPosition();
    visual.SetWorldPosition(start);
    visual.SetRotation(random.Rotation());
    visual.SetActive(true);
    return {.start = start, .end = to->WorldPosition(), .height = arcHeight * random.Between(arcMin, arcMax)};
}
