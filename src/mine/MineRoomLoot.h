#pragma once
#include "data/names/OreType.h"
#include "engine/Event.h"
#include "engine/OrderedMap.h"
#include "engine/Ref.h"
#include "engine/Task.h"
#include "engine/Vector2.h"

class FrameBudget;
class MineRoom;
class Mineral;
class Ore;
class RockLoot;

// The ores and minerals of a room. Each is saved where it comes out of its rock, and again where it comes to lie.
class MineRoomLoot {
public:
    explicit MineRoomLoot(MineRoom& room) : room(room) {}

    Task<> Load(FrameBudget& budget);
    void Unload();

    // Gifts come when much ore lies about, but not for what an endless rock has given.
    void DropOre(OreType type, Vector3 spawnCenter, Vector3 impulse, bool isOfEndlessRock = false);
    void DropMineral(Vector3 spawnCenter, Vector3 impulse);
    void ReleaseDroppedOres();

    struct Lying {
        Ref<RockLoot> loot;
        bool isOfEndlessRock = false;
        bool isCounted = false;  // among the ores that lie about
        bool isNear = true;      // to the miner
        std::vector<RockLoot*>* heap = nullptr;
        Subscription landed, taken;
    };
    OrderedMap<std::int64_t, Lying> all;  // by NumberOf

private:
    Ore& NewOre(OreType type, std::int64_t uid) const;
    Mineral& NewMineral(std::int64_t uid) const;
    void Restore(RockLoot& loot, Vector2 diff);
    void Drop(RockLoot& loot, Vector3 spawnCenter, Vector3 impulse);
    Lying& Track(RockLoot& loot);
    void Count(Lying& lying);
    void PutOnHeap(Lying& lying);
    void TakeFromHeap(Lying& lying);
    void Save(RockLoot& loot) const;
    void OnLanded(RockLoot& loot);
    void Forget(RockLoot& loot);

    MineRoom& room;
    int oresAtRest = 0;
    // What lies on the same spot and looks the same.
    std::map<std::tuple<OreType, int, int>, std::vector<RockLoot*>> heaps;
};
