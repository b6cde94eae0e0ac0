#include "uikit/ColourText.h"

#include <cstdio>

std::string ColourText(PixelColour colour) {
    char text[10];
    std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", colour.red, colour.green, colour.blue, colour.alpha);
    return text;
}
