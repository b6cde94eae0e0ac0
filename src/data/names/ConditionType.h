#pragma once
#include "engine/EnumNames.h"

// What must be reached before an upgrade or an offer opens; the row beside it says how much of it.
NAMED_ENUM(ConditionType, None = 0, MineralCount = 1, PlayerUpgradeOnboarding = 2, CashierWorkerCount = 3,
           DisplayWorkerCount = 4, LoadWorkerCount = 5, CraftWorkerCount = 6, RepairerWorkerCount = 7,
           MainOnboarding = 8);
