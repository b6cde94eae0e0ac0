#pragma once
#include "engine/EnumNames.h"

// The two slots of the workbench screen.
NAMED_ENUM(WorkbenchUpgradeType, None = 0, DiggingPower = 1, DiggingSpeed = 2);
