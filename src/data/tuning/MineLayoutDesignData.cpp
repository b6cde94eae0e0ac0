#include "data/tuning/MineLayoutDesignData.h"

#include "engine/Format.h"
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
    field("_rockDataID", RockDataID, Required, Noun{"RockData"});
}

void MineBombBarrelDesignData::Authored(Fields& field) {
    AuthoredSpot(field);
    field("_maxHitCount", MaxHitCount, From(1));
}

void MineToolUnlockPickupDesignData::Authored(Fields& field) {
    AuthoredSpot(field);
    field("_mineToolUnlockPickupID", MineToolUnlockPickupID, Required, Noun{"MineToolUnlockPickupData"});
}

void ImmortalRockDesignData::Authored(Fields& field) {
    field("_requireDamage", RequireDamage, From(1));
    field("_dropOreType", DropOreType);
    field("_dropCount", DropCount, From(1));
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
    field("_entranceDoorPlaced", EntranceDoorPlaced);
    field("_entranceDoorX", EntranceDoorX, From(0, Columns - 1));
    field.ReadElsewhere("_teleportCavePlaced");  // every room has one
    field("_teleportCaveY", TeleportCaveY, From(0, Rows - 1));

    // Only the rails run through the gate.
    const auto stands = [&](const MineGridPoint& cell, const std::string& at, bool isRail = false) {
        field.Need(cell.x < Columns && cell.y < Rows, "this is outside its room", at);
        field.Need(!EntranceDoorPlaced || cell.y > 0 || (isRail && cell.x == EntranceDoorX),
                   "this is in the wall with the gate", at);
    };
    const auto stand = [&](const auto& things, bool areRails = false) {
        for (std::size_t i = 0; i < things.size(); ++i) stands(things[i].Grid, "[" + std::to_string(i) + "]", areRails);
    };
    field("_beacons", Beacons);
    for (const auto& [role, name] : NamesOf(MineRoomBeaconRole{}))
        if (const auto& pad = Beacons.Of(role); pad.Placed) stands(pad.Grid, "." + std::string(name));
    field("_rocks", Rocks);
    stand(Rocks);
    field("_bombBarrels", BombBarrels);
    stand(BombBarrels);
    field("_mineToolUnlockPickups", MineToolUnlockPickups);
    stand(MineToolUnlockPickups);
    field("_railPoints", RailPoints);
    field.Need(RailPoints.size() >= 2, "rails need at least two points");
    stand(RailPoints, true);
    field("_containerCreateIndex", ContainerCreateIndex);
    field("_containerStartIndex", ContainerStartIndex);
    field("_dynamiteBoxPlaced", DynamiteBoxPlaced);
    field("_dynamiteBox", DynamiteBox.Grid);
    if (DynamiteBoxPlaced) stands(DynamiteBox.Grid, "");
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
    field("_rooms", Rooms, Required);
    field.Need(Rooms.size() <= MaxSupportedRoomCount,
               Format("there are places and pads for {0} rooms only", {MaxSupportedRoomCount}));
    if (Rooms.size() > MaxSupportedRoomCount) Rooms.resize(MaxSupportedRoomCount);
    for (std::size_t i = 0; i < Rooms.size(); ++i) {
        const std::string at = "[" + std::to_string(i) + "]";
        field.Need(Rooms[i].EntranceDoorPlaced == (i > 0), "all rooms but the first begin with a gate", at);
        if (Rooms[i].RailPoints.empty()) continue;
        const MineSpot& cart = Rooms[i].RailPoints[Rooms[i].GetResolvedContainerCreateIndex()];
        const float row = cart.Grid.y + cart.NormalizedOffsetFromGridCenter.y / 2;
        field.Need((i == 0 || row >= 1.5f) && (i + 1 == Rooms.size() || row <= Rooms[i].Rows - 1.5f),
                   "here, the cart stands in the way to a gate", at + "._containerCreateIndex");
    }
}

int MineLayoutDesignData::TotalRockCount() const {
    int count = 0;
    for (const MineRoomDesignData& room : Rooms) count += static_cast<int>(room.Rocks.size());
    return count;
}

int MineLayoutDesignData::GetRoomRockCount(int roomIndex) const {
    return roomIndex >= 0 && roomIndex < std::ssize(Rooms) ? static_cast<int>(Rooms[roomIndex].Rocks.size()) : 0;
}
