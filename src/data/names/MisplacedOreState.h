#pragma once
#include "engine/EnumNames.h"

// Why an ore lies on no stand.
NAMED_ENUM(MisplacedOreState, None = 0, MinePlayerCarry = 1, TownCarry = 2, Crafting = 3, PlayerTownCarry = 4);
