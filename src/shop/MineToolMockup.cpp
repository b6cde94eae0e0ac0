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

static const Registered<MineToolMockup> registeredMineToolMockup;

void MineToolMockup::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("look", look, Required);
    field("floatHeight", floatHeight);
    field("floatSpeed", floatSpeed);
}

void MineToolMockup::ApplyState(int state) {
    SetFurnitureActive(state != 0);
    isSold = state == 2;
    look->Show(look->Model(), {.hidden = {isSold ? "floatTarget" : "soldObject"}, .moving = {"floatTarget"}});
}

void MineToolMockup::Tick(float deltaTime) {
    floatTime += deltaTime * floatSpeed;
    if (!isSold) look->Current().PosePart("floatTarget", {.shift = {0, floatHeight * std::sin(floatTime), 0}});
}
