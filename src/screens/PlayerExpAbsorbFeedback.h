#pragma once
#include "contract/IExpGainDisplay.h"
#include "services/EffectParam.h"

// "Player/Config/PlayerExpEffectConfig.asset": how experience flies.
struct PlayerExpEffectConfig {
    void Authored(Fields& field);

    EffectData expEffect;           // of an orb
    int maxCount = 10;              // orbs of a gain
    float scatterRadius = 1;        // m, around what has given it
    float scatterHeight = 1.6f;     // m
    float scatterDuration = 0.2f;   // s
    float absorbDuration = 0.45f;   // s
    float arrivalInterval = 0.06f;  // s
    Vector3 gaugePunchScale{0.12f, 0.12f, 0};
    float gaugePunchDuration = 0.16f;  // s
    Ease scatterEase = OutQuad;
    Ease absorbEase = InCubic;
};

// Orbs of experience burst out of what the player has broken or paid, and fly into the gauge beside this. Each brings
// its share.
class PlayerExpAbsorbFeedback final : public Component, public IExpGainDisplay {
public:
    void PlayExpGain(int gain, std::optional<Vector3> from) override;

private:
    Task<> FlyOrb(Vector3 from, int share, float wait);
    void Arrive(int share);
    SceneObject& FreeOrb();

    std::vector<Ref<SceneObject>> orbs;  // those that are off wait for the next gain
    int flying = 0;
    Running punch;
};
