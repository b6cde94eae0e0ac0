#pragma once
#include "engine/EnumNames.h"

// The weapons that can be forged. A product is always one of these made of an `OreType`. Zero is a sword and not
// nothing.
NAMED_ENUM(ProductType, None = -1, Sword = 0, Axe = 1, Hammer = 2);
