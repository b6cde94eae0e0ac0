#pragma once
#include <array>
#include <functional>

#include "beacons/UnlockPayment.h"
#include "data/names/MineRoomBeaconRole.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "engine/Ref.h"
#include "mine/MineRoomVisualPlacement.h"

class BeaconBase;
class CaveGateNumber;
class CaveLantern;
class Door;
class DynamiteBox;
class MineRail;
class ResourceService;
class TeleportCave;

// What always stands in a room. All of it may be missing.
struct MineRoomBuildResult {
    Ref<TeleportCave> TeleportExit;
    Ref<Door> EntranceDoor;
    Ref<CaveLantern> GateLanterns;
    Ref<CaveGateNumber> GateNumber;
    Vector3 ContainerStartPoint;   // of the cart, in the room
    Vector3 ContainerCreatePoint;  // likewise
    Ref<DynamiteBox> Dynamite;
    std::array<Ref<BeaconBase>, 4> Beacons;  // the pads, by MineRoomBeaconRole
    Ref<MineRail> NormalRail;
    Ref<MineRail> BrokenRail;
    std::vector<MineRoomVisualPlacement> VisualPlacements;
    std::vector<Ref<SceneObject>> Pooled;  // all that has to go back to its pool
};

// Turns the design of a room into a place: floor, walls, gate, way out and rails. Also knows where in the room things
// stand. In a room, x is to the right from its middle and z inwards from its first row; a cell is 3 m wide.
class MineRoomBuilder {
public:
    explicit MineRoomBuilder(const MineRoomDesignData& roomData) : roomData(roomData) {}

    // A pad's look says what it asks for.
    using PaymentOfPad = std::function<UnlockPaymentType(MineRoomBeaconRole)>;
    MineRoomBuildResult BuildRoom(SceneObject& roomRoot, ResourceService& resources, bool isFirstRoom, bool isLastRoom,
                                  const PaymentOfPad& paymentOfPad) const;

    // The pieces of floor and walls, which come and go with the miner.
    std::vector<MineRoomVisualPlacement> BuildVisualPlacements(bool isFirstRoom, bool isLastRoom) const;

    Vector3 GridToLocalXZ(int gridX, int gridY) const;  // the middle of a cell, which may lie outside
    Vector3 GetGridOffsetLocalPosition(const MineSpot& spot) const;
    std::optional<Vector3> TryGetRailPointPosition(int index) const;

    // Where the cart leaves the mine.
    static float GetContainerExitZ(int firstRoomSizeY) { return static_cast<float>(-firstRoomSizeY); }

    // The rocks that never break share the last row evenly.
    static float GetImmortalRockX(int index, int count, float halfWidth);

    // Where a room begins in its mine.
    static Vector3 GetRoomLocalPosition(const std::vector<MineRoomDesignData>& rooms, int index);

private:
    static constexpr float cellSize = MineLayoutDesignData::GridUnitSize;
    static constexpr float halfCell = cellSize / 2;

    void BuildFloor(SceneObject& roomRoot) const;
    void BuildWalls(SceneObject& roomRoot, bool isFirstRoom, bool isLastRoom) const;
    void BuildGate(SceneObject& roomRoot, ResourceService& resources, MineRoomBuildResult& result) const;
    void BuildBeacons(SceneObject& roomRoot, ResourceService& resources, const PaymentOfPad& paymentOfPad,
                      MineRoomBuildResult& result) const;
    void BuildRails(SceneObject& roomRoot, ResourceService& resources, MineRoomBuildResult& result) const;
    void AddEntranceWall(std::vector<MineRoomVisualPlacement>& placements) const;
    void AddSideWalls(std::vector<MineRoomVisualPlacement>& placements, int column, float side) const;

    const MineRoomDesignData& roomData;
};
