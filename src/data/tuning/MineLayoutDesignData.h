#pragma once
#include <vector>

#include "data/names/MineRoomBeaconRole.h"
#include "data/names/OreType.h"
#include "engine/Vector2.h"
#include "engine/Vector3.h"

class Fields;

// A cell of a room: a column from the left and a row from the front, both from 0.
struct MineGridPoint {
    void Authored(Fields& field);
    int x = 0;
    int y = 0;
};

// A cell, and how far from its middle: 1 is its edge.
struct MineSpot {
    MineGridPoint Grid;
    Vector2 NormalizedOffsetFromGridCenter;

protected:
    void AuthoredSpot(Fields& field);
};

struct MineRockDesignData : MineSpot {
    void Authored(Fields& field);
    int RockDataID = 0;
};

struct MineBombBarrelDesignData : MineSpot {
    void Authored(Fields& field);
    int MaxHitCount = 3;
};

struct MineToolUnlockPickupDesignData : MineSpot {
    void Authored(Fields& field);
    int MineToolUnlockPickupID = 0;
};

struct MineRailPointDesignData : MineSpot {
    void Authored(Fields& field) { AuthoredSpot(field); }
};

struct ImmortalRockDesignData {
    void Authored(Fields& field);
    int RequireDamage = 10;  // for each drop
    OreType DropOreType = OreType::Stone;
    int DropCount = 1;
};

// The pads of a room, on which one opens the way out, the next room, the cart and the dynamite box.
struct MineRoomBeaconDesignData {
    void Authored(Fields& field);

    struct Pad : MineSpot {
        bool Placed = false;
    };
    Pad TeleportCave, NextRoom, Container, DynamiteBox;

    const Pad& Of(MineRoomBeaconRole role) const;
};

// One room: `Columns` x `Rows` cells, and what stands where. Saves name rocks and barrels by their place in these
// lists, so never reorder them.
struct MineRoomDesignData {
    void Authored(Fields& field);

    int XOffset = 0;  // cells that the room is shifted to the right
    int Columns = 5;
    int Rows = 5;
    int TeleportCaveY = 0;  // the row at whose right end the way out is
    MineRoomBeaconDesignData Beacons;
    std::vector<MineRockDesignData> Rocks;
    std::vector<MineBombBarrelDesignData> BombBarrels;
    std::vector<MineToolUnlockPickupDesignData> MineToolUnlockPickups;
    std::vector<MineRailPointDesignData> RailPoints;  // from the mine's exit inwards
    int ContainerCreateIndex = -1;                    // the rail point where the cart stands; -1: the middle one
    int ContainerStartIndex = -1;                     // where its ride begins; -1: the first one
    bool EntranceDoorPlaced = false;                  // row 0 is a wall with a door
    int EntranceDoorX = 0;
    bool DynamiteBoxPlaced = false;
    MineSpot DynamiteBox;

    int GetResolvedContainerStartIndex() const { return ResolveRailPointIndex(ContainerStartIndex, 0); }
    int GetResolvedContainerCreateIndex() const {
        return ResolveRailPointIndex(ContainerCreateIndex, static_cast<int>(RailPoints.size()) / 2);
    }
    int ResolveRailPointIndex(int index, int defaultIndex) const;
};

// A mine as its designers drew it: Data/MineLayoutDesignData_Bronze.asset and the others.
struct MineLayoutDesignData {
    static constexpr float GridUnitSize = 3;  // m, a side of a cell
    static constexpr int MaxSupportedRoomCount = 10;

    void Authored(Fields& field);

    int TotalRockCount() const;
    int GetRoomRockCount(int roomIndex) const;  // 0 for a room that there is not

    std::vector<ImmortalRockDesignData> ImmortalRocks;
    std::vector<MineRoomDesignData> Rooms;
};
