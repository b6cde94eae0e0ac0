#pragma once
#include "engine/EnumNames.h"

// How an offer is claimed: for a watched video, or free.
NAMED_ENUM(TokenType, None = 0, RV = 1, Free = 2);
