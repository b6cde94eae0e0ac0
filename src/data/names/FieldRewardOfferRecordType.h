#pragma once
#include "engine/EnumNames.h"

// What happened to an offer that stands in the field. Saves count these by number.
NAMED_ENUM(FieldRewardOfferRecordType, None = 0, Spawned = 1, PopupOpened = 2, PopupClosed = 3, OfferTry = 4,
           OfferCompleted = 5, Expired = 6);
