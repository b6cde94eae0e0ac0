#pragma once
#include "data/tables/UpgradeLevel.h"

// One level of a `DynamiteUpgradeData`.
struct DynamiteUpgradeLevelData : UpgradeLevel<float> {};
