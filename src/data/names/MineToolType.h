#pragma once
#include "engine/EnumNames.h"

// What the miner swings.
NAMED_ENUM(MineToolType, None = 0, Pickaxe = 1, Hammer = 2, Drill = 3);
