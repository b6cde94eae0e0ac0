#include <gtest/gtest.h>

#include <set>

#include "data/names/UnlockBeacon.h"
#include "ingame/TownPlan.h"

TEST(TownPlan, HasAPlaceForEverythingAndOnlyPadsThatExist) {
    const TownPlan plan = TownPlan::Load();
    std::set<PlaceType> places;
    for (const TownPlan::Thing& thing : plan.layout.things)
        EXPECT_TRUE(places.insert(thing.place).second) << thing.name;
    EXPECT_EQ(plan.layout.specialCustomerOrderPoints.size(), 3);
    for (const auto* pads : {&plan.layout.sequenceUnlockBeacons, &plan.layout.standAloneUnlockBeacons})
        for (const auto& [name, place] : *pads) EXPECT_TRUE(FromText<UnlockBeacon>(name)) << name;
    for (const auto& [kind, pieces] : plan.scenery) EXPECT_TRUE(plan.kinds.Contains(kind)) << kind;
}
