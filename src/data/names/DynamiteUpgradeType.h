#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(DynamiteUpgradeType, None = 0, ExplodeRange = 1, ExplodeDamage = 2, StockCapacity = 3,
           ProductionInterval = 4);
