#pragma once
#include "engine/EnumNames.h"

// Why a product lies on no stand.
NAMED_ENUM(MisplacedProductState, None = 0, TransportCarry = 1, PlayerTransportCarry = 2);
