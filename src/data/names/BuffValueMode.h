#pragma once
#include "engine/EnumNames.h"

// How the value of a buff joins the miner's own.
NAMED_ENUM(BuffValueMode, None = 0, Add = 1, Multiply = 2, Override = 3, Unlimited = 4);
