#pragma once
#include "uikit/IdleMover.h"

// Glides away and back.
class PingPong final : public IdleMover {
public:
    void Authored(Fields& field) override;

private:
    Idle At(float seconds) const override;

    Vector3 moveOffset;
    float duration = 1;  // s, one way
};
