#pragma once
#include <string>

#include "engine/graphics/Colour.h"

// A colour as widgets call it: "#A9CF6B80".
std::string ColourText(PixelColour colour);
