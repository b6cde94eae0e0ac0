#pragma once
#include "engine/Animate.h"
#include "engine/Event.h"
#include "engine/graphics/Colour.h"
#include "services/EffectService.h"
#include "services/SoundParam.h"

class InGameOrder;
class Visual;

// Three sticks with one fuse. The miner picks them up, leaves them on a rock and lights them. The blast grows out of
// them and hits everything that it reaches once.
class Dynamite final : public Component {
public:
    void Authored(Fields& field) override;

    void Initialize(InGameOrder& inGameOrder);  // from the pool onto the floor
    bool CanPickUp() const { return !burning.IsRunning(); }
    void Pickup();
    void ApplyRandomInstallTilt();
    void Ignite();  // it goes back to its pool by itself

    Event<Dynamite&> OnPickedUp;

private:
    Task<> Burn();
    Task<> Beat();
    void ScaleModel(float scale, float seconds, Ease ease);
    Task<> Explode();

    Ref<Visual> model;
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
    float spawnModelStartScale = 0;
    float spawnModelScaleDuration = 0.25f;  // s
    Ease spawnModelScaleEase = OutBack;
    float idleModelScale = 1.5f;  // on the floor, so that one sees it
    float heldModelScale = 1;
    float modelScaleDuration = 0.15f;  // s, when it is taken
    Ease modelScaleEase = OutBack;
    float installTiltAngleMin = 0;  // degrees
    float installTiltAngleMax = 30;

    // Its heart beats twice and rests, faster and faster. Curves go over the fuse; all but the scale give seconds.
    Curve heartbeatScaleCurve{{{0, 1.15f}}};
    Curve heartbeatPunchDurationCurve{{{0, 0.15f}, {1, 0.06f}}};  // up, and down again
    Curve heartbeatGapCurve{{{0, 0.3f}, {1, 0.08f}}};             // between the two beats
    Curve heartbeatIntervalCurve{{{0, 0.7f}, {1, 0.12f}}};
    Colour heartbeatEmissionColor{1, 1, 1};
    float heartbeatEmissionIntensity = 1;
    float heartbeatEmissionPulseDuration = 0.1f;  // s, up, and down again

    InGameOrder* order = nullptr;
    Running burning;
    Running scaling;
    Running flashing;
};
