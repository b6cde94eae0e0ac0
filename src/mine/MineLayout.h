#pragma once
#include "data/names/MinePlaces.h"
#include "engine/OrderedMap.h"
#include "mine/DynamiteBoxStockController.h"
#include "mine/MineRailSystem.h"
#include "mine/MineRoom.h"

class ImmortalRock;
class InGameCommand;
class MineRailJunctionSwitch;
struct MineLayoutDesignData;

// A mine: its rooms, one behind the other, and its ore cart. It knows from the saved places which rooms are open and
// where the cart stands.
//
// Only the room in which the miner is, the focus, and its neighbours are filled. The in-game phase says which one that
// is.
class MineLayout final : public Component, public MinePlaces {
public:
    void Authored(Fields& field) override { field("railSystem", railSystem, Required); }

    // Once, in this order; Load then follows whenever a game was loaded.
    void Build(MineType mine, const MineLayoutDesignData& designData,
               const std::function<UnlockPaymentType(UnlockBeacon)>& paymentOf);
    void Initialize(InGameOrder& inGameOrder);
    void InitializeRailSystem(OreStand& linkedStand);  // the stand in the town for this mine's ore
    void Load();

    void Tick(float deltaTime);
    void CleanUp();

    MineType GetMineType() const { return mineType; }
    MineRailSystem& RailSystem() const { return *railSystem; }
    OreContainer& GetOreContainer() const { return railSystem->Container(); }
    Vector3 ContainerExitPoint() const { return containerExitPoint; }  // where the cart leaves the mine, in the world

    // Rooms count from 1. There is none with another number.
    int RoomCount() const { return static_cast<int>(rooms.size()); }
    MineRoom* GetRoom(int roomNo) const;
    bool IsRoomUnlocked(int roomNo) const;
    int GetRoomNoAtWorldPosition(Vector3 worldPosition) const;  // between rooms, it is the focus
    float DepthAt(Vector3 worldPosition) const;                 // from 0 in the first room to 1 in the last one

    // False: it is open already, or there is none. Otherwise the camera should now fly to its EntranceDoor and
    // CamPoint, and call its OnUnlockReveal when it sees it.
    bool UnlockRoom(int roomNo);

    // The nearest one that can be broken; the door, if the room is so far away that nothing lies in it.
    SceneObject* FindRock(int roomNo, Vector3 from) const;

    // The share of rocks that are broken
    float GetRoomProgress(int roomNo) const;
    float GetCurrentRoomProgress() const;  // of the last room that is open
    float GetProgress() const;

    // The cart stands in the last room that has a place for it.
    int GetHighestUnlockedOreContainerRoom() const;  // 0: there is none
    int GetOreContainerState() const;                // as good as the best that was bought for any room
    void ApplyRailSystemState();
    void ApplyRailRenderState();
    void ApplyCartSpectrumState();  // its ghost in the first open room that waits for it

    // The rocks that never break, at the end of the mine
    bool ActivateImmortalRocks();  // true: now for the first time
    SceneObject* GetImmortalRockObject() const;
    bool HasOnlyImmortalRocks(int roomNo) const;

    // The pads of all rooms, by what they open. Which price they ask is in content.
    OrderedMap<EMinePlaceType, BeaconBase*> Beacons() const;

    // Dynamite
    DynamiteBoxStockController& DynamiteStock() { return *dynamiteStock; }
    bool BuildDynamiteBox(int roomNo);  // true: now for the first time

    // Ways out
    TeleportCave* GetTeleportExit(int roomNo) const;
    bool IsTeleportExitUnlocked(int roomNo) const;
    TeleportCave* GetHighestUnlockedTeleportExit() const;
    int GetRoomNo(const TeleportCave* cave) const;  // 1 if it is of no room

    // Where the miner is. Filling the next rooms goes on for a few frames.
    void SetFocusRoom(int roomNo);
    int FocusRoomNo() const { return focusRoomNo; }  // -1: he is not in this mine
    Task<> PrepareFocusRoomsAsync(int roomNo);       // before he comes: fills the pools first
    void ReleaseAllRoomVisuals();                    // he has left

    // For the mine's screen and for developers
    void BreakFirstUnclearedRoomRocks();
    void ReleaseCurrentRoomDroppedOres();

private:
    static bool IsInFocusRange(int roomNo, int focus) { return focus > 0 && std::abs(roomNo - focus) < 2; }
    PoolTargets CollectFocusPoolRequirements(int roomNo) const;
    Task<> LoadNewAdjacentRooms(std::vector<int> roomNos);
    bool Save(const InGameCommand& done);  // false: it was so already
    int GetState(std::optional<PlaceType> place) const;
    void ConnectRailJunctions();
    void BuildImmortalRocks();
    void ApplyImmortalRockState();

    Ref<MineRailSystem> railSystem;

    MineType mineType = MineType::None;
    const MineLayoutDesignData* design = nullptr;
    InGameOrder* order = nullptr;
    std::vector<Ref<MineRoom>> rooms;
    std::vector<Subscription> roomEvents;
    std::vector<Ref<MineRailJunctionSwitch>> junctions;
    std::vector<Ref<ImmortalRock>> immortalRocks;
    std::optional<DynamiteBoxStockController> dynamiteStock;  // once it is built
    Vector3 containerExitPoint;
    int focusRoomNo = -1;
    Running focusLoading;
};
