#pragma once
#include "engine/Fields.h"

// How goods come onto a stand: they jump to their place there and give a little when they land.
struct Landing {
    void Authored(Fields& field);

    // However this ends, they lie there. The turn is in degrees.
    Task<> Play(SceneObject& good, Ref<SceneObject> stand, Vector3 place, Vector3 turn) const;

    float moveDuration = 0.35f;  // s
    float jumpPower = 0.8f;      // m
    Vector3 punchScale;          // how much larger they are for a moment
};
