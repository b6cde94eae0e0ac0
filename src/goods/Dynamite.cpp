#include "goods/Dynamite.h"

#include "data/DesignData.h"
#include "data/DynamiteUpgradeLevelData.h"
#include "data/DynamiteUpgradeType.h"
#include "data/MineToolType.h"
#include "data/RockDestructionCause.h"
#include "data/UserProgressRecordType.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/Random.h"
#include "engine/Rounding.h"
#include "engine/graphics/Animator.h"
#include "engine/physics/Physics.h"
#include "ingame/contract/InGameOrder.h"
#include "save/UserCacheService.h"
#include "shell/SoundService.h"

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

void Dynamite::Ignite() { burning = Run(Burn()); }

Task<> Dynamite::Burn() {
    auto& effects = Service<EffectService>();
    Service<SoundService>().PlaySoundEffect(igniteSound.ToParam(&Object()));
    explodeRangeSprite->SetScale(Vector3{1, 1, 1} * GetUpgradeValue(DynamiteUpgradeType::ExplodeRange));
    {
        const PlayingEffect fuse =
            effects.PlayEffect(igniteEffect.ToParam(Object().WorldPosition(), Object().World().Rotation(), &Object()));
        Running beat = Run(Beat());
        model->Find<Animator>()->Play("Dynamite");
        explodeRangeSprite->SetActive(true);
        const AtExit putOut([&] {
            beat.Stop();
            effects.ReleaseBehaviour(fuse);
            if (!model) return;
            model->SetScale(Vector3{1, 1, 1} * heldModelScale);
            explodeRangeSprite->SetActive(false);
        });
        co_await Seconds(fuseTime);
    }
    co_await Explode();
}

// Its heart beats twice and rests, faster and faster.
Task<> Dynamite::Beat() {
    const Vector3 size = Vector3{1, 1, 1} * heldModelScale;
    const double start = Time().now;
    for (;;) {
        const float share = std::min(static_cast<float>(Time().now - start) / fuseTime, 1.0f);
        const auto shorter = [&](float from, float to) { return from + (to - from) * SmoothStep(share); };
        const float half = shorter(0.15f, 0.06f);
        for (const float rest : {shorter(0.3f, 0.08f), shorter(0.7f, 0.12f)}) {
            co_await ScaleTo(*model, size * 1.15f, half);
            co_await ScaleTo(*model, size, half);
            co_await Seconds(rest);
        }
    }
}

Task<> Dynamite::Explode() {
    Service<SoundService>().PlaySoundEffect(explodeSound.ToParam(&Object()));
    Service<EffectService>().PlayEffect(explodeEffect.ToParam(Object().WorldPosition()));
    order->PlayCameraShake(cameraShakeDuration, cameraShakeStrength);
    Service<UserCacheService>().AddUserProgressRecord(UserProgressRecordType::DynamiteExplodedCount, 1);
    const float range = GetUpgradeValue(DynamiteUpgradeType::ExplodeRange);
    const int power = RoundHalfEven(GetUpgradeValue(DynamiteUpgradeType::ExplodeDamage));
    const MineAttacker blast(MineAttackerType::Explosion, Object(), MineToolType::None, RockDestructionCause::Dynamite);
    std::set<const IMineTarget*> hit;
    co_await Animate(explodeSpreadDuration, Linear, Clock::Game,
                     [&](float share) { Hit(range * share, power, blast, hit); });
    burning = {};
    OnExploded.Raise(*this);
    Service<ResourceService>().Release(this);
}

void Dynamite::Hit(float range, int power, const MineAttacker& blast, std::set<const IMineTarget*>& hit) const {
    auto& physics = Service<Physics>();
    std::vector<Collider*> found(64);
    std::size_t count;
    const LayerMask layers = physics.layers.Mask(explodeLayerKeys);
    while ((count = physics.Find(Shape::Ball(Object().WorldPosition(), range), layers, found)) == found.size())
        found.resize(2 * found.size());
    std::vector<Ref<SceneObject>> near;  // what it hits may take others with it
    for (std::size_t i = 0; i < count; ++i) near.push_back(found[i]->Object());
    for (const auto& object : near)
        if (auto* target = object ? object->Find<IMineTarget>() : nullptr)
            if (hit.insert(target).second) target->TakeDamage(power, blast);
}

float Dynamite::GetUpgradeValue(DynamiteUpgradeType type) const {
    const int level = Service<UserCacheService>().GetDynamiteUpgradeLevel(type);
    const auto* row = Service<DesignData>().TryGetDynamiteUpgradeLevelData(type, level);
    return row ? row->Value : 0;
}
