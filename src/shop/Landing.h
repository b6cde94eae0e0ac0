#pragma once
#include "engine/Fields.h"

// How goods come onto a stand: they jump to their place there and give a little when they land.
struct Landing {
    void Authored(Fields& field);

    // However this ends, they lie there. The turn is in degrees.
    Task<> Play(SceneObject& good, Ref<SceneObject> stand, Vector3 place, Vector3 turn) const;

    float moveDuration = 0.35f;  // s
    float jumpPower = 0.8f;      // m
    Vector3 punchScale{};        // how much larger they are for a moment
};

// One of the goods that lie on a stand, on a donkey, on somebody's arms. While it still lands, nobody can have it.
template <class T> struct Stacked {
    Ref<T> good;
    Running landing;
};

// All of them go back to their pools.
template <class Stack> void ReleaseAll(Stack& stack) {
    for (auto& one : std::exchange(stack, {})) {
        one.landing.Stop();
        if (one.good) one.good->Release();
    }
}
