#pragma once
#include "engine/Fields.h"
#include "engine/graphics/Effect.h"

// Plays an effect of the world on a screen, flat, and each time from the beginning when it is switched on. Runs on real
// time, as all of the interface.
class Particles final : public Component {
public:
    void Authored(Fields& field) override { field("effect", key, Required); }
    void OnCreate() override;
    void OnEnable() override { time = 0; }
    void Replay();  // from the beginning, also if it is off
    void OnFrame(float) override;

    std::string key;  // "HandleFx"

private:
    const Effect* effect = nullptr;
    float time = 0;
    std::vector<Effect::Particle> particles;  // those that are there now; each is shown by one child
};
