#pragma once
#include "beacons/UnlockBeaconBase.h"
#include "contract/FieldRewardOfferAreaData.h"
#include "data/names/MineToolType.h"
#include "data/names/PlaceType.h"
#include "engine/Ref.h"
#include "engine/physics/WalkMap.h"
#include "ingame/TownPlan.h"
#include "mine/TeleportCave.h"

class FurnitureBase;
class GroundEntity;
class WorkerBase;
enum class MineType;

// The town: builds itself from its plan, and knows what stands at each place and where its points are. What a place is
// like is up to the saved state; see BrannicManager.
class TownLayout final : public Component {
public:
    void OnCreate() override;

    // What stands for a place, even while it is not built: a stand, a worker, the way out of a cave. Nullptr if it is
    // not in the town.
    SceneObject* GetPlaceObject(PlaceType type) const;

    // A named point: "ShopEntrancePoint".
    SceneObject* GetPoint(std::string_view name) const;
    SceneObject* GetSpecialCustomerOrderPoint(int index) const;
    SceneObject* GetTrainingFocusPos(int level) const;  // 1 to 3
    SceneObject* GetShopFocusPos(int level) const;      // 0 to 2

    // In the order in which the world ticks it.
    void ForEachFurniture(const std::function<void(FurnitureBase&, PlaceType)>& visit) const;
    void ForEachWorker(const std::function<void(WorkerBase&, PlaceType)>& visit) const;

    TeleportCave& GetTeleport(MineType mine) const { return *caves[static_cast<int>(mine)]; }
    static PlaceType GetMineToolMockupPlaceType(MineToolType type);

    // The pads on which the player pays for what is new.
    const OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>>& UnlockBeacons() const { return unlockBeacons; }

    const std::vector<FieldRewardOfferAreaData>& FieldRewardOfferAreas() const { return offerAreas; }

    const TownPlan& Plan() const { return *plan; }
    GroundEntity& Floor() const;

private:
    void AddGround();
    void AddMinerEdge();
    bool IsCaveMouth(Vector3 place) const;
    void AddScenery();
    void AddPieces(SceneObject& group, const TownPlan::Scenery& scenery) const;
    void AddFurniture();
    void AddUnlockBeacons();
    void FindSpots();
    SceneObject& Put(const std::string& name, const TownPlan::Spot& spot);

    std::optional<TownPlan> plan;
    std::optional<WalkMap> walkMap;
    Ref<GroundEntity> floor;
    OrderedMap<PlaceType, Ref<SceneObject>> places;
    OrderedMap<PlaceType, Ref<SceneObject>> spots;  // parts of what stands at a place, to which one can be led
    std::map<std::string, Ref<SceneObject>, std::less<>> points;
    std::vector<Ref<SceneObject>> specialCustomerOrderPoints;
    std::array<Ref<TeleportCave>, 3> caves;
    OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> unlockBeacons;
    std::vector<FieldRewardOfferAreaData> offerAreas;
};
