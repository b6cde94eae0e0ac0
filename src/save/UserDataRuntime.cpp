/*
 * Takes a room out of the player's data, including its used mark, so that
 * UserDataStore::EnsureRoomMaterialized can give it first rocks again.
 */
#include "save/UserDataRuntime.h"

void UserDataRuntime::RemoveRoom(MineType mineType, int roomIndex) {
    const UserRockRoomKey room{mineType, roomIndex};
    // Drops are kept by object, not by room, so they have to be searched.
    const auto isThere = [&](const auto& drop) {
        return UserRockRoomKey{drop.first.mineType, drop.first.roomIndex} == room;
    };
    droppedOres.RemoveIf(isThere);
    droppedMinerals.RemoveIf(isThere);
    rocksByRoom.Remove(room);
    bombBarrelsByRoom.Remove(room);
    MarkRoomUnused(mineType, roomIndex);
}
