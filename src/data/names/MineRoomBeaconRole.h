#pragma once
#include "engine/EnumNames.h"

// What a pad in a room opens: its way out, the next room, its cart, its dynamite box.
NAMED_ENUM(MineRoomBeaconRole, TeleportCave = 0, NextRoom = 1, Container = 2, DynamiteBox = 3);
