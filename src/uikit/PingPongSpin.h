#pragma once
#include "uikit/IdleMover.h"

// Hops, and turns half round on the way up.
class PingPongSpin final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override;

    float moveAmp = 0.3f;     // how high
    float moveSpeed = 1.5f;   // ways up in a second
    float minScale = 0.9f;    // at the top
    float maxScale = 1.1f;    // at the bottom
    float upRotStart = 0.5f;  // share of the way up after which it turns
};
