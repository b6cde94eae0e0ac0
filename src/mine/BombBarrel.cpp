#include "mine/BombBarrel.h"

#include "contract/InGameOrder.h"
#include "data/names/MineToolType.h"
#include "data/names/RockDestructionCause.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Loop.h"
#include "engine/graphics/Visual.h"
#include "goods/Blast.h"
#include "services/SoundService.h"

static const Registered<BombBarrel> registered;

static constexpr Colour ember{1, .2f, .01f};
static constexpr Colour chalk{1, .94f, .81f};

void BombBarrel::Authored(Fields& field) {
    field("body", body, Required);
    field("explodePower", explodePower, Required);
    field("explodeRange", explodeRange, Required);
    field("explodeLayerKeys", explodeLayerKeys);
    field("cameraShakeDuration", cameraShakeDuration);
    field("cameraShakeStrength", cameraShakeStrength);
    field("explodeSound", explodeSound);
    field("heatSound", heatSound);
    field("hitSound", hitSound);
    field("explodeEffect", explodeEffect);
    field("heatDuration", heatDuration);
}

void BombBarrel::Initialize(InGameOrder& inGameOrder, int hitCount) {
    order = &inGameOrder;
    currentHitCount = hitCount;
}

void BombBarrel::CleanUp() {
    motion.Stop();
    order = nullptr;
    currentHitCount = 0;
}

// How hard the blow is does not matter.
void BombBarrel::TakeDamage(int, const MineAttacker& attacker) {
    if (!CanBeMined()) return;
    currentHitCount = attacker.type == MineAttackerType::Explosion ? 0 : currentHitCount - 1;
    motion.Stop();
    if (currentHitCount > 0) {
        Vector3 away = Object().WorldPosition() - attacker.transform.WorldPosition();
        away.y = 0;
        away = Dot(away, away) > 1e-4f ? Normalized(away) : Vector3{0, 0, -1};
        motion = Run(Shake(Object().World().OwnDirection(away)));
        Service<SoundService>().PlaySoundEffect(hitSound.ToParam(&Object()));
    } else {
        motion = Run(Burn());
        Service<SoundService>().PlaySoundEffect(heatSound.ToParam(&Object()));
    }
}

void BombBarrel::StandStill() {
    body->SetPosition({});
    body->SetRotation({});
    body->SetScale({1, 1, 1});
    Glow({}, 0);
}

void BombBarrel::Glow(Colour colour, float share) { body->Need<Visual>().Current().glow = colour * share; }

Task<> BombBarrel::Shake(Vector3 push) {
    const AtExit standStill([this] { StandStill(); });
    co_await All(Lean(push), Squeeze(), Flash());
}

Task<> BombBarrel::Lean(Vector3 push) {
    co_await MoveTo(*body, push * 0.1f, 0.05f, OutQuad);
    co_await MoveTo(*body, {}, 0.1f, InQuad);
}

Task<> BombBarrel::Squeeze() {
    co_await ScaleTo(*body, {1.2f, 0.8f, 1.2f}, 0.05f, OutQuad);
    co_await ScaleTo(*body, {0.9f, 1.1f, 0.9f}, 0.08f, InQuad);
    co_await ScaleTo(*body, {1, 1, 1}, 0.08f, InQuad);
}

Task<> BombBarrel::Flash() {
    co_await Animate(0.2f, OutQuad, Clock::Game, [this](float share) { Glow(chalk, share); });
    co_await Animate(0.2f, InQuad, Clock::Game, [this](float share) { Glow(chalk, 1 - share); });
}

Task<> BombBarrel::Burn() {
    const AtExit standStill([this] { StandStill(); });
    constexpr float widest = 8;  // degrees to each side
    Running wobble =
        Run(Loop({.seconds = 0.24f, .ease = InOutQuad, .isYoyo = true, .begin = 0.06f}, [this](float share) {
            body->SetRotation({0, 0, widest * (2 * share - 1)});
        }));
    const AtExit stopWobble([&] { wobble.Stop(); });
    co_await Swell();
    Service<EffectService>().PlayEffect(explodeEffect.ToParam(Object().WorldPosition()));
    Explode();
}

Task<> BombBarrel::Swell() {
    co_await Animate(heatDuration, Linear, Clock::Game, [this](float share) {
        body->SetScale(Vector3{1, 1, 1} * (1 + 0.15f * OutQuad(share)));
        Glow(ember, share);
    });
}

void BombBarrel::Explode() {
    const MineAttacker blast(MineAttackerType::Explosion, Object(), MineToolType::None,
                             RockDestructionCause::BombBarrel);
    for (const auto& target : FindMineTargets(Object(), explodeRange, explodeLayerKeys))
        if (target) target->TakeDamage(explodePower, blast);
    Service<SoundService>().PlaySoundEffect(explodeSound.ToParam(&Object()));
    order->PlayCameraShake(cameraShakeDuration, cameraShakeStrength);
    OnDead.Raise(*this);
}
