#pragma once
#include "engine/EnumNames.h"

// What each kind of worker can learn.
NAMED_ENUM(WorkerUpgradeType, None = 0, LoadWorkerCarryCapacity = 1, DisplayWorkerMoveSpeed = 2,
           RepairerWorkerRepairSpeed = 3, CraftWorkerCraftTimeRate = 4, CashierWorkerCheckoutSpeed = 5);
