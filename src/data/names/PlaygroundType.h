#pragma once
#include "engine/EnumNames.h"

// Where the miner is: in town, or in one of the mines. Zero is the town and not nothing.
NAMED_ENUM(PlaygroundType, None = -1, OnGround = 0, UnGround_Bronze = 1, UnGround_Silver = 2, UnGround_Gold = 3);
