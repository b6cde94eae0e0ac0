/*
 * Checks the plan of a room, a list of placements worked out from the design data alone, without a
 * scene. The two flags of BuildVisualPlacements() add the wall at the entrance and the wall at the
 * end, and each test turns on what it needs. Positions are in metres on a grid of 3 m.
 */
#include <gtest/gtest.h>

#include "mine/MineRoomBuilder.h"

static int CountOf(MineRoomVisualKind kind, const std::vector<MineRoomVisualPlacement>& placements) {
    return static_cast<int>(std::ranges::count(placements, kind, &MineRoomVisualPlacement::Kind));
}

TEST(MineRoomBuilder, SideWallsCloseRoomsOfAnyDepth) {
    const struct {
        // The pieces must add up to the rows: 2 * front + 3 * full + 2 * back. Ten rows make 2 + 6
        // + 2 and five make 2 + 3.
        int rows, front, full, back;
    } cases[] = {{3, 0, 1, 0}, {4, 1, 0, 1}, {5, 1, 1, 0}, {7, 1, 1, 1}, {10, 1, 2, 1}, {12, 0, 4, 0}};
    for (const auto& [rows, front, full, back] : cases) {
        SCOPED_TRACE(rows);
        MineRoomDesignData room;
        room.Rows = rows;
        const auto placements = MineRoomBuilder(room).BuildVisualPlacements(false, false);
        EXPECT_EQ(CountOf(MineRoomVisualKind::CaveTile, placements), 5 * rows);
        // Twice the number in the table, as a room has a wall on either side.
        EXPECT_EQ(CountOf(MineRoomVisualKind::CaveWall2GridsFront, placements), 2 * front);
        EXPECT_EQ(CountOf(MineRoomVisualKind::CaveWall3Grids, placements), 2 * full);
        EXPECT_EQ(CountOf(MineRoomVisualKind::CaveWall2GridsBack, placements), 2 * back);
    }
}

TEST(MineRoomBuilder, TheCartComesInThroughTheEntranceWallsGate) {
    MineRoomDesignData room;
    room.Columns = 4;
    room.RailPoints.resize(1);
    room.RailPoints[0].Grid.x = 1;
    // An offset of 1 is half a cell, 1.5 m. Column 1 of four has its middle at -1.5, so the rail
    // comes in at x = 0, where the gate must be.
    room.RailPoints[0].NormalizedOffsetFromGridCenter = {1, 0};  // between the second and the third column
    std::vector<float> plain;
    for (const auto& placement : MineRoomBuilder(room).BuildVisualPlacements(true, false)) {
        if (placement.Kind == MineRoomVisualKind::CaveWallFirstWithGate)
            EXPECT_EQ(placement.LocalPosition, (Vector3{0, 0, -3}));
        if (placement.Kind == MineRoomVisualKind::CaveWallFirstWithoutGate) plain.push_back(placement.LocalPosition.x);
    }
    // The closed pieces join the gate at 12 m to the left and to the right of it.
    EXPECT_EQ(plain, (std::vector<float>{-12, 12}));
}

TEST(MineRoomBuilder, TheWallAtTheEndShowsItsVariantsInTurn) {
    MineRoomDesignData room;
    room.Columns = 3;
    std::vector<int> variants;
    int fences = 0, lights = 0;
    for (const auto& placement : MineRoomBuilder(room).BuildVisualPlacements(false, true)) {
        if (placement.Kind != MineRoomVisualKind::CaveWallLast) continue;
        variants.push_back(placement.State.WallIndex);
        fences += placement.State.IsOnFence;
        lights += placement.State.LightOn;
    }
    // Variants repeat as 1, 0, 2 along the seven pieces.
    EXPECT_EQ(variants, (std::vector<int>{1, 0, 2, 1, 0, 2, 1}));
    EXPECT_EQ(fences, 3);
    EXPECT_EQ(lights, 1);
}

TEST(MineRoomBuilder, RoomsFollowEachOther) {
    std::vector<MineRoomDesignData> rooms(2);
    rooms[0].Rows = 4;
    rooms[1].Columns = 3;
    rooms[1].XOffset = 1;
    EXPECT_EQ(MineRoomBuilder::GetRoomLocalPosition(rooms, 0), (Vector3{6, 0, 0}));
    // The 4 rows of the room before it put this one at z = 4 * 3 = 12. Its x fits (3 - 1) / 2 * 3
    // = 3 for its columns and 3 more for the offset of one column.
    EXPECT_EQ(MineRoomBuilder::GetRoomLocalPosition(rooms, 1), (Vector3{6, 0, 12}));
    // The rocks stand in a row around 0. The last of three, 6 m apart, is at 2 * 6 - 6 = 6, and a
    // single one is in the middle.
    EXPECT_EQ(MineRoomBuilder::GetImmortalRockX(2, 3, 6), 6);
    EXPECT_EQ(MineRoomBuilder::GetImmortalRockX(0, 1, 6), 0);
}
