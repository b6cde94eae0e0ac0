#pragma once
#include "engine/EnumNames.h"

// A place for a pad inside one mine. The layout of that mine says which `UnlockBeacon` stands there.
NAMED_ENUM(EMinePlaceType, Entrance = 0, Lift1 = 1, Lift1Upgrade = 2, ToRoom2 = 3, Lift2 = 4, Lift2Upgrade = 5,
           ToRoom3 = 6, ToRoom4 = 7, ExitRoom2 = 8, ExitRoom3 = 9, ExitRoom4 = 10, Lift3 = 11, Lift4 = 12,
           ImmortalRock = 13, ToRoom5 = 14, ToRoom6 = 15, ToRoom7 = 16, ToRoom8 = 17, ToRoom9 = 18, ToRoom10 = 19,
           ExitRoom5 = 20, ExitRoom6 = 21, ExitRoom7 = 22, ExitRoom8 = 23, ExitRoom9 = 24, ExitRoom10 = 25, Lift5 = 26,
           Lift6 = 27, Lift7 = 28, Lift8 = 29, Lift9 = 30, Lift10 = 31, DynamiteBox1 = 32, DynamiteBox2 = 33,
           DynamiteBox3 = 34, DynamiteBox4 = 35, DynamiteBox5 = 36, DynamiteBox6 = 37, DynamiteBox7 = 38,
           DynamiteBox8 = 39, DynamiteBox9 = 40, DynamiteBox10 = 41);
