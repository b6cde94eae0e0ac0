/*
 * Builds what a new player and an untouched room begin with. Places are picked by their names;
 * rocks and barrels are keyed by their position in the room's design, and by this index
 * FitToContent matches saved rocks with designed ones. Nothing is kept between calls: each reads
 * the design again and returns a map or data of its own.
 */
#include "save/ResourceUserDataDefaultsProvider.h"

#include "data/DesignData.h"
#include "data/names/PlaceType.h"
#include "data/tables/RockData.h"
#include "data/tables/RockDropData.h"
#include "data/tables/StatusData.h"
#include "data/tuning/MineLayoutDesignData.h"

// The places that are there from the first day, by the beginnings of their names. Others come when they are built.
static constexpr std::string_view firstPlaces[] = {"Workbench_", "Facility_",     "TrainingDummy_",     "Worker_Sword",
                                                   "Worker_Axe", "Worker_Hammer", "Worker_OreSupport_", "Entrance_",
                                                   "Exit_",      "OreContainer_", "ImmortalRock_",      "TrashCan"};

UserDataRuntime ResourceUserDataDefaultsProvider::CreateDefaultUserData() const {
    UserDataRuntime data;
    // A place that is added later under one of these beginnings is there from the first day, too,
    // without a change here.
    for (const auto& [place, name] : NamesOf(PlaceType{}))
        if (std::ranges::any_of(firstPlaces, [&](std::string_view first) { return name.starts_with(first); }))
            data.places[place] = 0;
    // Has to follow the loop, which sets whatever begins with "Exit_" to 0 and would undo the 1.
    for (const PlaceType wayOut : {PlaceType::Exit_Bronze1, PlaceType::Exit_Silver1, PlaceType::Exit_Gold1})
        data.places[wayOut] = 1;
    return data;
}

// Null for a mine without a layout and for an index outside it: of three rooms, 0 to 2 are found,
// and -1 and 3 are not.
const MineRoomDesignData* ResourceUserDataDefaultsProvider::FindRoom(MineType mineType, int roomIndex) const {
    const MineLayoutDesignData* mine = design.GetMineLayoutDesignData(mineType);
    return mine && roomIndex >= 0 && roomIndex < std::ssize(mine->Rooms) ? &mine->Rooms[roomIndex] : nullptr;
}

OrderedMap<int, UserPersistedRockEntry> ResourceUserDataDefaultsProvider::CreateRoomRocks(MineType mineType,
                                                                                          int roomIndex) const {
    OrderedMap<int, UserPersistedRockEntry> rocks;
    const MineRoomDesignData* room = FindRoom(mineType, roomIndex);
    // Without a room the loop doesn't begin, and the empty map tells the caller that there is no
    // design.
    for (int i = 0; room && i < std::ssize(room->Rocks); ++i) {
        const int id = room->Rocks[i].RockDataID;
        const RockData* rock = design.GetRockData(id);
        const StatusData* status = rock ? design.GetStatusData(rock->StatusID) : nullptr;
        // Stops rather than skips: a rock left out here would be missing from the room, and
        // FitToContent would remove it from saves.
        if (!status) throw std::runtime_error("the tables have no rock " + std::to_string(id));
        rocks[i] = {id, status->MaxHp, {}};
        // Rows that share the rock's DropID each become a drop of their own, in the order of the
        // table.
        for (const RockDropData& drop : design.GetRockDropData(rock->DropID))
            rocks[i].drops.push_back({drop.DropType, drop.OreType, drop.Count});
    }
    return rocks;
}

OrderedMap<int, UserPersistedBombBarrelEntry> ResourceUserDataDefaultsProvider::CreateRoomBombBarrels(
    MineType mineType, int roomIndex) const {
    OrderedMap<int, UserPersistedBombBarrelEntry> barrels;
    const MineRoomDesignData* room = FindRoom(mineType, roomIndex);
    for (int i = 0; room && i < std::ssize(room->BombBarrels); ++i) barrels[i] = {room->BombBarrels[i].MaxHitCount};
    return barrels;
}
