#include <gtest/gtest.h>

#include "data/names/MineUnlockBeaconResolver.h"
#include "data/tuning/MineLayoutDesignData.h"
#include "engine/Fields.h"

TEST(MineDesign, AllThreeMinesLoadAndFitTheirRooms) {
    for (const char* mine : {"Bronze", "Silver", "Gold"}) {
        SCOPED_TRACE(mine);
        MineLayoutDesignData design;
        Fields::Load(design, std::string("content/journey/assets/Data/MineLayoutDesignData_") + mine + ".json");
        ASSERT_GT(design.TotalRockCount(), 0);
        EXPECT_LE(design.Rooms.size(), MineLayoutDesignData::MaxSupportedRoomCount);
        for (const MineRoomDesignData& room : design.Rooms) {
            EXPECT_GE(room.RailPoints.size(), 2);
            EXPECT_LT(room.TeleportCaveY, room.Rows);
            EXPECT_EQ(room.EntranceDoorPlaced, &room != &design.Rooms.front());
            for (const MineRockDesignData& rock : room.Rocks) {
                EXPECT_LT(rock.Grid.x, room.Columns);
                EXPECT_LT(rock.Grid.y, room.Rows);
            }
        }
        EXPECT_EQ(design.GetRoomRockCount(-1), 0);
        EXPECT_EQ(design.GetRoomRockCount(design.Rooms.size()), 0);
    }
}

// Whoever looks at a pad sees it over the rock before it.
TEST(MineDesign, NoBigRockLeansOverAPrice) {
    for (const char* mine : {"Bronze", "Silver", "Gold"}) {
        MineLayoutDesignData design;
        Fields::Load(design, std::string("content/journey/assets/Data/MineLayoutDesignData_") + mine + ".json");
        for (const MineRoomDesignData& room : design.Rooms)
            for (const auto& [role, name] : NamesOf(MineRoomBeaconRole{}))
                for (const MineRockDesignData& rock : room.Rocks) {
                    const MineRoomBeaconDesignData::Pad& pad = room.Beacons.Of(role);
                    const bool isBig = rock.RockDataID % 10 == 2;
                    if (pad.Placed && isBig && rock.Grid.x == pad.Grid.x && rock.Grid.y == pad.Grid.y - 1)
                        EXPECT_LE(rock.NormalizedOffsetFromGridCenter.y, 0)
                            << mine << " " << &room - design.Rooms.data() + 1 << ": " << name;
                }
    }
}

TEST(MineDesign, ACartWithoutAPlaceStartsAtTheFirstRailPointAndStandsAtTheMiddleOne) {
    MineRoomDesignData room;
    EXPECT_EQ(room.GetResolvedContainerCreateIndex(), 0);
    room.RailPoints.resize(5);
    EXPECT_EQ(room.GetResolvedContainerStartIndex(), 0);
    EXPECT_EQ(room.GetResolvedContainerCreateIndex(), 2);
    room.ContainerCreateIndex = 7;
    EXPECT_EQ(room.GetResolvedContainerCreateIndex(), 2);
    room.ContainerCreateIndex = 4;
    EXPECT_EQ(room.GetResolvedContainerCreateIndex(), 4);
}

TEST(MineDesign, EachPlaceOfAMineHasItsPad) {
    const struct {
        MineType mine;
        EMinePlaceType place;
        int pad;  // 0: none
    } cases[] = {
        {MineType::Silver, EMinePlaceType::ToRoom3, 1002},       {MineType::Gold, EMinePlaceType::Lift1, 1500},
        {MineType::Bronze, EMinePlaceType::DynamiteBox10, 2109}, {MineType::Gold, EMinePlaceType::ImmortalRock, 1702},
        {MineType::Bronze, EMinePlaceType::ExitRoom2, 800},      {MineType::Bronze, EMinePlaceType::Entrance, 0},
        {MineType::Bronze, EMinePlaceType::Lift1Upgrade, 0},     {MineType::None, EMinePlaceType::ToRoom2, 0}};
    for (const auto& [mine, place, pad] : cases)
        EXPECT_EQ(int(MineUnlockBeaconResolver::TryGetTarget(mine, place).value_or(UnlockBeacon::None)), pad);
    for (const int pad : {808, 2709, 1700})
        EXPECT_TRUE(MineUnlockBeaconResolver::IsMineUnlockTarget(UnlockBeacon(pad)));
    for (const int pad : {700, 1600, 3000})
        EXPECT_FALSE(MineUnlockBeaconResolver::IsMineUnlockTarget(UnlockBeacon(pad)));
}

TEST(MineDesign, WhatComesAfterTheLastRoomIsTheRockThatNeverBreaks) {
    using Role = MineRoomBeaconRole;
    const auto placeOf = MineUnlockBeaconResolver::TryGetPlaceType;
    EXPECT_EQ(placeOf(4, 5, true, Role::NextRoom), EMinePlaceType::ToRoom5);
    EXPECT_EQ(placeOf(5, 5, true, Role::NextRoom), EMinePlaceType::ImmortalRock);
    EXPECT_EQ(placeOf(5, 5, false, Role::NextRoom), std::nullopt);
    EXPECT_EQ(placeOf(1, 5, true, Role::TeleportCave), std::nullopt);
}

TEST(MineDesign, SavedPlacesAreFoundByMineAndRoom) {
    EXPECT_EQ(MinePlaces::TryGetRoomPlaceType(MineType::Gold, 10), PlaceType::Entrance_Gold_Room10);
    EXPECT_EQ(MinePlaces::TryGetRoomPlaceType(MineType::Gold, 1), std::nullopt);
    EXPECT_EQ(MinePlaces::TryGetRoomPlaceType(MineType::None, 2), std::nullopt);
    EXPECT_EQ(MinePlaces::TryGetOreContainerPlaceType(MineType::Silver, 1), PlaceType::OreContainer_Silver_Room01);
    EXPECT_EQ(MinePlaces::TryGetTeleportPlaceType(MineType::Bronze, 7), PlaceType::Exit_Bronze7);
    EXPECT_EQ(MinePlaces::TryGetDynamiteBoxPlaceType(MineType::Bronze, 11), std::nullopt);
}
