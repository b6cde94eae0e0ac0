#pragma once
#include "engine/Vector3.h"

// Degrees about the vertical axis by which something turns that looks this way: 0 along z, 90 along x.
inline float LookAngle_OnlyYAxis(Vector3 way) { return Degrees(std::atan2(way.x, way.z)); }
