#pragma once
#include "engine/Event.h"
#include "services/EffectService.h"
#include "services/SoundParam.h"

class InGameOrder;

// Three sticks with one fuse. The miner picks them up, leaves them on a rock and lights them. The blast grows out of
// them and hits everything that it reaches once.
class Dynamite final : public Component {
public:
    void Authored(Fields& field) override;

    void Initialize(InGameOrder& inGameOrder);  // from the pool onto the floor
    bool CanPickUp() const { return !burning.IsRunning(); }
    void Pickup();
    void PutAway();  // out of his hand back to the pool
    void ApplyRandomInstallTilt();
    void Ignite();  // it goes back to its pool by itself

    Event<Dynamite&> OnPickedUp;
    Event<bool> OnLeftHand;  // true: it is lit
    Event<Dynamite&> OnExploded;

private:
    Task<> Burn();
    Task<> Beat();
    void Swell(float share);
    Task<> Explode();

    Ref<SceneObject> model;
    Ref<SceneObject> explodeRangeSprite;  // a ring on the ground, 1 m wide to each side
    float fuseTime = 3;                   // s
    float explodeSpreadDuration = 0.3f;   // s
    std::vector<std::string> explodeLayerKeys{"Rock"};
    float cameraShakeDuration = 0;  // s
    float cameraShakeStrength = 0;  // degrees
    SoundEffectData igniteSound;
    SoundEffectData explodeSound;
    EffectData igniteEffect;
    EffectData explodeEffect;
    float idleModelScale = 1.5f;  // on the floor, so that one sees it
    float heldModelScale = 1;
    float installTiltAngleMax = 30;  // degrees

    InGameOrder* order = nullptr;
    Running burning;
    Running scaling;
};
