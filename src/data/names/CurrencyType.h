#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(CurrencyType, None = 0, Gold = 1, SpecialOre = 2);
