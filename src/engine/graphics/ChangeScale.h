#pragma once
#include "engine/graphics/Bitmap.h"

// The same picture in another size: each point is mixed of the four around it, or taken from the nearest.
Bitmap ChangeScale(const Bitmap& picture, int width, int height, bool useBilinear = true);

// No side is longer than that; a smaller picture stays as it is.
Bitmap FittedInto(const Bitmap& picture, int longest);
