#pragma once
#include "engine/EnumNames.h"

// How a phone can shake.
NAMED_ENUM(EHapticType, LightImpact = 0, MediumImpact = 1, HeavyImpact = 2, Success = 3, Failure = 4);
