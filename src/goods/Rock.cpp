/*
 * Turns blows on a pooled rock into damage, looks, sounds and events. TakeDamage changes the
 * status first; the phases that this crosses then decide what drops and what the visual shows.
 * OnDamaged tells listeners of the blow, OnDead that the breaking is over. A rock starts with a
 * simple visual where there is one and swaps it for the detailed one when it leaves Intact.
 */
#include "goods/Rock.h"

#include "contract/InGameOrder.h"
#include "contract/MineEvents.h"
#include "contract/TradeEvents.h"
#include "data/tables/RockData.h"
#include "data/tables/StatusData.h"
#include "engine/AnyOf.h"
#include "engine/Scene.h"
#include "engine/physics/Collider.h"
#include "goods/RockBreakEffect.h"
#include "goods/RockConfig.h"
#include "services/EffectService.h"
#include "services/Instantiate.h"
#include "services/SoundService.h"

static const Registered<Rock> registeredRock;

void Rock::Authored(Fields& field) {
    field("hitSoundEffect", hitSoundEffect);
    field("breakSoundEffect", breakSoundEffect);
    field("hitSpecialSoundEffect", hitSpecialSoundEffect);
    field("hammerHitSoundEffects", hammerHitSoundEffects);
    field("drillHitSoundEffects", drillHitSoundEffects);
    field("ignitePosition", ignitePosition, Required);
}

void Rock::OnCreate() {
    collider = &Object().Need<Collider>();
    config = &GetRockConfig(Service<ResourceService>());
}

void Rock::Initialize(InGameOrder& inGameOrder, int id) {
    const auto& design = Service<ResourceService>();
    order = &inGameOrder;
    life.id = id;
    const RockData& data = *design.GetRockData(id);
    const StatusData& statusData = *design.GetStatusData(data.StatusID);
    life.isSpecial = data.RockType == RockType::Special;
    status.Initialize(statusData.MaxHp, statusData.Defense);

    life.detailVisualKey = GetDetailRockKey(data.Visual);
    // Without a simple visual the detailed one serves from the start, and PromoteToDetail then has
    // nothing to do.
    if (!TryActivateVisual(GetSimpleRockKey(data.Visual), false)) TryActivateVisual(life.detailVisualKey, true);
    life.drops.Fill(design.GetRockDropData(data.DropID), Service<Random>());
}

void Rock::ApplyState(int hp, std::span<const UserPersistedRockDropEntry> savedDrops) {
    // Must come first: the phase used by the lines below follows from the hit points.
    status.SetHp(hp);
    life.drops.Restore(savedDrops, status.GetPhase());
    if (status.GetPhase() != RockPhase::Intact) PromoteToDetail();
    // A visual that was just swapped in shows an intact rock with full health, so the saved state
    // is laid over it.
    if (visual) visual->ApplyState(status.GetPhase(), status.HpRatio());
}

void Rock::Tick(float deltaTime) {
    if (visual) visual->Tick(deltaTime);
}

void Rock::CleanUp() {
    ReleaseVisual();
    // Death or distance may have switched it off, and the next rock from the pool must be
    // touchable.
    collider->SetEnabled(true);
    order = nullptr;
    life = {};
}

void Rock::SetMineInteractionEnabled(bool enable) {
    // A dead rock stays untouchable while it breaks, even if the miner comes near.
    if (!status.IsDead() && collider->IsEnabled() != enable) collider->SetEnabled(enable);
}

// ---- looks

bool Rock::TryActivateVisual(const std::string& key, bool isDetail) {
    auto* found = Instantiate<RockVisual>(Service<ResourceService>(), key, Object());
    // Checked before the old visual is given up, so a key that yields nothing leaves the rock
    // looking as it did.
    if (!found) return false;
    ReleaseVisual();
    visual = found;
    isDetailVisual = isDetail;
    visual->ApplyState(RockPhase::Intact, 1);
    ignitePosition->SetWorldPosition(visual->IgnitePosition());
    // Must follow ReleaseVisual, which ends this subscription. The rock counts as gone when its
    // visual has finished breaking, not when its hit points run out.
    breaking = visual->OnBreakComplete.Subscribe([this] { OnDead.Raise(*this); });
    return true;
}

void Rock::ReleaseVisual() {
    // Ended before the visual goes back to its pool; otherwise, once another rock uses it, its
    // breaking would be reported as the death of this one.
    breaking.End();
    RockVisual* released = std::exchange(visual, nullptr);
    if (!released) return;
    released->CleanUp();
    Service<ResourceService>().Release(released);
}

void Rock::PromoteToDetail() {
    if (!isDetailVisual) TryActivateVisual(life.detailVisualKey, true);
}

// An explosion or the cart leaves nothing to look at.
static bool IsGoneAtOnce(const RockDamageResult& result, const MineAttacker& attacker) {
    return result.Destroyed() && !attacker.IsPlayer();
}

void Rock::ShowPhases(const RockDamageResult& result, const MineAttacker& attacker) {
    if (IsGoneAtOnce(result, attacker)) return visual->OnDestroyedImmediately();
    // One blow can cross several phases, and each is shown in turn: from 1 to 3 it shows 2 and 3.
    // If the phase did not change, nothing runs.
    for (int phase = static_cast<int>(result.from) + 1; phase <= static_cast<int>(result.to); ++phase) {
        if (RockPhase(phase) == RockPhase::Destroy) {
            visual->OnDestroyed(attacker.transform);
        } else {
            visual->OnDamageStage(RockPhase(phase));
        }
    }
}

// ---- blows

void Rock::TakeDamage(int damage, const MineAttacker& attacker) {
    // A blow without damage, or on a rock that is dead or inactive, leaves no trace, not even a
    // sound.
    if (damage <= 0 || !CanBeMined()) return;
    const RockDamageResult result = status.ApplyDamage(damage);
    // Swapped before the hit is shown, so that the hit and the stages play on the detailed visual.
    // A rock that vanishes at once does not need it.
    if (result.from == RockPhase::Intact && result.PhaseChanged() && !IsGoneAtOnce(result, attacker)) PromoteToDetail();
    if (visual) {
        visual->OnHpChanged(status.HpRatio());
        visual->OnHit(attacker.transform);
    }
    PlayHitSound(attacker.toolType);

    // Stays empty while the phase is the same; OnDamaged is raised all the same.
    std::vector<RockDrop> picked;
    if (result.PhaseChanged()) {
        if (visual) ShowPhases(result, attacker);
        picked = life.drops.Collect(result, Service<Random>());
        if (life.isSpecial) Service<SoundService>().PlaySoundEffect(breakSoundEffect.ToParam());
    }

    const RockHitSetting& setting = config->GetHitSetting(attacker.toolType);
    const PlayingEffect hit = Service<EffectService>().PlayEffect(setting.hitEffect.ToParam(Object().WorldPosition()));
    // The sets of pieces count from 0, so a blow that leads to phase 2 plays set 1. If it crosses
    // several phases, only the set of the last one flies.
    if (auto* pieces = hit ? hit->Object().Find<RockBreakEffect>() : nullptr; pieces && result.PhaseChanged())
        pieces->Play(static_cast<int>(result.to) - 1);
    order->PlayCameraShake(setting.cameraShakeDuration, setting.cameraShakeStrength);

    OnDamaged.Raise(*this, status.CurrentHp(), picked, Object().World().Point(collider->Settings().centre),
                    attacker.cause);
    // Comes after OnDamaged, so listeners know of the last drops before the event for the broken
    // rock goes out.
    if (status.IsDead()) TellDeath(attacker);
}

void Rock::PlayHitSound(MineToolType tool) {
    const SoundEffectData* sound = &hitSoundEffect;
    const auto pick = [&](const std::vector<SoundEffectData>& sounds) {
        // An empty list leaves the general hit sound chosen.
        if (!sounds.empty()) sound = &AnyOf(sounds, Service<Random>());
    };
    // Being special outweighs the tool: a drill on a special rock still makes the special sound.
    if (life.isSpecial) {
        sound = &hitSpecialSoundEffect;
    } else if (tool == MineToolType::Drill) {
        pick(drillHitSoundEffects);
    } else if (tool == MineToolType::Hammer) {
        pick(hammerHitSoundEffects);
    }
    Service<SoundService>().PlaySoundEffect(sound->ToParam());
}

void Rock::TellDeath(const MineAttacker& attacker) {
    // Switched off at once, since the visual may go on breaking for a while and must not be in the
    // way.
    collider->SetEnabled(false);
    order->SendInGameEvent(MineEvent(MineEventType::BreakRock, 1));
    // Every broken rock counts for the event above, but only the player's own blow brings a reward
    // offer.
    if (!attacker.IsPlayer()) return;
    // A special rock has already played its break sound in TakeDamage, with the change of phase.
    if (!life.isSpecial) Service<SoundService>().PlaySoundEffect({.Key = "Rock_Break", .Volume = 1});
    order->SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::RockBreak, 1));
}
