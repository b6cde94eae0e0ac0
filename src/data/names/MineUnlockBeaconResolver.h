#pragma once
#include "data/names/MinePlaces.h"
#include "data/names/MineRoomBeaconRole.h"
#include "data/names/UnlockBeacon.h"

// Which pad stands at a place of a mine.
struct MineUnlockBeaconResolver {
    // Nothing if no pad can stand there.
    static std::optional<UnlockBeacon> TryGetTarget(MineType mineType, EMinePlaceType placeType);

    static bool IsMineUnlockTarget(UnlockBeacon target);

    // The place of one of a room's pads. What comes next after the last room is the rock that never breaks.
    static std::optional<EMinePlaceType> TryGetPlaceType(int roomNo, int roomCount, bool hasImmortalRock,
                                                         MineRoomBeaconRole role);
};
