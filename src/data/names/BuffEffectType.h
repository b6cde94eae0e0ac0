#pragma once
#include "engine/EnumNames.h"

// What a timed buff changes about the miner.
NAMED_ENUM(BuffEffectType, None = 0, MoveSpeed = 1, HandCapacity = 2, BackpackCapacity = 3, DiggingCount = 4,
           DiggingRange = 5, DiggingPower = 6, DiggingSpeed = 7, PickupRadius = 8);
