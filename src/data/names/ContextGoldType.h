#pragma once
#include "engine/EnumNames.h"

// Gold whose amount depends on the moment: that of the current onboarding step, or what the nearest pad still asks.
NAMED_ENUM(ContextGoldType, None = 0, StepGold = 1, BeaconGold = 2);
