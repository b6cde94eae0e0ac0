#pragma once
#include "contract/IMineTarget.h"
#include "engine/Event.h"
#include "engine/graphics/Colour.h"
#include "services/EffectService.h"
#include "services/SoundParam.h"

class InGameOrder;

// Stands among the rocks. After a few blows, or as soon as something explodes beside it, its fuse burns; then it takes
// everything around it along, other barrels too.
class BombBarrel final : public Component, public IMineTarget {
public:
    void Authored(Fields& field) override;

    void Initialize(InGameOrder& inGameOrder, int hitCount);
    void CleanUp();  // before it goes back to its pool

    SceneObject& Transform() const override { return Object(); }
    bool CanBeMined() const override { return Object().IsActive() && IsEnabled() && currentHitCount > 0; }
    void TakeDamage(int damage, const MineAttacker& attacker) override;

    Event<BombBarrel&> OnDead;  // it has exploded

private:
    Task<> Shake(Vector3 push);
    Task<> Lean(Vector3 push);
    Task<> Squeeze();
    Task<> Flash();
    Task<> Burn();
    Task<> Swell();
    void StandStill();
    void Explode();
    void Glow(Colour colour, float share);

    Ref<SceneObject> body;  // what is seen of it
    int explodePower = 0;
    float explodeRange = 0;  // m
    std::vector<std::string> explodeLayerKeys{"Rock"};
    float cameraShakeDuration = 0;  // s
    float cameraShakeStrength = 0;
    SoundEffectData explodeSound, heatSound, hitSound;
    EffectData explodeEffect;
    float heatDuration = 3;  // s

    InGameOrder* order = nullptr;
    int currentHitCount = 0;  // that it still takes
    Running motion;
};
