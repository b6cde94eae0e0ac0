/*
 * Builds the fixed parts of one room from its design: ground, unseen walls, gate, way out, pads
 * and rails. BuildRoom calls the steps in turn and gathers their objects in one result, where
 * those from the resource service are also listed in Pooled. The floor and the unseen blocks are
 * plain children of the room's root and aren't listed. Floor tiles and most wall pieces are only
 * worked out as placements, while those in the gate's row are made at once. What the service
 * doesn't deliver is left out, and the rest is still built. The design is held by reference, so it
 * has to outlive the builder.
 */
#include "mine/MineRoomBuilder.h"

#include "beacons/BeaconBase.h"
#include "data/ResourceKey.h"
#include "engine/physics/Collider.h"
#include "mine/CaveGateNumber.h"
#include "mine/CaveLantern.h"
#include "mine/DynamiteBox.h"
#include "mine/GroundEntity.h"
#include "mine/MineRail.h"
#include "mine/TeleportCave.h"
#include "services/ResourceService.h"
#include "shop/Door.h"

// Columns lie evenly around x = 0: with five of them and cells of 3 m, column 0 is at -6 and
// column 4 at 6. Columns -1 and Columns are the cells just outside, where the side walls stand.
Vector3 MineRoomBuilder::GridToLocalXZ(int gridX, int gridY) const {
    return {(gridX - (roomData.Columns - 1) * 0.5f) * cellSize, 0, gridY * cellSize};
}

// The offset is in half cells, so 1 is the edge of the cell and 0 its middle: an x of 1 moves the
// spot by 1.5 m.
Vector3 MineRoomBuilder::GetGridOffsetLocalPosition(const MineSpot& spot) const {
    const Vector2 offset = spot.NormalizedOffsetFromGridCenter;
    return GridToLocalXZ(spot.Grid.x, spot.Grid.y) + Vector3{offset.x * halfCell, 0, offset.y * halfCell};
}

std::optional<Vector3> MineRoomBuilder::TryGetRailPointPosition(int index) const {
    if (index < 0 || index >= std::ssize(roomData.RailPoints)) return std::nullopt;
    return GetGridOffsetLocalPosition(roomData.RailPoints[index]);
}

// A single rock stands in the middle, because the formula would divide by 0. Four rocks and a half
// width of 6 give steps of 4: -6, -2, 2 and 6.
float MineRoomBuilder::GetImmortalRockX(int index, int count, float halfWidth) {
    return count == 1 ? 0 : 2 * halfWidth / (count - 1) * index - halfWidth;
}

// A room begins where the rows of all rooms before it end: after rooms of 8 and 10 rows, the third
// is at z = 54. Half the width is added to x because a room's origin is its middle, so column 0
// lies at XOffset cells however wide the room is.
Vector3 MineRoomBuilder::GetRoomLocalPosition(const std::vector<MineRoomDesignData>& rooms, int index) {
    int rowsBefore = 0;
    for (int i = 0; i < index; ++i) rowsBefore += rooms[i].Rows;
    return {rooms[index].XOffset * cellSize + (rooms[index].Columns - 1) * halfCell, 0, rowsBefore * cellSize};
}

MineRoomBuildResult MineRoomBuilder::BuildRoom(SceneObject& roomRoot, ResourceService& resources, bool isFirstRoom,
                                               bool isLastRoom, const PaymentOfPad& paymentOfPad) const {
    MineRoomBuildResult result;
    result.VisualPlacements = BuildVisualPlacements(isFirstRoom, isLastRoom);
    BuildFloor(roomRoot);
    BuildWalls(roomRoot, isFirstRoom, isLastRoom);
    // The cave stands one column outside the room, in the gap that BuildWalls leaves in the right
    // side.
    if (auto* cave = resources.Get<TeleportCave>(ResourceKey::CAVE_TELEPORTCAVEINSIDE, roomRoot,
                                                 GridToLocalXZ(roomData.Columns, roomData.TeleportCaveY))) {
        cave->Object().SetRotation({0, 270, 0});
        result.TeleportExit = cave;
        result.Pooled.push_back(cave->Object());
    }
    if (roomData.EntranceDoorPlaced) BuildGate(roomRoot, resources, result);
    if (roomData.DynamiteBoxPlaced)
        if (auto* box = resources.Get<DynamiteBox>(ResourceKey::FURNITURE_DYNAMITEBOX, roomRoot,
                                                   GetGridOffsetLocalPosition(roomData.DynamiteBox))) {
            result.Dynamite = box;
            result.Pooled.push_back(box->Object());
        }
    // Without a rail point of that index, the place is the room's origin.
    result.ContainerStartPoint = TryGetRailPointPosition(roomData.GetResolvedContainerStartIndex()).value_or(Vector3());
    result.ContainerCreatePoint =
        TryGetRailPointPosition(roomData.GetResolvedContainerCreateIndex()).value_or(Vector3());
    BuildBeacons(roomRoot, resources, paymentOfPad, result);
    BuildRails(roomRoot, resources, result);
    return result;
}

// Thick, and a little wider than the room, so that nothing ever falls through it.
void MineRoomBuilder::BuildFloor(SceneObject& roomRoot) const {
    // The top is at height 0, as the block is centred half its thickness below. Five columns give
    // a width of 20 m, which is 2.5 m more than the room on each side.
    constexpr float border = 5, thickness = 10;
    SceneObject& floor = roomRoot.AddChild("Floor");
    floor.Add<GroundEntity>().groundType = EGroundType::UnGround;
    Collider::AddTo(floor,
                    {.layer = "Ground",
                     .centre = {0, -thickness / 2, (roomData.Rows - 1) * halfCell},
                     .size = {roomData.Columns * cellSize + border, thickness, roomData.Rows * cellSize + border}});
}

// A block that nobody sees stands wherever the miner must not go. The wall is open where the way out is.
void MineRoomBuilder::BuildWalls(SceneObject& roomRoot, bool isFirstRoom, bool isLastRoom) const {
    const auto addBlock = [&](int x, int y) {
        Collider::AddTo(roomRoot.AddChild("InvisibleWall", GridToLocalXZ(x, y)),
                        {.layer = "Ground", .size = {cellSize, 10, cellSize}});
    };
    // Only the first room is closed in front and only the last one behind; a single room is both.
    // Between rooms it is row 0 that blocks the way, except in the column of the door.
    for (int x = 0; x < roomData.Columns; ++x) {
        if (isFirstRoom) addBlock(x, -1);
        if (isLastRoom) addBlock(x, roomData.Rows);
        if (roomData.EntranceDoorPlaced && x != roomData.EntranceDoorX) addBlock(x, 0);
    }
    for (int y = 0; y < roomData.Rows; ++y) {
        addBlock(-1, y);
        if (y != roomData.TeleportCaveY) addBlock(roomData.Columns, y);
    }
}

// Row 0 is a wall with a door. It always stands, because one sees it from the room before.
void MineRoomBuilder::BuildGate(SceneObject& roomRoot, ResourceService& resources, MineRoomBuildResult& result) const {
    for (int x = 0; x < roomData.Columns; ++x) {
        if (x == roomData.EntranceDoorX) continue;
        const MineRoomVisualPlacement wall{.Kind = MineRoomVisualKind::CaveWallBetweenRoom,
                                           .LocalPosition = GridToLocalXZ(x, 0),
                                           .Yaw = 180,
                                           .State = {.WallIndex = x}};
        SceneObject* piece = resources.Get(GetResourceKey(wall.Kind), roomRoot);
        // A missing piece leaves a hole to look through but not to walk through, since the unseen
        // block stands there anyway.
        if (!piece) continue;
        wall.Apply(*piece);
        result.Pooled.push_back(*piece);
    }
    SceneObject* gate = resources.Get(ResourceKey::LAYOUT_MINE_PART_CAVEGATEBETWEENROOM, roomRoot,
                                      GridToLocalXZ(roomData.EntranceDoorX, 0));
    if (!gate) return;
    gate->SetRotation({0, 180, 0});
    result.GateLanterns = gate->Find<CaveLantern>();
    result.EntranceDoor = gate->FindFirst<Door>();
    result.GateNumber = gate->FindFirst<CaveGateNumber>();
    result.Pooled.push_back(*gate);
}

static const char* PadFor(UnlockPaymentType payment) {
    switch (payment) {
        case UnlockPaymentType::SpecialOre: return ResourceKey::BEACON_UNLOCKSPECIALOREBEACON;
        case UnlockPaymentType::BronzeOre: return ResourceKey::BEACON_UNLOCKBRONZEOREBEACON;
        case UnlockPaymentType::SilverOre: return ResourceKey::BEACON_UNLOCKSILVEROREBEACON;
        case UnlockPaymentType::GoldOre: return ResourceKey::BEACON_UNLOCKGOLDOREBEACON;
        // Any other payment gets the gold pad.
        default: return ResourceKey::BEACON_UNLOCKGOLDBEACON;
    }
}

void MineRoomBuilder::BuildBeacons(SceneObject& roomRoot, ResourceService& resources, const PaymentOfPad& paymentOfPad,
                                   MineRoomBuildResult& result) const {
    for (const auto& [role, name] : NamesOf(MineRoomBeaconRole{})) {
        const auto& pad = roomData.Beacons.Of(role);
        if (!pad.Placed) continue;
        // The pad lies 1 cm above the ground, whose top is at 0, so that the two don't share a
        // plane.
        auto* beacon = resources.Get<BeaconBase>(PadFor(paymentOfPad(role)), roomRoot,
                                                 GetGridOffsetLocalPosition(pad) + Vector3{0, 0.01f, 0});
        if (!beacon) continue;
        // The role itself is the index, so its values have to stay within the four places of the
        // array.
        result.Beacons[static_cast<int>(role)] = beacon;
        result.Pooled.push_back(beacon->Object());
    }
}

void MineRoomBuilder::BuildRails(SceneObject& roomRoot, ResourceService& resources, MineRoomBuildResult& result) const {
    std::vector<Vector3> positions;
    for (const MineRailPointDesignData& point : roomData.RailPoints)
        positions.push_back(GetGridOffsetLocalPosition(point));
    // One point makes no line, so both rails stay empty and users of the result have to expect
    // that.
    if (positions.size() < 2) return;
    // Both rails get the same points and lie on the same spot. The points are already local to the
    // room, so the rail itself stands at its origin.
    const auto build = [&](const char* key) {
        auto* rail = resources.Get<MineRail>(key, roomRoot, Vector3());
        if (!rail) return Ref<MineRail>();
        rail->ApplyPoints(positions);
        rail->ConfigureContainerPoints(roomData.GetResolvedContainerStartIndex(),
                                       roomData.GetResolvedContainerCreateIndex());
        result.Pooled.push_back(rail->Object());
        return Ref<MineRail>(rail);
    };
    result.NormalRail = build(ResourceKey::LAYOUT_MINE_PART_NORMALRAIL);
    result.BrokenRail = build(ResourceKey::LAYOUT_MINE_PART_BROKENRAIL);
}

std::vector<MineRoomVisualPlacement> MineRoomBuilder::BuildVisualPlacements(bool isFirstRoom, bool isLastRoom) const {
    std::vector<MineRoomVisualPlacement> placements;
    for (int x = 0; x < roomData.Columns; ++x)
        for (int y = 0; y < roomData.Rows; ++y)
            placements.push_back({.Kind = MineRoomVisualKind::CaveTile, .LocalPosition = GridToLocalXZ(x, y)});
    if (isFirstRoom) AddEntranceWall(placements);
    if (isLastRoom) {
        constexpr int beyondEachSide = 2;
        // The wall goes on for two pieces on each side of the room. Adding 3 keeps the remainder
        // from being negative: x = -2 gives 1 and x = -1 gives 2. Lights are on in even columns
        // except the last one, so with five columns in 0 and 2.
        for (int x = roomData.Columns + beyondEachSide - 1; x >= -beyondEachSide; --x)
            placements.push_back({.Kind = MineRoomVisualKind::CaveWallLast,
                                  .LocalPosition = GridToLocalXZ(x, roomData.Rows),
                                  .Yaw = 180,
                                  .State = {.WallIndex = (x + 3) % 3,
                                            .IsOnFence = x >= 0 && x < roomData.Columns,
                                            .LightOn = x >= 0 && x < roomData.Columns - 1 && x % 2 == 0}});
    }
    AddSideWalls(placements, -1, 1);
    AddSideWalls(placements, roomData.Columns, -1);
    return placements;
}

// The cart comes in through the gate, wherever that is; on both sides the wall goes on as far as one can see.
void MineRoomBuilder::AddEntranceWall(std::vector<MineRoomVisualPlacement>& placements) const {
    constexpr float pieceWidth = 12;
    // Without rail points the gate stands in the middle.
    const float gateX = TryGetRailPointPosition(0).value_or(Vector3()).x;
    // This is one cell beyond the room's edge: 10.5 m from the middle with five columns.
    const float end = (roomData.Columns + 2) * halfCell;
    const auto add = [&](MineRoomVisualKind kind, float x) {
        placements.push_back({.Kind = kind, .LocalPosition = {x, 0, -cellSize}, .Yaw = 180});
    };
    // Counts pieces until the wall's left edge reaches the end. With the gate at 0 its own piece
    // covers -6 to 6, which falls short of -10.5, so one more piece stands at -12 and reaches -18.
    int onTheLeft = 0;
    while (gateX - onTheLeft * pieceWidth - pieceWidth / 2 > -end) ++onTheLeft;
    for (int i = onTheLeft; i > 0; --i) add(MineRoomVisualKind::CaveWallFirstWithoutGate, gateX - i * pieceWidth);
    add(MineRoomVisualKind::CaveWallFirstWithGate, gateX);
    // The same test to the right, but each piece is added as soon as the wall before it is found
    // too short.
    for (int i = 0; gateX + i * pieceWidth + pieceWidth / 2 < end; ++i)
        add(MineRoomVisualKind::CaveWallFirstWithoutGate, gateX + (i + 1) * pieceWidth);
}

// Pieces of three rows, and one or two of two rows where they don't fit. On the right they are mirrored.
void MineRoomBuilder::AddSideWalls(std::vector<MineRoomVisualPlacement>& placements, int column, float side) const {
    int row = 0;
    const auto add = [&](MineRoomVisualKind kind, int rows) {
        placements.push_back(
            {.Kind = kind, .LocalPosition = GridToLocalXZ(column, row), .Yaw = 270, .LocalScale = {1, 1, side}});
        row += rows;
    };
    // Eight rows are 2 + 3 + 3. Seven are 2 + 3 + 2, where the last piece is the back one, and
    // nine need only pieces of three.
    if (roomData.Rows % 3 != 0) add(MineRoomVisualKind::CaveWall2GridsFront, 2);
    while (roomData.Rows - row >= 3) add(MineRoomVisualKind::CaveWall3Grids, 3);
    if (row < roomData.Rows) add(MineRoomVisualKind::CaveWall2GridsBack, 2);
}
