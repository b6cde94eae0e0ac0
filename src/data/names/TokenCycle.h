#pragma once
#include "engine/EnumNames.h"

// When the uses of a token count from zero again.
NAMED_ENUM(TokenCycle, None = 0, LifeTime = 1, Daily = 2, Weekly = 3, Monthly = 4);
