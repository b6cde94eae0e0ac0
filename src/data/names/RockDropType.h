#pragma once
#include "engine/EnumNames.h"

// What falls out of a broken rock.
NAMED_ENUM(RockDropType, None = 0, Ore = 1, Mineral = 2);
