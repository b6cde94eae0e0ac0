#pragma once
#include "engine/EnumNames.h"

// What can make an offer appear.
NAMED_ENUM(FieldRewardOfferTriggerType, None = 0, ReturnToTown = 1, HandCapacityFull = 2, BackpackCapacityFull = 3,
           RockBreak = 4, UnlockGoldBeaconInsufficient = 5, FirstSpecialCustomerArrived = 6, DroppedOre = 7,
           MineRoomProgressThresholdReached = 8, StoredOreStand = 9);
