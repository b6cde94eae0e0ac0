#pragma once
#include "engine/Fields.h"
#include "engine/graphics/Effect.h"

// Plays an effect of the world on a screen, flat, and each time from the beginning when it is switched on.
class Particles final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnEnable() override { time = 0; }
    void Replay();  // from the beginning, also if it is off
    void OnFrame(float) override;

    std::string key;  // "HandleFx"

private:
    // One icon that holds the pictures of a particle's life, row by row from the top.
    struct Sheet {
        void Authored(Fields& field);
        std::string icon;
        int numTilesX = 1;
        int numTilesY = 1;
        bool singleRow = false;  // only the pictures of this one:
        int rowIndex = 0;
        Curve frameOverTime;  // the share of the pictures that have passed; beyond 1 they begin again
    };
    void Show(const Effect::Particle& particle, SceneObject& object) const;

    Sheet sheet;                   // no icon: the effect's own shapes
    bool useUnscaledTime = false;  // goes on while the game stands still
    const Effect* effect = nullptr;
    float time = 0;
    std::vector<Effect::Particle> particles;  // those that are there now; each is shown by one child
};
