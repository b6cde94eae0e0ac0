/*
 * Keeps track of the ores and minerals that lie or fly in one room, together with their records in
 * the saved game. New loot is tracked, dropped and saved at once; when it lands, it is counted,
 * put on a heap and saved again at its new place. Load brings saved loot back as if it had already
 * landed. When loot is taken, Forget undoes all of this, while Unload gives the objects back but
 * keeps their records for the next Load.
 */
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

static Ore* AsOre(RockLoot* loot) { return dynamic_cast<Ore*>(loot); }

// A saved game numbers ores and minerals each for themselves.
static std::int64_t OfMineral(std::int64_t uid) { return ~uid; }
// The complement gives minerals keys of their own, as long as uids aren't negative: mineral 5 is
// kept under -6, beside ore 5. The saved game still gets the plain uid.
static std::int64_t NumberOf(RockLoot& loot) { return AsOre(&loot) ? loot.UID() : OfMineral(loot.UID()); }

// ---- Filling and emptying the room

// The miner may have broken a rock of this room while it is being filled.
Task<> MineRoomLoot::Load(FrameBudget& budget) {
    for (const auto& [key, entry] : room.User().GetDroppedOres(room.Mine(), room.RoomIndex())) {
        // Loot that fell during the filling is already tracked and saved, and without this test it
        // would be made a second time.
        if (!IsDefined(entry.oreType) || all.Contains(key.uid)) continue;  // another version knows it
        // Asked before the ore is fetched, because fetching it may empty the pool.
        const bool isPooled = room.Resources().GetInactivePoolCount(ResourceKey::ORE_ORE) > 0;
        Ore& ore = NewOre(entry.oreType, key.uid);
        ore.SetMineRoomDropDiff(entry.diff);
        Restore(ore, entry.diff);
        co_await budget.Spend(isPooled);
    }
    for (const auto& [key, entry] : room.User().GetDroppedMinerals(room.Mine(), room.RoomIndex())) {
        if (all.Contains(OfMineral(key.uid))) continue;
        const bool isPooled = room.Resources().GetInactivePoolCount(ResourceKey::MINERAL_MINERAL) > 0;
        Restore(NewMineral(key.uid), entry.diff);
        co_await budget.Spend(isPooled);
    }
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
    // Tracking starts only after the loot is restored, so it is counted and put on its heap here
    // and not by OnLanded.
    Lying& lying = Track(loot);
    Count(lying);
    PutOnHeap(lying);
}

MineRoomLoot::Lying& MineRoomLoot::Track(RockLoot& loot) {
    Lying& lying = all[NumberOf(loot)];
    lying.loot = loot;
    lying.landed = loot.OnDroppedEnter.Subscribe([this](RockLoot& landed) { OnLanded(landed); });
    lying.taken = loot.OnDroppedExit.Subscribe([this](RockLoot& taken) { Forget(taken); });
    return lying;
}

// What still flies was saved where it came out of its rock; now it counts where it is.
void MineRoomLoot::Unload() {
    for (const auto& [uid, lying] : all) {
        if (!lying.loot) continue;
        // Loot that lies still was saved when it landed, so only what can't be picked up yet needs
        // its place written again.
        if (!lying.loot->CanPickUp()) Save(*lying.loot);
        lying.loot->Release();
    }
    all.Clear();
    heaps.clear();
    oresAtRest = 0;
}

// ---- What falls out of rocks

void MineRoomLoot::DropOre(OreType type, Vector3 spawnCenter, Vector3 impulse, bool isOfEndlessRock) {
    Ore& ore = NewOre(type, room.Service<TimestampIDGenerator>().Next());
    Drop(ore, spawnCenter, impulse);
    // Drop has made the entry, and Count reads this mark on landing: ores of an endless rock never
    // count as ores at rest.
    all[ore.UID()].isOfEndlessRock = isOfEndlessRock;
}

void MineRoomLoot::DropMineral(Vector3 spawnCenter, Vector3 impulse) {
    Drop(NewMineral(room.Service<TimestampIDGenerator>().Next()), spawnCenter, impulse);
}

void MineRoomLoot::Drop(RockLoot& loot, Vector3 spawnCenter, Vector3 impulse) {
    // Tracked before it is dropped, so that no landing is missed.
    Track(loot);
    loot.Drop(spawnCenter, impulse);
    Save(loot);
}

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
    Lying& lying = all[NumberOf(loot)];
    // Count passes over what it has counted before, so a kicked ore that lands again doesn't raise
    // the number twice.
    Count(lying);
    PutOnHeap(lying);
    Save(loot);
    if (loot.IsMiningDrop() && lying.isCounted) room.OnDroppedOre.Raise(room, oresAtRest);
}

void MineRoomLoot::Count(Lying& lying) {
    if (lying.isCounted || lying.isOfEndlessRock || !AsOre(lying.loot.Get())) return;
    lying.isCounted = true;
    ++oresAtRest;
}

// ---- Heaps. One sees only so many of those that lie on one spot, and all others cost nothing.

static constexpr std::size_t seenOfHeap = 4;

void MineRoomLoot::PutOnHeap(Lying& lying) {
    // Loot that was kicked leaves its old heap first, otherwise it would lie on two.
    TakeFromHeap(lying);
    constexpr float width = 0.25f;  // m
    // A heap is a square of 25 cm. At x = 0.6 the loot falls into square 2 and at -0.1 into -1; a
    // plain cast would put -0.1 into square 0 as well. Minerals share the type None, so they never
    // lie on a heap of ores.
    const Vector2 place = room.GetRoomLocalDiff(lying.loot->Object().WorldPosition()) * (1 / width);
    const Ore* ore = AsOre(lying.loot.Get());
    lying.heap = &heaps[{ore ? ore->Type() : OreType::None, static_cast<int>(std::floor(place.x)),
                         static_cast<int>(std::floor(place.y))}];
    // The size is read before the loot is added, so the first four are seen and the fifth is the
    // first to be buried.
    lying.loot->SetBuried(lying.heap->size() >= seenOfHeap);
    lying.heap->push_back(lying.loot.Get());
}

void MineRoomLoot::TakeFromHeap(Lying& lying) {
    if (!lying.heap) return;
    std::erase(*lying.heap, lying.loot.Get());
    // Those behind the removed one move up. If the second of six goes, the fifth becomes the
    // fourth and has to be shown.
    if (lying.heap->size() >= seenOfHeap) (*lying.heap)[seenOfHeap - 1]->SetBuried(false);
    lying.heap = nullptr;
}

// ---- What is taken

void MineRoomLoot::Forget(RockLoot& loot) {
    // The entry is gone after all.Remove, so the heap and the count come before it.
    Lying& lying = all[NumberOf(loot)];
    TakeFromHeap(lying);
    if (lying.isCounted) --oresAtRest;
    all.Remove(NumberOf(loot));
    if (AsOre(&loot)) {
        room.User().RemoveOre(room.Mine(), room.RoomIndex(), loot.UID());
    } else {
        room.User().RemoveMineral(room.Mine(), room.RoomIndex(), loot.UID());
    }
}

void MineRoomLoot::ReleaseDroppedOres() {
    all.RemoveIf([this](auto& entry) {
        Ore* ore = AsOre(entry.second.loot.Get());
        if (!ore) return false;
        TakeFromHeap(entry.second);
        ore->Release();
        return true;
    });
    // Only ores are counted, so none are left at rest, though minerals stay.
    oresAtRest = 0;
    // This also removes records that have no object in the room, such as those that Load passed
    // over or hasn't reached.
    for (const auto& [key, entry] : room.User().GetDroppedOres(room.Mine(), room.RoomIndex()))
        room.User().RemoveOre(room.Mine(), room.RoomIndex(), key.uid);
}
