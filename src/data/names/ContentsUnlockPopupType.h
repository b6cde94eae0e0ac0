#pragma once
#include "engine/EnumNames.h"

// What the popup announces as new.
NAMED_ENUM(ContentsUnlockPopupType, None = 0, BronzeMine = 1, SilverMine = 2, GoldMine = 3, Sword = 4, Axe = 5,
           Hammer = 6, Mineral = 7, WeaponUpgrade = 8);
