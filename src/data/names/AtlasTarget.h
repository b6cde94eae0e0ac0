#pragma once
#include "engine/EnumNames.h"

// The sheet of pictures that an icon's name belongs to.
NAMED_ENUM(AtlasTarget, None = 0, PlayerUpgradeIcon = 1, FacilityUpgradeIcon = 2, BuffIcon = 3, MineToolIcon = 4,
           DynamiteUpgradeIcon = 5);
