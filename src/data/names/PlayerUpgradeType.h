#pragma once
#include "engine/EnumNames.h"

// What the miner can improve about himself.
NAMED_ENUM(PlayerUpgradeType, None = 0, MoveSpeed = 1, DiggingPower = 2, BackpackCapacity = 3, HandCapacity = 4,
           DiggingSpeed = 5, PickupRadius = 6);
