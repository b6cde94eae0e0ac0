#pragma once
#include "contract/IMineTarget.h"
#include "data/names/MineToolType.h"
#include "data/names/RockDestructionCause.h"
#include "engine/Event.h"
#include "goods/RockDrops.h"
#include "goods/RockVisual.h"
#include "services/SoundParam.h"

class Collider;
class InGameOrder;
struct RockConfig;

// A rock in a room of a mine. Each blow leaves less of it, and with each phase that it leaves, some of its ore comes
// out. It makes none of that itself: the room hears of every blow, keeps what the rock then is, and lets the ore fall.
class Rock final : public Component, public IMineTarget, public IDynamiteTarget {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;

    // From the pool into a room. One that was saved then gets the state that it had.
    void Initialize(InGameOrder& inGameOrder, int id);
    void ApplyState(int hp, std::span<const UserPersistedRockDropEntry> drops);
    void Tick(float deltaTime);
    void CleanUp();  // before it goes back

    SceneObject& Transform() const override { return Object(); }
    bool CanBeMined() const override { return Object().IsActive() && IsEnabled() && !status.IsDead(); }
    void TakeDamage(int damage, const MineAttacker& attacker) override;
    SceneObject& GetIgnitePosition() const override { return *ignitePosition; }

    // Far from the miner, nothing can touch it.
    void SetMineInteractionEnabled(bool enable);

    int RockID() const { return life.id; }
    bool IsSpecial() const { return life.isSpecial; }
    int CurrentHp() const { return status.CurrentHp(); }
    const std::vector<RockDrop>& RemainDrops() const { return life.drops.Remaining(); }

    // After every blow that counts: how much is left of the rock, what came out, and where.
    Event<Rock&, int, const std::vector<RockDrop>&, Vector3, RockDestructionCause> OnDamaged;

    // The rock is gone. If it vanishes at once, this comes even before OnDamaged, so keep it until the next frame.
    Event<Rock&> OnDead;

private:
    bool TryActivateVisual(const std::string& key, bool isDetail);
    void ReleaseVisual();
    void PromoteToDetail();
    void ShowPhases(const RockDamageResult& result, const MineAttacker& attacker);
    void PlayHitSound(MineToolType tool);
    void TellDeath(const MineAttacker& attacker);

    SoundEffectData hitSoundEffect, breakSoundEffect, hitSpecialSoundEffect;
    std::vector<SoundEffectData> hammerHitSoundEffects, drillHitSoundEffects;
    Ref<SceneObject> ignitePosition;  // where a stick of dynamite comes to lie

    InGameOrder* order = nullptr;
    Collider* collider = nullptr;
    const RockConfig* config = nullptr;
    RockStatus status;

    // All that the next rock that comes out of the pool must not remember.
    struct Life {
        int id = 0;
        bool isSpecial = false;
        RockDrops drops;
        std::string detailVisualKey;
    };
    Life life;

    RockVisual* visual = nullptr;  // from a pool
    bool isDetailVisual = false;
    Subscription breaking;
};
