#include "player/PlayerGoldAbsorbEffect.h"

#include <algorithm>

#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Random.h"
#include "shell/ResourceService.h"

static const Registered<PlayerGoldAbsorbEffect> registered;

void PlayerGoldAbsorbEffect::Authored(Fields& field) {
    field("goldPerVisual", goldPerVisual);
    field("representativeCoinLimit", representativeCoinLimit);
    field("scatterRadius", scatterRadius);
    field("scatterHeight", scatterHeight);
    field("totalDuration", totalDuration);
    field("spinSpeed", spinSpeed);
    field("absorbTargetOffset", absorbTargetOffset);
    field("coinScale", coinScale);
}

void PlayerGoldAbsorbEffect::Play(int amount, std::function<void()> onComplete) {
    const int perCoin = std::max(goldPerVisual, 1);
    const int wanted = amount / perCoin + (amount % perCoin > 0 ? 1 : 0);
    const int count = std::min(wanted, representativeCoinLimit - flyingCoins);
    if (count > 0) {
        Run(Throw(count, std::move(onComplete)));
    } else if (onComplete) {
        onComplete();
    }
}

// All land together: who starts later flies faster.
Task<> PlayerGoldAbsorbEffect::Throw(int count, std::function<void()> onComplete) {
    const float spread = std::clamp((count - 10) / 190.0f, 0.0f, 1.0f);
    for (int i = 0; i < count; ++i) Run(FlyCoin(count > 1 ? i / (count - 1.0f) : 0, spread));
    co_await Seconds(totalDuration);
    if (onComplete) onComplete();
}

Task<> PlayerGoldAbsorbEffect::FlyCoin(float share, float spread) {
    auto& resources = Service<ResourceService>();
    const Vector3 start = Object().WorldPosition();
    const Ref<SceneObject> coin = resources.Get("Object/Gold.prefab", start);
    if (!coin) co_return;
    ++flyingCoins;
    const AtExit giveBack([&] {
        --flyingCoins;
        if (coin) resources.Release(coin.Get());
    });

    auto& random = Service<Random>();
    const float angle = random.Between(0, 2 * std::numbers::pi_v<float>);
    const float radius = scatterRadius * (1 + 0.4f * spread) * std::sqrt(random.Between(0, 1));
    const float height = scatterHeight * (1 + 0.45f * spread);
    const Vector3 burst =
        start + Vector3{std::cos(angle) * radius, height * random.Between(1, 1.35f), std::sin(angle) * radius};
    const float noise = 0.1f + 0.18f * spread;
    const Vector3 aim = absorbTargetOffset + Vector3{random.Between(-noise, noise), random.Between(0, 0.45f * noise),
                                                     random.Between(-noise, noise)};
    const Vector3 spin = Vector3{random.Between(-1, 1), random.Between(-1, 1), random.Between(-1, 1)} * spinSpeed;
    const auto show = [&](Vector3 place, float size) {
        coin->SetPosition(place);
        coin->SetRotation(coin->Rotation() + spin * Time().seconds);
        coin->SetScale(Vector3{1, 1, 1} * (size * coinScale));
    };

    show(start, 1);
    const float wait = totalDuration * 0.45f * share;
    const float flight = totalDuration - wait;
    co_await Seconds(wait);
    co_await Animate(0.32f * flight, OutQuad, Clock::Game,
                     [&](float way) { show(start + (burst - start) * way, 1 + 0.2f * way); });
    co_await Animate(0.68f * flight, InQuint, Clock::Game, [&](float way) {
        const Vector3 target = Object().WorldPosition() + aim;
        show(burst + (target - burst) * way, 1.2f + (0.28f - 1.2f) * way);
    });
}
