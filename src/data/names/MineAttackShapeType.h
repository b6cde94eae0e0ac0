#pragma once
#include "engine/EnumNames.h"

// How the hit area of a tool looks.
NAMED_ENUM(MineAttackShapeType, Circle = 0, Rect = 1);
