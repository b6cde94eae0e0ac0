/*
 * Numbers the kinds of time pass, with zero for none.
 */
#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(TimePassType, None = 0, InstantBuff = 1);
