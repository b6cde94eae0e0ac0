#pragma once
#include "data/tables/UpgradeLevel.h"

// One level of a `PlayerUpgradeData`.
struct PlayerUpgradeLevelData : UpgradeLevel<float> {};
