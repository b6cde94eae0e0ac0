#include "shop/MineToolMockup.h"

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
