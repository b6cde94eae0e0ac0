/*
 * Takes a stick of dynamite from the floor to its explosion. Initialize must come first, as it
 * sets the order that Burn and Explode use. Ignite starts Burn, which runs Beat beside the fuse,
 * clears both away and then awaits Explode, which deals the damage and releases the object. The
 * three Running members hold what is under way: burning also decides whether it can be picked up,
 * while scaling and flashing let a new animation replace the one before.
 */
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
#include "engine/graphics/ColourField.h"
#include "engine/graphics/Visual.h"
#include "goods/Blast.h"
#include "kit/MaterialEmissionHandler.h"
#include "save/UserCacheService.h"
#include "services/SoundService.h"

static const Registered<Dynamite> registeredDynamite;

static constexpr Vector3 one{1, 1, 1};

void Dynamite::Authored(Fields& field) {
    field("model", model, Required);
    field("explodeRangeSprite", explodeRangeSprite, Required);
    field("fuseTime", fuseTime, AMoment);
    field("explodeSpreadDuration", explodeSpreadDuration, AMoment);
    field("explodeLayerKeys", explodeLayerKeys, ALayer);
    field("cameraShakeDuration", cameraShakeDuration, AMoment);
    field("cameraShakeStrength", cameraShakeStrength);
    field("igniteSound", igniteSound);
    field("explodeSound", explodeSound);
    field("igniteEffect", igniteEffect);
    field("explodeEffect", explodeEffect);
    field("spawnModelStartScale", spawnModelStartScale);
    field("spawnModelScaleDuration", spawnModelScaleDuration, AMoment);
    field("spawnModelScaleEase", spawnModelScaleEase);
    field("idleModelScale", idleModelScale);
    field("heldModelScale", heldModelScale);
    field("modelScaleDuration", modelScaleDuration, AMoment);
    field("modelScaleEase", modelScaleEase);
    field("installTiltAngleMin", installTiltAngleMin);
    field("installTiltAngleMax", installTiltAngleMax);
    field("heartbeatScaleCurve", heartbeatScaleCurve);
    field("heartbeatPunchDurationCurve", heartbeatPunchDurationCurve);
    field("heartbeatGapCurve", heartbeatGapCurve);
    field("heartbeatIntervalCurve", heartbeatIntervalCurve);
    ReadColour(field, "heartbeatEmissionColor", heartbeatEmissionColor);
    field("heartbeatEmissionIntensity", heartbeatEmissionIntensity);
    field("heartbeatEmissionPulseDuration", heartbeatEmissionPulseDuration, AMoment);
}

void Dynamite::Initialize(InGameOrder& inGameOrder) {
    order = &inGameOrder;
    // The object is used again, so the tilt and size from its last use have to be undone before it
    // grows from the starting scale.
    model->Object().SetRotation({});
    model->Object().SetScale(one * spawnModelStartScale);
    model->Object().Need<Animator>().Play("Idle");
    explodeRangeSprite->SetActive(false);
    ScaleModel(idleModelScale, spawnModelScaleDuration, spawnModelScaleEase);
}

void Dynamite::Pickup() {
    if (!CanPickUp()) return;
    ScaleModel(heldModelScale, modelScaleDuration, modelScaleEase);
    OnPickedUp.Raise(*this);
}

void Dynamite::ScaleModel(float scale, float seconds, Ease ease) {
    // Growing on the floor may still be under way when it is picked up, and two animations would
    // then both write the scale.
    scaling.Stop();
    scaling = Run(ScaleTo(model->Object(), one * scale, seconds, ease));
}

void Dynamite::ApplyRandomInstallTilt() {
    auto& random = Service<Random>();
    const float yaw = random.Between(0, 360);
    model->Object().SetRotation({random.Between(installTiltAngleMin, installTiltAngleMax), yaw, 0});
}

void Dynamite::Ignite() { burning = Run(Burn()); }

Task<> Dynamite::Burn() {
    auto& effects = Service<EffectService>();
    const auto& user = Service<UserCacheService>();
    Service<SoundService>().PlaySoundEffect(igniteSound.ToParam(&Object()));
    // The ring reaches 1 m to each side, so the range in metres serves directly as its scale.
    // Explode reads the same upgrade value.
    explodeRangeSprite->SetScale(Vector3{1, 1, 1} * user.GetDynamiteUpgradeValue(DynamiteUpgradeType::ExplodeRange));
    {
        // The fuse has a block of its own, so that putOut has run before Explode begins.
        const PlayingEffect fuse =
            effects.PlayEffect(igniteEffect.ToParam(Object().WorldPosition(), Object().World().Rotation(), &Object()));
        Running beat = Run(Beat());
        model->Object().Need<Animator>().Play("Dynamite");
        explodeRangeSprite->SetActive(true);
        // Also runs if Burn is ended early. It is declared after beat and so destroyed before it,
        // which means beat still exists when it is stopped here.
        const AtExit putOut([&] {
            beat.Stop();
            // Beat starts the flash without awaiting it, so stopping the beat doesn't end the
            // flash.
            flashing.Stop();
            effects.ReleaseBehaviour(fuse);
            // The effect is released in any case; what touches the model and the ring needs the
            // model to be there still.
            if (!model) return;
            model->Object().SetScale(one * heldModelScale);
            explodeRangeSprite->SetActive(false);
        });
        // Where the miner is not, there are no rocks either, so it waits for him.
        const PlaygroundType mine = order->CurrentPlaygroundType();
        // Counts the time spent in this playground alone: of a fuse of 3 s, 2 s here and 10 s
        // elsewhere leave 1 s to burn.
        for (float burnt = 0; burnt < fuseTime;) {
            const float seconds = (co_await NextFrame()).seconds;
            if (order->CurrentPlaygroundType() == mine) burnt += seconds;
        }
    }
    co_await Explode();
}

Task<> Dynamite::Beat() {
    const double start = Time().now;
    const Colour light = heartbeatEmissionColor * heartbeatEmissionIntensity;
    for (;;) {
        // Capped at 1, because the fuse can take longer than fuseTime while it waits, and the beat
        // then stays at its fastest.
        const float share = std::min(static_cast<float>(Time().now - start) / fuseTime, 1.0f);
        const float punch = heartbeatPunchDurationCurve.At(share);
        const float large = heldModelScale * heartbeatScaleCurve.At(share);
        // Each pass is one beat and the rest after it, first the short gap, then the long
        // interval. With the default curves the first pair takes 4 * 0.15 + 0.3 + 0.7 = 1.6 s, and
        // a pair at the end 0.44 s.
        for (const float rest : {heartbeatGapCurve.At(share), heartbeatIntervalCurve.At(share)}) {
            co_await ScaleTo(model->Object(), one * large, punch);
            flashing.Stop();
            // Runs beside the shrinking instead of being awaited, so the length of the flash
            // doesn't delay the beat.
            flashing = Run(FlashEmission(model, light, heartbeatEmissionPulseDuration));
            co_await ScaleTo(model->Object(), one * heldModelScale, punch);
            co_await Seconds(rest);
        }
    }
}

Task<> Dynamite::Explode() {
    Service<SoundService>().PlaySoundEffect(explodeSound.ToParam(&Object()));
    Service<EffectService>().PlayEffect(explodeEffect.ToParam(Object().WorldPosition()));
    order->PlayCameraShake(cameraShakeDuration, cameraShakeStrength);
    auto& user = Service<UserCacheService>();
    user.AddUserProgressRecord(UserProgressRecordType::DynamiteExplodedCount, 1);
    // Range and damage are read once, so the blast keeps them while it spreads.
    const float range = user.GetDynamiteUpgradeValue(DynamiteUpgradeType::ExplodeRange);
    const int power = RoundHalfEven(user.GetDynamiteUpgradeValue(DynamiteUpgradeType::ExplodeDamage));
    const MineAttacker blast(MineAttackerType::Explosion, Object(), MineToolType::None, RockDestructionCause::Dynamite);
    std::vector<Ref<IMineTarget>> hit;
    co_await Animate(explodeSpreadDuration, Linear, Clock::Game, [&](float share) {
        // Searches anew in each step with a larger ball: with a range of 4 m, a quarter of the way
        // reaches 1 m.
        for (const auto& target : FindMineTargets(Object(), range * share, explodeLayerKeys)) {
            // A blow may have removed a target that was found in the same search, so each is
            // checked just before its turn. The list of those hit keeps later, larger balls from
            // hurting them again.
            if (!target || std::ranges::find(hit, target) != hit.end()) continue;
            hit.push_back(target);
            target->TakeDamage(power, blast);
        }
    });
    // Emptied before the release, so that CanPickUp holds when the pool hands the object out
    // again. The release comes last, as the object belongs to the pool from then on.
    burning = {};
    Service<ResourceService>().Release(this);
}
