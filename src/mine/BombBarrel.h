#pragma once
#include "contract/IMineTarget.h"
#include "engine/Event.h"
#include "engine/graphics/Colour.h"
#include "goods/HitReaction.h"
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
    Task<> Burn();
    Task<> Wobble();
    void Explode();

    Ref<Visual> body;  // what is seen of it
    int explodePower = 0;
    float explodeRange = 0;  // m
    std::vector<std::string> explodeLayerKeys{"Rock"};
    float cameraShakeDuration = 0;  // s
    float cameraShakeStrength = 0;
    SoundEffectData explodeSound, heatSound, hitSound;
    EffectData explodeEffect;

    HitReaction hit{.hitEmissionColor = {1, 0.94f, 0.81f, 1},
                    .hitEmissionIntensity = 1,
                    .hitEmissionDuration = 0.2f,
                    .knockbackDistance = 0.1f,
                    .knockbackDuration = 0.05f,
                    .returnDuration = 0.1f,
                    .returnEase = InQuad,
                    .squashDuration = 0.05f,
                    .stretchDuration = 0.08f,
                    .stretchEase = InQuad};
    float heatDuration = 3;                                       // s until it explodes
    Vector3 heatSwellScale{1.15f, 1.15f, 1.15f};                  // in the end
    Colour emissionColor = Colour::FromSrgb({0xFF, 0x7A, 0x1E});  // in the end
    float wobbleAngle = 8;                                        // degrees to each side
    float wobbleDuration = 0.12f;                                 // s from one side to the other
    Ease wobbleEase = InOutQuad;

    InGameOrder* order = nullptr;
    int currentHitCount = 0;  // that it still takes
    Running motion;
};
