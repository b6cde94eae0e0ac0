/*
 * Loads the town plan and checks it against the names the code knows: no place is given twice,
 * each pad is a known beacon and each piece of scenery has a kind. A second test loads a plan with
 * one point left out.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <set>
#include <sstream>

#include "TempFolder.h"
#include "data/names/UnlockBeacon.h"
#include "engine/Files.h"
#include "ingame/TownPlan.h"

TEST(TownPlan, HasAPlaceForEverythingAndOnlyPadsThatExist) {
    const TownPlan plan = TownPlan::Load();
    std::set<PlaceType> places;
    // The insert fails for a place that is already in the set.
    for (const TownPlan::Thing& thing : plan.layout.things)
        EXPECT_TRUE(places.insert(thing.place).second) << thing.name;
    EXPECT_EQ(plan.layout.specialCustomerOrderPoints.size(), 3);
    for (const auto* pads : {&plan.layout.sequenceUnlockBeacons, &plan.layout.standAloneUnlockBeacons})
        for (const auto& [name, place] : *pads) EXPECT_TRUE(FromText<UnlockBeacon>(name)) << name;
    for (const auto& [kind, pieces] : plan.scenery) EXPECT_TRUE(plan.kinds.Contains(kind)) << kind;
}

TEST(TownPlan, CustomersInAHurryMayComeFromWhereAllDo) {
    const TempFolder folder;
    std::ofstream town(folder.path / "town.json");
    std::istringstream lines(*ReadFile("content/town/town.json"));
    // Drops the point by leaving out its line, so it must stand on a single line in town.json.
    for (std::string line; std::getline(lines, line);)
        if (line.find("\"CustomerFastSpawnPoint\"") == line.npos) town << line << '\n';
    // Writes out what is still buffered before the plan is read.
    town.close();
    TownPlan plan;
    Fields::Load(plan, folder.path / "town.json");
    EXPECT_EQ(plan.layout.points["CustomerFastSpawnPoint"].at, plan.layout.points["CustomerSpawnPoint"].at);
}
