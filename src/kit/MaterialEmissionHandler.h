#pragma once
#include "engine/Animate.h"
#include "engine/Ref.h"
#include "engine/graphics/Colour.h"

class Visual;

// Lets a thing glow for as long as this lives. Then it has the glow again that it had before.
class MaterialEmissionHandler {
public:
    explicit MaterialEmissionHandler(Visual& lit);
    ~MaterialEmissionHandler() { SetColor({}, 0); }
    MaterialEmissionHandler(const MaterialEmissionHandler&) = delete;

    // So much of the way from its own glow to this one.
    void SetColor(Colour colour, float share = 1) const;

private:
    Ref<Visual> visual;
    Colour own;
};

// Lights it up and darkens it again, each in so many seconds.
Task<> FlashEmission(Ref<Visual> visual, Colour colour, float seconds);
