#pragma once
#include "engine/Fields.h"
#include "engine/graphics/Colour.h"

// Throws light around its object, for as long as it is on: a lantern, the lamp on the miner's helmet. With a glow, one
// also sees where the light comes from.
class Shine final : public Component {
public:
    void Authored(Fields& field) override;
    void OnEnable() override;
    void OnDisable() override;

    float reach = 5.2f;  // m
    Colour colour = Colour{1, .66f, .34f} * 1.7f;
    float glowSize = 0;  // m; 0: none
    Colour glow = Colour::FromSrgb({0xFF, 0x7A, 0x1E});
};
