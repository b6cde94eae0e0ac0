#pragma once
#include "data/names/AddressType.h"
#include "data/names/MineType.h"
#include "data/names/PlaceType.h"

// Where goods rest: in a room of a mine, or on the stand of a place.
struct GoodsAddress {
    static GoodsAddress InRoom(MineType mine, int index) { return {AddressType::MineRoom, mine, index}; }
    static GoodsAddress At(PlaceType place) { return {.type = AddressType::Place, .placeType = place}; }

    AddressType type = AddressType::None;
    MineType mineType = MineType::None;
    int roomIndex = 0;  // from 0
    PlaceType placeType = PlaceType::None;

    bool operator==(const GoodsAddress&) const = default;
};
