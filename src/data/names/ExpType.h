#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(ExpType, None = 0, Player = 1);
