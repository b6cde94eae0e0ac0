#pragma once
#include "uikit/IdleMover.h"

// Pales and comes back.
class ImageAlphaPingPong final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override;

    float minAlpha = 0.5f;
    float duration = 0.6f;  // s, one way
};
