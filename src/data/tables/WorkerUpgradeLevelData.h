#pragma once
#include "data/tables/UpgradeLevel.h"

// One level of a `WorkerUpgradeData`.
struct WorkerUpgradeLevelData : UpgradeLevel<float> {};
