#pragma once
#include "engine/EnumNames.h"

// The buffs of the miner that are simply on or off.
NAMED_ENUM(BuffType, RepairSpeed = 0, CraftSpeed = 1);
