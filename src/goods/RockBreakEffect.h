#pragma once
#include "engine/Fields.h"

class Body;

// The pieces that fly off a rock when a blast or the cart hits it: a set for each phase to which it can come. They
// stand in the effect's template, and are back in their places when it plays again.
class RockBreakEffect final : public Component {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void OnDisable() override { ResetBreakAblePhases(); }

    void Play(int phase);  // from 0; one that has no pieces shows none

private:
    struct Piece {
        Body* body;
        Vector3 place;
        Vector3 rotation;
        Vector3 scale;
    };
    void ResetBreakAblePhases();
    Task<> Shrink();

    std::vector<Ref<SceneObject>> breakAblePhases;
    float explosionForce = 60;     // 50 are 1 m/s sideways
    float upwardVelocity = 0.14f;  // m/s
    float angularVelocity = 115;   // degrees/s
    float lifeTime = 0.8f;         // s
    std::vector<Piece> pieces;     // of all phases
};
