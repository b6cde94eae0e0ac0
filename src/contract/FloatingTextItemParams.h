#pragma once
#include <string>

#include "engine/graphics/Colour.h"

// A text that rises from where something was hit, paid or taken.
struct DamageTextItemParam {
    std::string message;  // rich text
    float duration = 0;   // s
    PixelColour color = {};
};

// The same for what the player was given.
struct FloatingRewardItemParam {
    std::string message;  // rich text
    float duration = 0;   // s
    PixelColour color = {};
};
