/*
 * Works out how many objects of each template the pools should hold before the player enters a
 * mine. For each open mine, RoomPoolRequirements adds up the rooms around the focus from their
 * design and the saved state, and Total puts reserves on top. The predictor then keeps the highest
 * number per template over the mines.
 */
#include "mine/PoolWarmupPredictor.h"

#include <cmath>

#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/names/MinePlaces.h"
#include "data/tables/RockData.h"
#include "data/tables/StatusData.h"
#include "goods/RockVisual.h"
#include "mine/MineRoomBuilder.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"

void RoomPoolRequirements::Add(MineType mineType, const MineLayoutDesignData& mine, int roomIndex) {
    const MineRoomDesignData& room = mine.Rooms[roomIndex];
    for (const auto& placement : MineRoomBuilder(room).BuildVisualPlacements(
             roomIndex == 0, roomIndex == static_cast<int>(mine.Rooms.size()) - 1))
        ++pieces[GetResourceKey(placement.Kind)];
    // Only what is saved as alive counts, just as MineRoomRocks::Load places only such rocks.
    for (int i = 0; i < static_cast<int>(room.Rocks.size()); ++i)
        if (const auto* rock = user.TryGetRock(mineType, roomIndex, i); rock && !rock->IsDead())
            AddRock(rock->rockID, rock->currentHp);
    for (int i = 0; i < static_cast<int>(room.BombBarrels.size()); ++i)
        if (const auto* barrel = user.TryGetBombBarrel(mineType, roomIndex, i); barrel && !barrel->IsDead())
            ++others[ResourceKey::BOMBBARREL_BOMBBARREL];
    for (const auto& [key, ore] : user.GetDroppedOres(mineType, roomIndex)) {
        ++others[ResourceKey::ORE_ORE];
        // An ore takes two objects, the ore itself and its look, if its type has one.
        if (const std::string look = GetResourceKey(ore.oreType); !look.empty()) ++others[look];
    }
    if (const auto minerals = user.GetDroppedMinerals(mineType, roomIndex); !minerals.IsEmpty())
        others[ResourceKey::MINERAL_MINERAL] += static_cast<int>(minerals.Size());
}

void RoomPoolRequirements::AddRock(int rockID, int currentHp) {
    ++others[ResourceKey::ROCK_ROCK];
    const RockData* rock = design.GetRockData(rockID);
    if (!rock || rock->Visual.empty()) return;
    ++others[GetSimpleRockKey(rock->Visual)];
    const std::string inPieces = GetDetailRockKey(rock->Visual);
    rocksInPieces.insert(inPieces);
    const StatusData* status = design.GetStatusData(rock->StatusID);
    // A rock already damaged needs its version in pieces now, besides the simple one. Intact rocks
    // only enter their key in the set, for the reserve.
    if (status && RockStatus::GetPhase(currentHp, status->MaxHp) != RockPhase::Intact) ++others[inPieces];
}

PoolTargets RoomPoolRequirements::Total() const {
    constexpr double reserveOfPieces = 1.15;
    constexpr int reserveOfRocks = 8;
    PoolTargets total = others;
    // Rounded up once over all rooms added: 10 pieces give 11.5, so 12. The 8 are added once for
    // each look of rock, however many rocks share it.
    for (const auto& [key, count] : pieces) total[key] += static_cast<int>(std::ceil(count * reserveOfPieces));
    for (const std::string& key : rocksInPieces) total[key] += reserveOfRocks;
    return total;
}

// In each open mine, the last room with a way out and its neighbours. The miner is in one mine at a time.
PoolTargets PoolWarmupPredictor::CollectFocusWarmupRequirements() {
    PoolTargets most;
    for (const MineType mineType : {MineType::Bronze, MineType::Silver, MineType::Gold}) {
        if (mineType == MineType::Silver && user.GetPlace(PlaceType::Entrance_Silver) <= 0) continue;
        if (mineType == MineType::Gold && user.GetPlace(PlaceType::Entrance_Gold) <= 0) continue;
        const MineLayoutDesignData* mine = design.GetMineLayoutDesignData(mineType);
        if (!mine) continue;
        const int count = static_cast<int>(mine->Rooms.size());
        // Goes back from the deepest room to the last whose teleport place is above 0; room 1 is
        // taken unasked.
        int focus = count;
        while (focus > 1 && user.GetPlace(*MinePlaces::TryGetTeleportPlaceType(mineType, focus)) <= 0) --focus;
        RoomPoolRequirements rooms(design, user);
        // Room numbers start at 1, indices at 0. With 5 rooms, focus 5 adds rooms 4 and 5, and
        // focus 1 adds rooms 1 and 2.
        for (int roomNo = std::max(focus - 1, 1); roomNo <= std::min(focus + 1, count); ++roomNo)
            rooms.Add(mineType, *mine, roomNo - 1);
        // The larger number, not the sum: if one mine wants 12 and another 9, 12 serve both.
        for (const auto& [key, wanted] : rooms.Total()) most[key] = std::max(most[key], wanted);
    }
    return most;
}
