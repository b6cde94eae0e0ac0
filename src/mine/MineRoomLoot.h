#pragma once
#include "data/names/OreType.h"
#include "engine/Event.h"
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

    void DropOre(OreType type, Vector3 spawnCenter, Vector3 impulse);
    void DropMineral(Vector3 spawnCenter, Vector3 impulse);
    void LimitOres(OreType type, int most);
    void ReleaseDroppedOres();

    struct Lying {
        Ref<RockLoot> loot;
        bool hasLanded;
        bool isNear = true;  // to the miner
        Subscription landed, taken;
    };
    std::vector<Lying> all;

private:
    bool IsHere(std::int64_t uid) const;
    auto Find(const RockLoot& loot) {
        return std::ranges::find(all, &loot, [](const Lying& one) { return one.loot.Get(); });
    }
    Ore& NewOre(OreType type, std::int64_t uid) const;
    Mineral& NewMineral(std::int64_t uid) const;
    void Restore(RockLoot& loot, Vector2 diff);
    void Drop(RockLoot& loot, Vector3 spawnCenter, Vector3 impulse);
    void Track(RockLoot& loot, bool hasLanded);
    void Save(RockLoot& loot) const;
    void OnLanded(RockLoot& loot);
    void Forget(RockLoot& loot);

    MineRoom& room;
};
