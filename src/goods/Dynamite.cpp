#include "goods/Dynamite.h"

#include "contract/InGameOrder.h"
#include "data/names/DynamiteUpgradeType.h"
#include "data/names/MineToolType.h"
#include "data/names/PlaygroundType.h"
#include "data/names/RockDestructionCause.h"
#include "data/names/UserProgressRecordType.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Random.h"
#include "engine/Rounding.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Visual.h"
#include "goods/Blast.h"
#include "save/UserCacheService.h"
#include "services/SoundService.h"

static const Registered<Dynamite> registered;

void Dynamite::Authored(Fields& field) {
    field("model", model, Required);
    field("explodeRangeSprite", explodeRangeSprite, Required);
    field("fuseTime", fuseTime);
    field("explodeSpreadDuration", explodeSpreadDuration);
    field("explodeLayerKeys", explodeLayerKeys);
    field("cameraShakeDuration", cameraShakeDuration);
    field("cameraShakeStrength", cameraShakeStrength);
    field("igniteSound", igniteSound);
    field("explodeSound", explodeSound);
    field("igniteEffect", igniteEffect);
    field("explodeEffect", explodeEffect);
    field("idleModelScale", idleModelScale);
    field("heldModelScale", heldModelScale);
    field("installTiltAngleMax", installTiltAngleMax);
}

void Dynamite::Initialize(InGameOrder& inGameOrder) {
    order = &inGameOrder;
    model->SetRotation({});
    model->SetScale({});
    model->Need<Animator>().Play("Idle");
    explodeRangeSprite->SetActive(false);
    scaling.Stop();
    scaling = Run(ScaleTo(*model, Vector3{1, 1, 1} * idleModelScale, 0.25f, OutBack));
}

void Dynamite::Pickup() {
    if (!CanPickUp()) return;
    scaling.Stop();
    scaling = Run(ScaleTo(*model, Vector3{1, 1, 1} * heldModelScale, 0.15f, OutBack));
    OnPickedUp.Raise(*this);
}

void Dynamite::ApplyRandomInstallTilt() {
    auto& random = Service<Random>();
    const float yaw = random.Between(0, 360);
    model->SetRotation({random.Between(0, installTiltAngleMax), yaw, 0});
}

void Dynamite::PutAway() {
    OnLeftHand.Raise(false);
    Service<ResourceService>().Release(this);
}

void Dynamite::Ignite() {
    OnLeftHand.Raise(true);
    burning = Run(Burn());
}

Task<> Dynamite::Burn() {
    auto& effects = Service<EffectService>();
    const auto& user = Service<UserCacheService>();
    Service<SoundService>().PlaySoundEffect(igniteSound.ToParam(&Object()));
    explodeRangeSprite->SetScale(Vector3{1, 1, 1} * user.GetDynamiteUpgradeValue(DynamiteUpgradeType::ExplodeRange));
    {
        const PlayingEffect fuse =
            effects.PlayEffect(igniteEffect.ToParam(Object().WorldPosition(), Object().World().Rotation(), &Object()));
        Running beat = Run(Beat());
        model->Need<Animator>().Play("Dynamite");
        explodeRangeSprite->SetActive(true);
        const AtExit putOut([&] {
            beat.Stop();
            effects.ReleaseBehaviour(fuse);
            if (!model) return;
            Swell(0);
            explodeRangeSprite->SetActive(false);
        });
        // Where the miner is not, there are no rocks either, so it waits for him.
        const PlaygroundType mine = order->CurrentPlaygroundType();
        for (float burnt = 0; burnt < fuseTime;) {
            const float seconds = (co_await NextFrame()).seconds;
            if (order->CurrentPlaygroundType() == mine) burnt += seconds;
        }
    }
    co_await Explode();
}

// Its heart beats twice and rests, faster and faster.
Task<> Dynamite::Beat() {
    const double start = Time().now;
    for (;;) {
        const float share = std::min(static_cast<float>(Time().now - start) / fuseTime, 1.0f);
        const auto shorter = [&](float from, float to) { return from + (to - from) * SmoothStep(share); };
        const float half = shorter(0.15f, 0.06f);
        for (const float rest : {shorter(0.3f, 0.08f), shorter(0.7f, 0.12f)}) {
            co_await Animate(half, OutQuad, Clock::Game, [this](float up) { Swell(up); });
            co_await Animate(half, OutQuad, Clock::Game, [this](float down) { Swell(1 - down); });
            co_await Seconds(rest);
        }
    }
}

void Dynamite::Swell(float share) {
    model->SetScale(Vector3{1, 1, 1} * (heldModelScale * (1 + 0.15f * share)));
    model->Need<Visual>().Current().glow = Colour{1, 1, 1} * share;
}

Task<> Dynamite::Explode() {
    Service<SoundService>().PlaySoundEffect(explodeSound.ToParam(&Object()));
    Service<EffectService>().PlayEffect(explodeEffect.ToParam(Object().WorldPosition()));
    order->PlayCameraShake(cameraShakeDuration, cameraShakeStrength);
    auto& user = Service<UserCacheService>();
    user.AddUserProgressRecord(UserProgressRecordType::DynamiteExplodedCount, 1);
    const float range = user.GetDynamiteUpgradeValue(DynamiteUpgradeType::ExplodeRange);
    const int power = RoundHalfEven(user.GetDynamiteUpgradeValue(DynamiteUpgradeType::ExplodeDamage));
    const MineAttacker blast(MineAttackerType::Explosion, Object(), MineToolType::None, RockDestructionCause::Dynamite);
    std::vector<Ref<IMineTarget>> hit;
    co_await Animate(explodeSpreadDuration, Linear, Clock::Game, [&](float share) {
        for (const auto& target : FindMineTargets(Object(), range * share, explodeLayerKeys)) {
            if (!target || std::ranges::find(hit, target) != hit.end()) continue;
            hit.push_back(target);
            target->TakeDamage(power, blast);
        }
    });
    burning = {};
    OnExploded.Raise(*this);
    Service<ResourceService>().Release(this);
}
