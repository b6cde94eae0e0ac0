#pragma once
#include <optional>

#include "data/names/EMinePlaceType.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"

// Which place stands for what in a mine. Rooms count from 1 to 10. Nothing where there is no such place, as for the way
// into room 1, which is always open.
struct MinePlaces {
    // In the save
    static std::optional<PlaceType> TryGetRoomPlaceType(MineType mineType, int room);          // it is open
    static std::optional<PlaceType> TryGetOreContainerPlaceType(MineType mineType, int room);  // its cart
    static std::optional<PlaceType> TryGetTeleportPlaceType(MineType mineType, int room);      // its way out
    static std::optional<PlaceType> TryGetDynamiteBoxPlaceType(MineType mineType, int room);
    static PlaceType GetEntrancePlaceType(MineType mineType);  // in the town; these two: None if there is no such mine
    static PlaceType GetImmortalRockPlaceType(MineType mineType);

    // Within one mine
    static std::optional<EMinePlaceType> TryGetExitPlaceType(int room);
    static std::optional<EMinePlaceType> TryGetNextRoomPlaceType(int room);  // the pad that opens it
    static std::optional<EMinePlaceType> TryGetLiftPlaceType(int room);
    static std::optional<EMinePlaceType> TryGetDynamiteBoxPlaceType(int room);
};
