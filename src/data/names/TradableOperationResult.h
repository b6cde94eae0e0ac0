#pragma once
#include "engine/EnumNames.h"

// How a payment or a reward went.
NAMED_ENUM(TradableOperationResult, Success = 0, InvalidData = 1, InsufficientAmount = 2, UnsupportedItemType = 3,
           Cooldown = 4);
