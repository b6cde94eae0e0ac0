#pragma once
#include "engine/EnumNames.h"

// What can be paid or received. There is no 2.
NAMED_ENUM(TradableItemType, None = 0, Currency = 1, Token = 3, TimePass = 4, Point = 5, ContextGold = 6,
           HandProduct = 7);
