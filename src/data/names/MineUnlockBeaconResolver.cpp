/*
 * Translates between the places of a mine and the numbers of its unlock beacons. `TryGetPlaceType`
 * goes from a room and a role to a place, and `TryGetTarget` from a mine and a place to a beacon,
 * so one after the other finds the beacon for a room's pad. `IsMineUnlockTarget` runs
 * `TryGetTarget` over all named pairs to learn which beacons belong to mines.
 */
#include "data/names/MineUnlockBeaconResolver.h"

#include <vector>

std::optional<UnlockBeacon> MineUnlockBeaconResolver::TryGetTarget(MineType mineType, EMinePlaceType placeType) {
    const int mine = static_cast<int>(mineType);
    if (mine < 0 || mine > 2) return std::nullopt;
    if (placeType == EMinePlaceType::ImmortalRock) return UnlockBeacon(1700 + mine);
    for (int room = 1; room <= 10; ++room) {
        // The numbers of each mine lie 300 after those of the one before: room 4 of Silver gives
        // 300 * 1 + 699 + 4 = 1003.
        if (placeType == MinePlaces::TryGetNextRoomPlaceType(room)) return UnlockBeacon(300 * mine + 699 + room);
        if (placeType == MinePlaces::TryGetExitPlaceType(room)) return UnlockBeacon(300 * mine + 798 + room);
        if (placeType == MinePlaces::TryGetLiftPlaceType(room)) return UnlockBeacon(300 * mine + 899 + room);
        if (placeType == MinePlaces::TryGetDynamiteBoxPlaceType(room)) return UnlockBeacon(300 * mine + 2099 + room);
    }
    return std::nullopt;
}

bool MineUnlockBeaconResolver::IsMineUnlockTarget(UnlockBeacon target) {
    // Built on the first call and kept for later ones. `MineType::None` is -1, so `TryGetTarget`
    // drops it.
    static const auto targets = [] {
        std::vector<UnlockBeacon> all;
        for (const auto& [mine, mineName] : NamesOf(MineType{}))
            for (const auto& [place, placeName] : NamesOf(EMinePlaceType{}))
                if (const auto found = TryGetTarget(mine, place)) all.push_back(*found);
        return all;
    }();
    return std::ranges::find(targets, target) != targets.end();
}

std::optional<EMinePlaceType> MineUnlockBeaconResolver::TryGetPlaceType(int roomNo, int roomCount, bool hasImmortalRock,
                                                                        MineRoomBeaconRole role) {
    switch (role) {
        case MineRoomBeaconRole::TeleportCave: return MinePlaces::TryGetExitPlaceType(roomNo);
        case MineRoomBeaconRole::NextRoom:
            // This pad leads onward, so its place is numbered by the room behind it: of 5 rooms,
            // room 4 asks for 5, and room 5 for the rock.
            if (roomNo < roomCount) return MinePlaces::TryGetNextRoomPlaceType(roomNo + 1);
            return hasImmortalRock ? std::optional(EMinePlaceType::ImmortalRock) : std::nullopt;
        case MineRoomBeaconRole::Container: return MinePlaces::TryGetLiftPlaceType(roomNo);
        case MineRoomBeaconRole::DynamiteBox: return MinePlaces::TryGetDynamiteBoxPlaceType(roomNo);
    }
    return std::nullopt;
}
