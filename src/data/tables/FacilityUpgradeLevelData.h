#pragma once
#include "data/tables/UpgradeLevel.h"

// One level of a `FacilityUpgradeData`. ID is the number of the `FacilityUpgradeType`.
struct FacilityUpgradeLevelData : UpgradeLevel<int> {};
