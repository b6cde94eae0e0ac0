#pragma once
#include "engine/graphics/Visual.h"

// Lets something glow: now, or a little later.
class MaterialEmissionHandler {
public:
    explicit MaterialEmissionHandler(Visual& visual) : visual(visual) {}

    void SetColor(Colour colour);
    void SetColorAfter(Colour colour, float delay);
    void Tick(float deltaTime);

private:
    Ref<Visual> visual;
    Colour pendingColour;
    float delay = 0;  // s that are left
    bool isPending = false;
};

// A short glow, as after a blow. Then it glows as before, also if the task is stopped halfway.
Task<> PulseEmission(Ref<Visual> visual, Colour colour, float intensity, float duration);
