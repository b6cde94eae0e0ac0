#pragma once
#include "data/tables/UpgradeLevel.h"

// How hard a `MineToolData` hits at a level. Other than elsewhere, the price of a step is in the row that it leads to.
struct MineToolDiggingPowerData : UpgradeLevel<int> {};
