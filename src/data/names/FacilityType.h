#pragma once
#include "engine/EnumNames.h"

// The facilities that can be improved one by one.
NAMED_ENUM(FacilityType, None = 0, DisplayStand = 1, TrainingDummy = 2);
