#include "engine/graphics/Shine.h"

#include <algorithm>

#include "engine/graphics/Visuals.h"

static const Registered<Shine> registered;

void Shine::Authored(Fields& field) {
    Vector3 light{colour.red, colour.green, colour.blue};
    field("reach", reach);
    field("colour", light);
    field("glowSize", glowSize);
    colour = {light.x, light.y, light.z};
}

void Shine::OnEnable() { Service<Visuals>().shines.push_back(this); }
void Shine::OnDisable() { std::erase(Service<Visuals>().shines, this); }
