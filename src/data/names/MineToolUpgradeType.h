#pragma once
#include "engine/EnumNames.h"

// The two ways in which every tool of the mine improves.
NAMED_ENUM(MineToolUpgradeType, None = 0, DiggingPower = 1, DiggingSpeed = 2);
