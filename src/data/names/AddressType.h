#pragma once
#include "engine/EnumNames.h"

// Where loose goods belong: to a room of a mine, or to a `PlaceType`.
NAMED_ENUM(AddressType, None = 0, MineRoom = 1, Place = 2);
