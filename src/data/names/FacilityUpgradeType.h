#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(FacilityUpgradeType, None = 0, DisplayStandCapacity = 1, TrainingDummyHealth = 2);
