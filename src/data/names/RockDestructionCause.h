#pragma once
#include "engine/EnumNames.h"

// What broke a rock.
NAMED_ENUM(RockDestructionCause, Unknown = 0, MineToolPickaxe = 1, MineToolHammer = 2, MineToolDrill = 3, Dynamite = 4,
           BombBarrel = 5, MineCart = 6, Cheat = 7);
