/*
 * A barrel that counts blows, burns once they are used up, and then blasts what is around it.
 * Initialize has to come before any damage, since it sets the count and the order that Explode
 * uses. TakeDamage plays either a hit or Burn, and Burn ends in Explode, which raises OnDead. The
 * one motion field holds whichever of the two runs, so a new blow or CleanUp can stop it.
 */
#include "mine/BombBarrel.h"

#include "contract/InGameOrder.h"
#include "data/names/MineToolType.h"
#include "data/names/RockDestructionCause.h"
#include "engine/Animate.h"
#include "engine/AtExit.h"
#include "engine/graphics/ColourField.h"
#include "engine/graphics/Visual.h"
#include "goods/Blast.h"
#include "kit/MaterialEmissionHandler.h"
#include "services/SoundService.h"

static const Registered<BombBarrel> registeredBombBarrel;

void BombBarrel::Authored(Fields& field) {
    field("body", body, Required);
    field("explodePower", explodePower, Required);
    field("explodeRange", explodeRange, Required);
    field("explodeLayerKeys", explodeLayerKeys, ALayer);
    field("cameraShakeDuration", cameraShakeDuration, AMoment);
    field("cameraShakeStrength", cameraShakeStrength);
    field("explodeSound", explodeSound);
    field("heatSound", heatSound);
    field("hitSound", hitSound);
    field("explodeEffect", explodeEffect);
    hit.Authored(field);
    field("heatDuration", heatDuration, AMoment);
    field("heatSwellScale", heatSwellScale);
    ReadColour(field, "emissionColor", emissionColor);
    field("wobbleAngle", wobbleAngle);
    field("wobbleDuration", wobbleDuration, AMoment);
    field("wobbleEase", wobbleEase);
}

void BombBarrel::Initialize(InGameOrder& inGameOrder, int hitCount) {
    order = &inGameOrder;
    currentHitCount = hitCount;
}

void BombBarrel::CleanUp() {
    // Stopped first: a Burn that went on would reach Explode, which uses order without a test.
    motion.Stop();
    order = nullptr;
    currentHitCount = 0;
}

// How hard the blow is does not matter.
void BombBarrel::TakeDamage(int, const MineAttacker& attacker) {
    if (!CanBeMined()) return;
    // With a count of 3, the third blow lights the barrel. An explosion lights it at once, yet it
    // still burns for heatDuration, so barrels in a row go off one after another.
    currentHitCount = attacker.type == MineAttackerType::Explosion ? 0 : currentHitCount - 1;
    motion.Stop();
    if (currentHitCount > 0) {
        // The direction points from the attacker to the barrel, and its length is the distance
        // between them.
        motion = Run(hit.Play(body, Object().WorldPosition() - attacker.transform.WorldPosition()));
        Service<SoundService>().PlaySoundEffect(hitSound.ToParam(&Object()));
    } else {
        motion = Run(Burn());
        Service<SoundService>().PlaySoundEffect(heatSound.ToParam(&Object()));
    }
}

Task<> BombBarrel::Burn() {
    SceneObject& shown = body->Object();
    {
        const MaterialEmissionHandler emission(*body);
        Running wobble = Run(Wobble());
        // Wobble never ends by itself. It is stopped before the pose is reset, or its next turn
        // would tilt the body again.
        const AtExit standStill([&] {
            wobble.Stop();
            shown.SetRotation({});
            shown.SetScale({1, 1, 1});
        });
        const Vector3 one = {1, 1, 1};
        co_await Animate(heatDuration, Linear, Clock::Game, [&](float share) {
            // OutQuad swells fast at first: for a scale of 1.2, half of the time already gives 1 +
            // 0.2 * 0.75 = 1.15. The glow grows evenly.
            shown.SetScale(one + (heatSwellScale - one) * OutQuad(share));
            emission.SetColor(emissionColor, share);
        });
    }
    Service<EffectService>().PlayEffect(explodeEffect.ToParam(Object().WorldPosition()));
    Explode();
}

Task<> BombBarrel::Wobble() {
    SceneObject& shown = body->Object();
    // Swings from one side to the other without end; from upright, the first turn covers half the
    // angle of the later ones.
    for (float side = wobbleAngle;; side = -side) co_await TurnTo(shown, {0, 0, side}, wobbleDuration, wobbleEase);
}

void BombBarrel::Explode() {
    const MineAttacker blast(MineAttackerType::Explosion, Object(), MineToolType::None,
                             RockDestructionCause::BombBarrel);
    // Each target is tested at its own turn, so one that has become empty by then is passed over.
    for (const auto& target : FindMineTargets(Object(), explodeRange, explodeLayerKeys))
        if (target) target->TakeDamage(explodePower, blast);
    Service<SoundService>().PlaySoundEffect(explodeSound.ToParam(&Object()));
    order->PlayCameraShake(cameraShakeDuration, cameraShakeStrength);
    // Raised last, because a listener may call CleanUp, which clears the order that the camera
    // shake still needs.
    OnDead.Raise(*this);
}
