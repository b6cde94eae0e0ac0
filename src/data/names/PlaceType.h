/*
 * Gives each named place a fixed number and tells from that number alone whether a training dummy
 * or a display stand is there. Order matters as much as the names do: `GetFacilityType` compares
 * against the first and last of a run, and `PlaceOfWeapon` adds a weapon's number to the place of
 * the sword. The forges 1 to 3, the smiths 17 to 19 and the shelves 41 to 46 must therefore stay
 * in the order sword, axe, hammer. The shelves go in pairs, so the first one for the hammer is 41
 * + 2 * 2 = 45. A new place needs an unused number outside these runs.
 */
#pragma once
#include "data/names/FacilityType.h"

// Every named place in the world. Saves hold the numbers, so places of one kind are spread over several ranges, and
// 139 is nobody's.
NAMED_ENUM(PlaceType, None = 0, Workbench_Sword = 1, Workbench_Axe = 2, Workbench_Hammer = 3, OreStand_Bronze = 4,
           OreStand_Silver = 5, OreStand_Gold = 6, Facility_CashCounter = 7, Facility_TrainingCenter = 8,
           TrainingDummy_01 = 9, TrainingDummy_02 = 10, TrainingDummy_03 = 11, TrainingDummy_04 = 12,
           TrainingDummy_05 = 13, TrainingDummy_06 = 14, TrainingDummy_07 = 15, TrainingDummy_08 = 16,
           Worker_Sword = 17, Worker_Axe = 18, Worker_Hammer = 19, Worker_OreSupport_01 = 20, Worker_OreSupport_02 = 21,
           Worker_OreSupport_03 = 22, Entrance_Bronze = 23, Entrance_Silver = 24, Entrance_Gold = 25, Exit_Bronze1 = 26,
           Exit_Bronze2 = 27, Exit_Silver1 = 28, Exit_Silver2 = 29, Exit_Gold1 = 30, Exit_Gold2 = 31,
           Entrance_Bronze_Room02 = 32, Entrance_Silver_Room02 = 33, Entrance_Gold_Room02 = 34,
           OreContainer_Bronze_Room01 = 35, OreContainer_Bronze_Room02 = 36, OreContainer_Silver_Room01 = 37,
           OreContainer_Silver_Room02 = 38, OreContainer_Gold_Room01 = 39, OreContainer_Gold_Room02 = 40,
           DisplayStand_Sword_01 = 41, DisplayStand_Sword_02 = 42, DisplayStand_Axe_01 = 43, DisplayStand_Axe_02 = 44,
           DisplayStand_Hammer_01 = 45, DisplayStand_Hammer_02 = 46, Worker_Cashier = 47, Worker_Repairer_01 = 48,
           Worker_Repairer_02 = 49, Worker_Repairer_03 = 50, Worker_Display_01 = 51, Worker_Display_02 = 52,
           MaterialStand_Sword = 53, CraftPosition_Sword = 54, OutputStand_Sword = 55, CashCounter_CashierPosition = 56,
           CashCounter_CollectBox = 57, TrashCan = 58, MiningOnBoardingPoint = 59, ExpansionArea = 60,
           Entrance_Bronze_Room03 = 61, Entrance_Bronze_Room04 = 62, Entrance_Silver_Room03 = 63,
           Entrance_Silver_Room04 = 64, Entrance_Gold_Room03 = 65, Entrance_Gold_Room04 = 66, Exit_Bronze3 = 67,
           Exit_Bronze4 = 68, Exit_Silver3 = 69, Exit_Silver4 = 70, Exit_Gold3 = 71, Exit_Gold4 = 72,
           OreContainer_Bronze_Room03 = 73, OreContainer_Bronze_Room04 = 74, OreContainer_Silver_Room03 = 75,
           OreContainer_Silver_Room04 = 76, OreContainer_Gold_Room03 = 77, OreContainer_Gold_Room04 = 78,
           ImmortalRock_Bronze = 79, ImmortalRock_Silver = 80, ImmortalRock_Gold = 81, Entrance_Bronze_Room05 = 82,
           Entrance_Bronze_Room06 = 83, Entrance_Bronze_Room07 = 84, Entrance_Bronze_Room08 = 85,
           Entrance_Bronze_Room09 = 86, Entrance_Bronze_Room10 = 87, Entrance_Silver_Room05 = 88,
           Entrance_Silver_Room06 = 89, Entrance_Silver_Room07 = 90, Entrance_Silver_Room08 = 91,
           Entrance_Silver_Room09 = 92, Entrance_Silver_Room10 = 93, Entrance_Gold_Room05 = 94,
           Entrance_Gold_Room06 = 95, Entrance_Gold_Room07 = 96, Entrance_Gold_Room08 = 97, Entrance_Gold_Room09 = 98,
           Entrance_Gold_Room10 = 99, Exit_Bronze5 = 100, Exit_Bronze6 = 101, Exit_Bronze7 = 102, Exit_Bronze8 = 103,
           Exit_Bronze9 = 104, Exit_Bronze10 = 105, Exit_Silver5 = 106, Exit_Silver6 = 107, Exit_Silver7 = 108,
           Exit_Silver8 = 109, Exit_Silver9 = 110, Exit_Silver10 = 111, Exit_Gold5 = 112, Exit_Gold6 = 113,
           Exit_Gold7 = 114, Exit_Gold8 = 115, Exit_Gold9 = 116, Exit_Gold10 = 117, OreContainer_Bronze_Room05 = 118,
           OreContainer_Bronze_Room06 = 119, OreContainer_Bronze_Room07 = 120, OreContainer_Bronze_Room08 = 121,
           OreContainer_Bronze_Room09 = 122, OreContainer_Bronze_Room10 = 123, OreContainer_Silver_Room05 = 124,
           OreContainer_Silver_Room06 = 125, OreContainer_Silver_Room07 = 126, OreContainer_Silver_Room08 = 127,
           OreContainer_Silver_Room09 = 128, OreContainer_Silver_Room10 = 129, OreContainer_Gold_Room05 = 130,
           OreContainer_Gold_Room06 = 131, OreContainer_Gold_Room07 = 132, OreContainer_Gold_Room08 = 133,
           OreContainer_Gold_Room09 = 134, OreContainer_Gold_Room10 = 135, GoldBeacon_CashCounter = 136,
           GoldBeacon_TrainingCenter = 137, Workbench = 138, DynamiteBox_Bronze_Room01 = 140,
           DynamiteBox_Bronze_Room02 = 141, DynamiteBox_Bronze_Room03 = 142, DynamiteBox_Bronze_Room04 = 143,
           DynamiteBox_Bronze_Room05 = 144, DynamiteBox_Bronze_Room06 = 145, DynamiteBox_Bronze_Room07 = 146,
           DynamiteBox_Bronze_Room08 = 147, DynamiteBox_Bronze_Room09 = 148, DynamiteBox_Bronze_Room10 = 149,
           DynamiteBox_Silver_Room01 = 150, DynamiteBox_Silver_Room02 = 151, DynamiteBox_Silver_Room03 = 152,
           DynamiteBox_Silver_Room04 = 153, DynamiteBox_Silver_Room05 = 154, DynamiteBox_Silver_Room06 = 155,
           DynamiteBox_Silver_Room07 = 156, DynamiteBox_Silver_Room08 = 157, DynamiteBox_Silver_Room09 = 158,
           DynamiteBox_Silver_Room10 = 159, DynamiteBox_Gold_Room01 = 160, DynamiteBox_Gold_Room02 = 161,
           DynamiteBox_Gold_Room03 = 162, DynamiteBox_Gold_Room04 = 163, DynamiteBox_Gold_Room05 = 164,
           DynamiteBox_Gold_Room06 = 165, DynamiteBox_Gold_Room07 = 166, DynamiteBox_Gold_Room08 = 167,
           DynamiteBox_Gold_Room09 = 168, DynamiteBox_Gold_Room10 = 169, MineToolMockup_Hammer = 170,
           MinetoolMockup_Drill = 171, MineToolMockup_Pickaxe = 172);

// Which kind of improvable facility stands there, if any.
constexpr FacilityType GetFacilityType(PlaceType place) {
    // Both ends count, so 9 to 16 are dummies, while 8, the training center itself, and 17, the
    // smith for swords, are not. The test holds only as long as the eight dummies stay without a
    // gap and nothing else is numbered between them. A ninth dummy could not follow directly, as
    // 17 is taken; it would need a number elsewhere and a test of its own here.
    if (place >= PlaceType::TrainingDummy_01 && place <= PlaceType::TrainingDummy_08)
        return FacilityType::TrainingDummy;
    // The shelves of all three weapons form one run from 41 to 46, so a single test covers them
    // whatever they hold. `DisplayStand_Axe_02`, for example, is 44 and falls inside. The
    // neighbours are a container in a mine at 40 and the cashier at 47, and neither may be drawn
    // in by widening the bounds. Which weapon a shelf is for is worked out separately, by
    // `WeaponAt`.
    if (place >= PlaceType::DisplayStand_Sword_01 && place <= PlaceType::DisplayStand_Hammer_02)
        return FacilityType::DisplayStand;
    // Reached by places whose names do begin with Facility as well: `Facility_CashCounter` is 7
    // and `Facility_TrainingCenter` is 8, both below the first run. A caller must therefore be
    // ready for `None` even with a real place.
    return FacilityType::None;
}
