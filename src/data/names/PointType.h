/*
 * Tells apart the points that a `PointData` row can stand for.
 */
#pragma once
#include "engine/EnumNames.h"

NAMED_ENUM(PointType, None = 0, Exp = 1);
