#pragma once
#include <array>
#include <memory>

#include "beacons/GoldBeacon.h"
#include "data/names/SaleType.h"
#include "goods/Mineral.h"
#include "goods/Ore.h"
#include "ingame/TownLayout.h"
#include "mine/MineLayout.h"
#include "player/PlayerEntity.h"
#include "shop/FurnitureBase.h"
#include "shop/WorkerBase.h"

class OreStand;
class Product;
enum class PlaygroundType;
enum class UnlockBeacon;

// Everything that lives in the world: the town, the mines, the miner, and all that they hold. It ticks what is active,
// in a fixed order, and finds things for whoever asks.
//
// Goods come and go while others are being ticked. Those that leave are ticked until the end of that frame. As they are
// pooled, one may leave and come back within a frame; so each leaving takes away one coming, not all.
class BrannicManager {
public:
    ~BrannicManager();

    void Tick(float deltaTime);
    void CleanUp(ResourceService& resources);

    // From the save to the world.
    void LoadMines();
    void LoadFurniture(const UserCacheService& user);
    void RefreshCashCounterPlacement(const UserCacheService& user);  // the shop may have grown
    void LoadWorkers(const UserCacheService& user);                  // each to his post
    void ApplyTeleportBeaconStates(const UserCacheService& user);
    void ApplyTeleportBeaconState(PlaceType placeType, int state);
    bool ApplyPlaceState(PlaceType placeType, int state);  // false: nothing there can take it

    // Nullptr if there is none.
    MineLayout* GetMineLayout(PlaygroundType playground) const;
    MineLayout* GetMineLayout(MineType mine) const;
    MineLayout* GetMineLayout(OreType oreType) const;  // rare ore comes from the mine of its metal
    TeleportCave* ResolveDestinationCave(PlaygroundType from, PlaygroundType to) const;
    PlaceType GetCurrentMineExitPlaceType(PlaygroundType playground, int roomNo) const;

    SceneObject* FindPlaceObject(PlaceType placeType) const;  // in the town or in a mine
    static PlaceType GetMineEntrancePlaceType(PlaceType placeType);
    static PlaceType GetMineEntrancePlaceType(UnlockBeacon beacon);

    OreStand* GetTargetOreStand(OreType oreType) const;  // where it belongs in the town; stone, too
    OreStand* GetBestTakableOreStand() const;

    template <class T> T* FindFurniture(PlaceType placeType) const {
        for (FurnitureBase* furniture : FurnitureBases)
            if (auto* found = dynamic_cast<T*>(furniture); found && furniture->Place() == placeType) return found;
        return nullptr;
    }

    // The same, only if it is built.
    template <class T> T* FindBuilt(PlaceType placeType) const {
        T* found = FindFurniture<T>(placeType);
        return found && found->Object().IsActive() ? found : nullptr;
    }

    WorkerBase* FindWorker(PlaceType placeType) const;  // hired or not
    GoldBeacon* GetGoldBeacon(SaleType place) const;    // where its income lies

    // The pads of the town and of all mines.
    OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> GetUnlockBeacons() const;

    Ref<TownLayout> Town;
    std::array<Ref<MineLayout>, 3> Mines;  // by MineType
    std::unique_ptr<PlayerEntity> Player;  // none without a template for him

    std::vector<FurnitureBase*> FurnitureBases;
    std::vector<WorkerBase*> Workers;
    std::vector<BeaconBase*> BeaconBases;
    std::vector<Ore*> Ores, RemovedOres;
    std::vector<Product*> Products, RemovedProducts;
    std::vector<Mineral*> Minerals, RemovedMinerals;
};
