#pragma once
#include "engine/EnumNames.h"

// Whose upgrades a quest counts.
NAMED_ENUM(GuideQuestUpgradeScope, Player = 0, Worker = 1, Facility = 2, Weapon = 3, All = 4);
