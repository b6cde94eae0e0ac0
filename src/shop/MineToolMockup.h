#pragma once
#include "engine/graphics/Visual.h"
#include "shop/FurnitureBase.h"

// A tool that floats over its stand until it is sold.
class MineToolMockup final : public FurnitureBase {
public:
    void Authored(Fields& field) override;
    void ApplyState(int state) override;
    void Tick(float deltaTime) override;

private:
    Ref<Visual> look;
    float floatHeight = 0.1f;  // m
    float floatSpeed = 2;      // radians/s
    float floatTime = 0;
    bool isSold = false;
};
