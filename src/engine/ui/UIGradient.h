#pragma once
#include "engine/graphics/Colour.h"
#include "engine/ui/Rect.h"

// Two colours that multiply a picture: the second at its lower side turns into the first at its upper one. An angle
// turns this to the right, and with a pivot the first begins earlier, by a share of the way.
struct UIGradient {
    PixelColour color1;
    PixelColour color2;
    float angle = 0;  // degrees
    float pivot = 0;  // -1 to 1

    // What becomes of a colour at a point of the picture.
    PixelColour Tint(PixelColour colour, Vector2 point, const Rect& picture) const;
};
