/*
 * Keeps the rocks, bomb barrels and dropped ores and minerals of the mines in the user data, found
 * by mine type and room index. Access to single rocks and barrels first has the store materialize
 * the room, and a write then marks that room dirty. Drops lie in one map for all rooms, so they
 * need no such step and are marked dirty together. Counting living rocks is the exception among
 * the rock methods: it leaves an unused room alone and takes the number from the mine's layout.
 */
#include "data/DesignData.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "engine/Saturate.h"
#include "save/UserCacheService.h"
#include "save/UserDataStore.h"

// Rocks, barrels, and what lies on the floors of the mines.

std::vector<const UserPersistedRockEntry*> UserCacheService::GetRocks(MineType mineType, int roomIndex) {
    store->EnsureRoomMaterialized(mineType, roomIndex);
    std::vector<const UserPersistedRockEntry*> rocks;
    // The pointers lead to the stored entries, not to copies, so the caller owns nothing and sees
    // later writes to the same rock.
    if (const auto* room = Data().rocksByRoom.Find({mineType, roomIndex}))
        for (const auto& [index, rock] : *room) rocks.push_back(&rock);
    return rocks;
}

const UserPersistedRockEntry* UserCacheService::TryGetRock(MineType mineType, int roomIndex, int rockIndex) {
    store->EnsureRoomMaterialized(mineType, roomIndex);
    const auto* room = Data().rocksByRoom.Find({mineType, roomIndex});
    return room ? room->Find(rockIndex) : nullptr;
}

void UserCacheService::SetRock(MineType mineType, int roomIndex, int rockIndex, int rockID, int currentHp,
                               std::vector<UserPersistedRockDropEntry> remainDrops,
                               RockDestructionCause destructionCause) {
    store->EnsureRoomMaterialized(mineType, roomIndex);
    UserPersistedRockEntry& rock = Data().rocksByRoom[{mineType, roomIndex}][rockIndex];
    // Must be worked out before the entry is overwritten below, since it needs the old state. A
    // living rock set to 0 counts as destroyed now; setting the same dead rock to 0 again does not
    // count it twice.
    const bool isDestroyedNow = !rock.IsDead() && currentHp <= 0;
    rock = {rockID, currentHp, std::move(remainDrops)};
    store->MarkRoomDirty(mineType, roomIndex);
    if (isDestroyedNow) RecordDestroyedRock(rockID, destructionCause);
    // Raised last, so listeners find the new entry and the new counts. Mere damage, say from 10 to
    // 4, raises nothing.
    if (currentHp <= 0) OnRocksChanged.Raise(mineType, roomIndex);
}

// Counts one rock three ways: in total, by rock ID, and by ID and cause. Each count stops at its
// largest number instead of wrapping round.
void UserCacheService::RecordDestroyedRock(int rockID, RockDestructionCause destructionCause) {
    UserDataRuntime& data = Data();
    data.destroyedRockCount = AddSaturated(data.destroyedRockCount, 1);
    int& ofThisKind = data.destroyedRockCountsById[rockID];
    ofThisKind = AddSaturated(ofThisKind, 1);
    std::int64_t& ofThisCause = data.rockDestroyedCountsByIdAndCause[rockID][destructionCause];
    ofThisCause = AddSaturated(ofThisCause, 1);
    isAnalyticsPending = true;
    SaveProgressionLater();
}

int UserCacheService::GetValidRocksCount(MineType mineType, int roomIndex) const {
    const UserRockRoomKey key{mineType, roomIndex};
    // A room not yet used is counted from the layout, which spares materializing it just to learn
    // a number. An unknown mine gives 0.
    if (!Data().usedMineRooms.Contains(key)) {
        const MineLayoutDesignData* mine = design.GetMineLayoutDesignData(mineType);
        return mine ? mine->GetRoomRockCount(roomIndex) : 0;
    }
    const auto* room = Data().rocksByRoom.Find(key);
    // The room is in use here, so having no entries means no rocks; falling back to the layout
    // would bring mined rocks back into the count.
    if (!room) return 0;
    return static_cast<int>(std::ranges::count_if(*room, [](const auto& entry) { return !entry.second.IsDead(); }));
}

int UserCacheService::GetValidRocksCount(MineType mineType) const {
    const MineLayoutDesignData* mine = design.GetMineLayoutDesignData(mineType);
    int count = 0;
    // The check of mine inside the condition ends the loop at once for an unknown mine, which
    // leaves the count at 0. Used and unused rooms may be mixed in one sum.
    for (int room = 0; mine && room < std::ssize(mine->Rooms); ++room) count += GetValidRocksCount(mineType, room);
    return count;
}

const UserPersistedBombBarrelEntry* UserCacheService::TryGetBombBarrel(MineType mineType, int roomIndex,
                                                                       int barrelIndex) {
    store->EnsureRoomMaterialized(mineType, roomIndex);
    const auto* room = Data().bombBarrelsByRoom.Find({mineType, roomIndex});
    return room ? room->Find(barrelIndex) : nullptr;
}

void UserCacheService::SetBombBarrel(MineType mineType, int roomIndex, int barrelIndex, int currentHitCount) {
    store->EnsureRoomMaterialized(mineType, roomIndex);
    // Makes the barrel's entry if there is none and changes only the hit count.
    Data().bombBarrelsByRoom[{mineType, roomIndex}][barrelIndex].currentHitCount = currentHitCount;
    store->MarkRoomDirty(mineType, roomIndex);
}

// Goes through the drops of all rooms and copies those that match, so the cost grows with
// everything lying in all mines. The result is the caller's own: changing it does not touch the
// user data.
template <class Drop> static OrderedMap<UserOreKey, Drop> InRoom(const OrderedMap<UserOreKey, Drop>& drops,
                                                                 MineType mineType, int roomIndex) {
    OrderedMap<UserOreKey, Drop> found;
    for (const auto& [key, drop] : drops)
        if (key.mineType == mineType && key.roomIndex == roomIndex) found[key] = drop;
    return found;
}

OrderedMap<UserOreKey, UserPersistedOreEntry> UserCacheService::GetDroppedOres(MineType mineType, int roomIndex) const {
    return InRoom(Data().droppedOres, mineType, roomIndex);
}
void UserCacheService::SetOre(MineType mineType, int roomIndex, std::int64_t uid, Vector2 diff, OreType oreType) {
    // The key holds the room as well as the uid, so setting the same uid in the same room again
    // replaces the ore rather than adding a second.
    Data().droppedOres[{mineType, roomIndex, uid}] = {oreType, diff};
    store->MarkDropsDirty();
}
void UserCacheService::RemoveOre(MineType mineType, int roomIndex, std::int64_t uid) {
    Data().droppedOres.Remove({mineType, roomIndex, uid});
    store->MarkDropsDirty();
}

OrderedMap<UserMineralKey, UserPersistedMineralEntry> UserCacheService::GetDroppedMinerals(MineType mineType,
                                                                                           int roomIndex) const {
    return InRoom(Data().droppedMinerals, mineType, roomIndex);
}
void UserCacheService::SetMineral(MineType mineType, int roomIndex, std::int64_t uid, Vector2 diff) {
    Data().droppedMinerals[{mineType, roomIndex, uid}] = {diff};
    store->MarkDropsDirty();
}
void UserCacheService::RemoveMineral(MineType mineType, int roomIndex, std::int64_t uid) {
    Data().droppedMinerals.Remove({mineType, roomIndex, uid});
    store->MarkDropsDirty();
}
