#pragma once
#include "engine/Animate.h"
#include "engine/graphics/Colour.h"
#include "engine/ui/Image.h"

// A colour as widgets call it: "#A9CF6B80".
std::string ColourText(PixelColour colour);

// Tints a picture bit by bit.
Task<> ColourTo(Image& image, PixelColour colour, float seconds, Ease ease = OutQuad, Clock clock = Clock::Game);
