#pragma once
#include "engine/EnumNames.h"

// The mines, numbered as saves, layouts and pads count them. Zero is the first mine and not nothing.
NAMED_ENUM(MineType, None = -1, Bronze = 0, Silver = 1, Gold = 2);
