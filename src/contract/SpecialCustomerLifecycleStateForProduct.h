#pragma once
#include "engine/EnumNames.h"

// Where the big buyer of weapons is on his visit.
NAMED_ENUM(SpecialCustomerLifecycleStateForProduct, None = 0, Idle = 1, Approaching = 2, Serving = 3, Leaving = 4);
