/*
 * Sorts the rocks of `RockData` into normal and special ones.
 */
#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(RockType, None = 0, Normal = 1, Special = 2);
