/*
 * Moves a coin in two stretches, out to a random burst point and then to the target, while it
 * spins and changes size. The random values are drawn once before the first stretch, so the path
 * doesn't jitter from frame to frame.
 */
#include "goods/CoinFlight.h"

#include "engine/Animate.h"
#include "engine/Random.h"
#include "engine/Scene.h"

Task<> FlyCoin(Ref<SceneObject> coin, CoinFlight flight) {
    auto& random = coin->scene.services.Get<Random>();
    const Vector3 start = coin->WorldPosition();
    const Vector2 aside = random.InDisc() * (flight.scatterRadius * (1 + 0.4f * flight.crowd));
    const float height = flight.scatterHeight * (1 + 0.45f * flight.crowd);
    const Vector3 burst = start + Vector3{aside.x, height * random.Between(1, 1.35f), aside.y};
    const float noise = 0.1f + 0.18f * flight.crowd;
    const Vector3 aim = flight.targetOffset + Vector3{random.Between(-noise, noise), random.Between(0, 0.45f * noise),
                                                      random.Between(-noise, noise)};
    const Vector3 spin = random.Direction() * (flight.spinSpeed * random.Between(0.65f, 1.35f));
    const Vector3 size = coin->Scale();
    const auto show = [&](Vector3 place, float factor) {
        // The coin may disappear during the flight, so this is asked again in every step.
        if (!coin) return;
        coin->SetWorldPosition(place);
        coin->SetRotation(coin->Rotation() + spin * coin->scene.Time().seconds);
        coin->SetScale(size * factor);
    };

    constexpr float burstShare = 0.32f;
    co_await Animate(burstShare * flight.duration, OutQuad, Clock::Game,
                     [&](float way) { show(start + (burst - start) * way, 1 + 0.2f * way); });
    Vector3 end = burst;
    co_await Animate((1 - burstShare) * flight.duration, InQuint, Clock::Game, [&](float way) {
        // The target is followed while it exists. Once it is gone, the last end stays; without one
        // from the beginning, the coin shrinks at its burst point.
        if (flight.target) end = flight.target->WorldPosition() + aim;
        // Begins at 1.2, the size with which the first stretch ended, so there is no jump.
        show(burst + (end - burst) * way, 1.2f + (0.28f - 1.2f) * way);
    });
}
