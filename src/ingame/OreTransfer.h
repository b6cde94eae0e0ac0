#pragma once
#include <span>
#include <vector>

#include "engine/Ref.h"
#include "engine/Tasks.h"
#include "ingame/InGameParts.h"

class Ore;
class OreStand;
enum class OreType;

// Ores that fly to a stand in the town, one after the other. What could not be seen any more on it goes there at once,
// and so does the rest when this ends, in whatever way.
class OreTransfer {
public:
    // Without a stand, the ores go back to the pool.
    OreTransfer(OreStand* stand, std::span<Ore* const> ores);
    OreTransfer(OreTransfer&&) = default;
    ~OreTransfer() { StoreRest(); }

    Task<> Play(float duration);

    static void Store(Ore& ore, OreStand& stand, bool animate);

    // A new ore that nobody holds yet; nullptr if the pool has none.
    static Ore* CreateOre(const InGameParts& parts, OreType oreType);

private:
    void StoreRest();

    Ref<OreStand> stand;
    std::vector<Ref<Ore>> ores;
};
