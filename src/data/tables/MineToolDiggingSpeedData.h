#pragma once
#include "data/tables/UpgradeLevel.h"

// How fast a `MineToolData` digs at a level. Other than elsewhere, the price of a step is in the row that it leads to.
struct MineToolDiggingSpeedData : UpgradeLevel<float> {};
