#pragma once
#include "save/UserDataRuntime.h"

// What a player begins with, and what a mine's room holds before anybody was there.
class IUserDataDefaultsProvider {
public:
    virtual ~IUserDataDefaultsProvider() = default;
    virtual UserDataRuntime CreateDefaultUserData() const = 0;
    virtual OrderedMap<int, UserPersistedRockEntry> CreateRoomRocks(MineType mineType, int roomIndex) const = 0;
    virtual OrderedMap<int, UserPersistedBombBarrelEntry> CreateRoomBombBarrels(MineType mineType,
                                                                                int roomIndex) const = 0;
};
