/*
 * Keeps a plain pointer to itself in the list of Visuals while it is enabled, so OnDisable has to
 * take it out again. Content can't set `glow`.
 */
#include "engine/graphics/Shine.h"

#include <algorithm>

#include "engine/graphics/ColourField.h"
#include "engine/graphics/Visuals.h"

static const Registered<Shine> registeredShine;

void Shine::Authored(Fields& field) {
    field("reach", reach);
    ReadLight(field, "colour", colour);
    field("glowSize", glowSize);
}

void Shine::OnEnable() { Service<Visuals>().shines.push_back(this); }
void Shine::OnDisable() { std::erase(Service<Visuals>().shines, this); }
