#include "data/tuning/MineLayoutDesignData.h"

#include "kit/FieldLimits.h"

static const Registered<MineLayoutDesignData> registeredMineLayoutDesignData;

static Vector2 WithinCell(Vector2 offset) {
    return {std::clamp(offset.x, -1.0f, 1.0f), std::clamp(offset.y, -1.0f, 1.0f)};
}

void MineGridPoint::Authored(Fields& field) {
    AtLeast(field, "_x", x, 0);
    AtLeast(field, "_y", y, 0);
}

void MineSpot::AuthoredSpot(Fields& field) {
    field("_grid", Grid);
    field("_normalizedOffsetFromGridCenter", NormalizedOffsetFromGridCenter);
    NormalizedOffsetFromGridCenter = WithinCell(NormalizedOffsetFromGridCenter);
}

void MineRockDesignData::Authored(Fields& field) {
    AuthoredSpot(field);
    field("_rockDataID", RockDataID, Required);
}

void MineBombBarrelDesignData::Authored(Fields& field) {
    AuthoredSpot(field);
    field("_maxHitCount", MaxHitCount);
}

void MineToolUnlockPickupDesignData::Authored(Fields& field) {
    AuthoredSpot(field);
    field("_mineToolUnlockPickupID", MineToolUnlockPickupID, Required);
}

void ImmortalRockDesignData::Authored(Fields& field) {
    field("_requireDamage", RequireDamage);
    field("_dropOreType", DropOreType);
    field("_dropCount", DropCount);
}

void MineRoomBeaconDesignData::Authored(Fields& field) {
    const auto read = [&](Pad& pad, const char* placed, const char* grid, const char* offset) {
        field(placed, pad.Placed);
        field(grid, pad.Grid);
        field(offset, pad.NormalizedOffsetFromGridCenter);
        pad.NormalizedOffsetFromGridCenter = WithinCell(pad.NormalizedOffsetFromGridCenter);
    };
    read(TeleportCave, "_teleportCavePlaced", "_teleportCave", "_teleportCaveOffset");
    read(NextRoom, "_nextRoomPlaced", "_nextRoom", "_nextRoomOffset");
    read(Container, "_containerPlaced", "_container", "_containerOffset");
    read(DynamiteBox, "_dynamiteBoxBeaconPlaced", "_dynamiteBoxBeacon", "_dynamiteBoxBeaconOffset");
}

const MineRoomBeaconDesignData::Pad& MineRoomBeaconDesignData::Of(MineRoomBeaconRole role) const {
    switch (role) {
        case MineRoomBeaconRole::TeleportCave: return TeleportCave;
        case MineRoomBeaconRole::NextRoom: return NextRoom;
        case MineRoomBeaconRole::Container: return Container;
        case MineRoomBeaconRole::DynamiteBox: break;
    }
    return DynamiteBox;
}

void MineRoomDesignData::Authored(Fields& field) {
    std::vector<int> size{Columns, Rows};
    field("_size", size);
    size.resize(2);
    Columns = std::max(size[0], 1);
    Rows = std::max(size[1], 1);
    field("_xOffset", XOffset);
    field.ReadElsewhere("_teleportCavePlaced");  // every room has one
    field("_teleportCaveY", TeleportCaveY);
    field("_beacons", Beacons);
    field("_rocks", Rocks);
    field("_bombBarrels", BombBarrels);
    field("_mineToolUnlockPickups", MineToolUnlockPickups);
    field("_railPoints", RailPoints);
    field("_containerCreateIndex", ContainerCreateIndex);
    field("_containerStartIndex", ContainerStartIndex);
    field("_entranceDoorPlaced", EntranceDoorPlaced);
    field("_entranceDoorX", EntranceDoorX);
    field("_dynamiteBoxPlaced", DynamiteBoxPlaced);
    field("_dynamiteBox", DynamiteBox.Grid);
    field("_dynamiteBoxOffset", DynamiteBox.NormalizedOffsetFromGridCenter);
    DynamiteBox.NormalizedOffsetFromGridCenter = WithinCell(DynamiteBox.NormalizedOffsetFromGridCenter);
}

int MineRoomDesignData::ResolveRailPointIndex(int index, int defaultIndex) const {
    const int count = static_cast<int>(RailPoints.size());
    if (count == 0) return 0;
    return index >= 0 && index < count ? index : std::clamp(defaultIndex, 0, count - 1);
}

void MineLayoutDesignData::Authored(Fields& field) {
    field("_immortalRocks", ImmortalRocks);
    field("_rooms", Rooms);
}

int MineLayoutDesignData::TotalRockCount() const {
    int count = 0;
    for (const MineRoomDesignData& room : Rooms) count += static_cast<int>(room.Rocks.size());
    return count;
}

int MineLayoutDesignData::GetRoomRockCount(int roomIndex) const {
    return roomIndex >= 0 && roomIndex < std::ssize(Rooms) ? static_cast<int>(Rooms[roomIndex].Rocks.size()) : 0;
}
