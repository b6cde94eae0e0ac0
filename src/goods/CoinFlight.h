#pragma once
#include "engine/Ref.h"

// How a coin bursts out of its place and is then drawn to somebody, wherever he has gone meanwhile.
struct CoinFlight {
    Ref<SceneObject> target;
    Vector3 targetOffset;
    float duration = 0;       // s
    float scatterRadius = 0;  // m
    float scatterHeight = 0;  // m
    float crowd = 0;          // 0 to 1; many coins need more room
    float spinSpeed = 0;      // degrees/s
};
Task<> FlyCoin(Ref<SceneObject> coin, CoinFlight flight);
