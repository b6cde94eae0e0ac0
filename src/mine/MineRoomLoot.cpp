#include "mine/MineRoomLoot.h"

#include "data/ResourceKey.h"
#include "goods/Mineral.h"
#include "goods/Ore.h"
#include "kit/SceneUtilities.h"
#include "mine/FrameBudget.h"
#include "mine/MineRoom.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"
#include "services/ResourceService.h"

// ---- Filling and emptying the room

Task<> MineRoomLoot::Load(FrameBudget& budget) {
    for (const auto& [key, entry] : room.User().GetDroppedOres(room.Mine(), room.RoomIndex())) {
        if (!IsDefined(entry.oreType) || IsHere(key.uid)) continue;  // another version knows it
        const bool isPooled = room.Resources().GetInactivePoolCount(ResourceKey::ORE_ORE) > 0;
        Ore& ore = NewOre(entry.oreType, key.uid);
        ore.SetMineRoomDropDiff(entry.diff);
        Restore(ore, entry.diff);
        co_await budget.Spend(isPooled);
    }
    for (const auto& [key, entry] : room.User().GetDroppedMinerals(room.Mine(), room.RoomIndex())) {
        if (IsHere(key.uid)) continue;
        const bool isPooled = room.Resources().GetInactivePoolCount(ResourceKey::MINERAL_MINERAL) > 0;
        Restore(NewMineral(key.uid), entry.diff);
        co_await budget.Spend(isPooled);
    }
}

// The miner may have broken a rock of this room while it was being filled.
bool MineRoomLoot::IsHere(std::int64_t uid) const {
    return std::ranges::any_of(all, [&](const Lying& lying) { return lying.loot->UID() == uid; });
}

Ore& MineRoomLoot::NewOre(OreType type, std::int64_t uid) const {
    const Ref ore = room.Resources().Get<Ore>(ResourceKey::ORE_ORE);
    ore->Initialize(room.Order(), type, uid);
    ore->SetMineRoomAddress(room.Mine(), room.RoomIndex());
    return *ore;
}

Mineral& MineRoomLoot::NewMineral(std::int64_t uid) const {
    const Ref mineral = room.Resources().Get<Mineral>(ResourceKey::MINERAL_MINERAL);
    mineral->Initialize(room.Order(), uid);
    return *mineral;
}

void MineRoomLoot::Restore(RockLoot& loot, Vector2 diff) {
    // What was still flying when it was saved may have been in the midst of its rock.
    loot.Restore(loot.RestingPlaceNear(room.Object().World().Point({diff.x, 0, diff.y})));
    Track(loot, true);
}

void MineRoomLoot::Track(RockLoot& loot, bool hasLanded) {
    all.push_back({.loot = loot,
                   .hasLanded = hasLanded,
                   .landed = loot.OnDroppedEnter.Subscribe([this](RockLoot& lying) { OnLanded(lying); }),
                   .taken = loot.OnDroppedExit.Subscribe([this](RockLoot& lying) { Forget(lying); })});
}

// What still flies was saved where it came out of its rock; now it counts where it is.
void MineRoomLoot::Unload() {
    for (const Lying& lying : all) {
        if (!lying.loot) continue;
        if (!lying.loot->CanPickUp()) Save(*lying.loot);
        lying.loot->Release();
    }
    all.clear();
}

// ---- What falls out of rocks

void MineRoomLoot::DropOre(OreType type, Vector3 spawnCenter, Vector3 impulse) {
    Drop(NewOre(type, room.Service<TimestampIDGenerator>().Next()), spawnCenter, impulse);
}

void MineRoomLoot::DropMineral(Vector3 spawnCenter, Vector3 impulse) {
    Drop(NewMineral(room.Service<TimestampIDGenerator>().Next()), spawnCenter, impulse);
}

void MineRoomLoot::Drop(RockLoot& loot, Vector3 spawnCenter, Vector3 impulse) {
    Track(loot, false);
    loot.Drop(spawnCenter, impulse);
    Save(loot);
}

static Ore* AsOre(RockLoot* loot) { return dynamic_cast<Ore*>(loot); }

void MineRoomLoot::Save(RockLoot& loot) const {
    const Vector2 diff = room.GetRoomLocalDiff(loot.Object().WorldPosition());
    if (Ore* ore = AsOre(&loot)) {
        ore->SetMineRoomAddress(room.Mine(), room.RoomIndex());
        ore->SetMineRoomDropDiff(diff);
        room.User().SetOre(room.Mine(), room.RoomIndex(), ore->UID(), diff, ore->Type());
    } else {
        room.User().SetMineral(room.Mine(), room.RoomIndex(), loot.UID(), diff);
    }
}

// What is kicked lands again, but it is still the same one.
void MineRoomLoot::OnLanded(RockLoot& loot) {
    Find(loot)->hasLanded = true;
    Save(loot);
    if (!loot.IsMiningDrop() || !AsOre(&loot)) return;
    const auto isOreAtRest = [](const Lying& lying) { return lying.hasLanded && AsOre(lying.loot.Get()); };
    room.OnDroppedOre.Raise(room, static_cast<int>(std::ranges::count_if(all, isOreAtRest)));
}

// ---- What is taken, or too much

void MineRoomLoot::Forget(RockLoot& loot) {
    all.erase(Find(loot));
    if (AsOre(&loot)) {
        room.User().RemoveOre(room.Mine(), room.RoomIndex(), loot.UID());
    } else {
        room.User().RemoveMineral(room.Mine(), room.RoomIndex(), loot.UID());
    }
}

void MineRoomLoot::LimitOres(OreType type, int most) {
    const auto isOfType = [type](const Lying& lying) {
        const Ore* ore = AsOre(lying.loot.Get());
        return ore && ore->Type() == type;
    };
    if (std::ranges::count_if(all, isOfType) <= most) return;
    RockLoot& oldest = *std::ranges::find_if(all, isOfType)->loot;
    Forget(oldest);
    oldest.Release();
}

void MineRoomLoot::ReleaseDroppedOres() {
    std::erase_if(all, [](const Lying& lying) {
        Ore* ore = AsOre(lying.loot.Get());
        if (ore) ore->Release();
        return ore;
    });
    for (const auto& [key, entry] : room.User().GetDroppedOres(room.Mine(), room.RoomIndex()))
        room.User().RemoveOre(room.Mine(), room.RoomIndex(), key.uid);
}
