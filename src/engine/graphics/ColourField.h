#pragma once
#include "engine/Fields.h"
#include "engine/graphics/Colour.h"

// A colour in content: "#FF7A1E".
inline void ReadColour(Fields& field, const char* name, Colour& colour) {
    std::string text;
    field(name, text);
    if (text.empty()) return;
    const std::optional<PixelColour> found = PixelColour::Read(text);
    if (!found) throw std::runtime_error(std::string(name) + ": " + text + " is no colour such as #A9CF6B.");
    colour = Colour::FromSrgb(*found);
}

// Light may be brighter than any colour, so it is written as [1.7, 1.12, 0.58].
inline void ReadLight(Fields& field, const char* name, Colour& light) {
    Vector3 levels{light.red, light.green, light.blue};
    field(name, levels);
    light = {levels.x, levels.y, levels.z};
}
