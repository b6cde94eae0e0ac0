/*
 * Declares the provider that answers from the design data alone. It has no state that changes, so
 * its calls can come in any order.
 */
#pragma once
#include "save/IUserDataDefaultsProvider.h"

class DesignData;
struct MineRoomDesignData;

// Takes the beginnings from the design tables and the designs of the mines.
class ResourceUserDataDefaultsProvider final : public IUserDataDefaultsProvider {
public:
    explicit ResourceUserDataDefaultsProvider(const DesignData& design) : design(design) {}

    UserDataRuntime CreateDefaultUserData() const override;
    OrderedMap<int, UserPersistedRockEntry> CreateRoomRocks(MineType mineType, int roomIndex) const override;
    OrderedMap<int, UserPersistedBombBarrelEntry> CreateRoomBombBarrels(MineType mineType,
                                                                        int roomIndex) const override;

private:
    // The result points into the design data; the caller doesn't own it.
    const MineRoomDesignData* FindRoom(MineType mineType, int roomIndex) const;

    // Has to outlive this object.
    const DesignData& design;
};
