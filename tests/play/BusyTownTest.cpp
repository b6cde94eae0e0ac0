/*
 * Runs a fully staffed town for five minutes of game time, frame by frame, and compares the place
 * and heading of the people with those of the frame before. The constructor builds and hires
 * through commands and lets two seconds pass before a test begins. Ore is fed in while the town is
 * watched, and at the end there must be gold at the counter. The second test pushes the counter
 * away and expects the building of a forge to put it back without losing its customer.
 */
#include <map>

#include "PlayTest.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "engine/physics/WalkAgent.h"
#include "shop/CashCounter.h"
#include "shop/CustomerEntity.h"
#include "shop/OreStand.h"

// All that can be built in the town, and everybody hired. Ore comes as from busy mines.
class BusyTownTest : public PlayTest {
protected:
    BusyTownTest() {
        for (const ProductType type : {ProductType::Sword, ProductType::Axe, ProductType::Hammer}) {
            Request<BuildCraftStandCommand>(type);
            for (const int shelf : {1, 2}) Request<BuildDisplayStandCommand>(type, shelf);
            Request<HireCraftWorkerCommand>(type);
        }
        Request<BuildCashCounterCommand>();
        Request<HireCashierWorerCommand>();
        Request<UnlockTrainingCenterCommand>(3);
        for (int dummy = 1; dummy <= 8; ++dummy) Request<BuildTrainingDummyCommand>(dummy, 1.0f);
        for (int i = 1; i <= 3; ++i) Request<HireLoadWorkerCommand>(i);
        for (int i = 1; i <= 2; ++i) Request<HireDisplayWorkerCommand>(i);
        for (int i = 1; i <= 3; ++i) Request<HireRepairerWorkerCommand>(i);
        for (const PlaceType mine : {PlaceType::Entrance_Bronze, PlaceType::Entrance_Silver, PlaceType::Entrance_Gold})
            User().SetPlace(mine, 1);
        User().SetContentsUnlocked(ContentsUnlockType::CustomerManager, true);
        Play(2);
    }
    void AddOre() {
        for (const OreType type : {OreType::Bronze, OreType::Silver, OreType::Gold})
            World().GetTargetOreStand(type)->Store(NewOre(type), true);
    }
    const std::vector<WalkAgent*>& People() const { return game->scene.services.Get<WalkMap>().agents; }
};

TEST_F(BusyTownTest, PeopleWalkAndStandAsPeopleDo) {
    struct Person {
        Vector3 place;
        float yaw;
        int standing = 0;  // frames
        int age = 0;       // frames
    };
    std::map<const WalkAgent*, Person> people;
    constexpr int minutes = 5;
    for (int frame = 0; frame < minutes * 3600 && !HasFailure(); ++frame) {
        // One ore of each kind every 3 seconds, which makes 100 of each in the 18000 frames.
        if (frame % 180 == 0) AddOre();
        Play(1 / 60.0f);
        // Those who left are dropped before anything else: the pair check below reads their
        // objects, and an address used again later must start a new entry.
        std::erase_if(people, [&](const auto& one) { return !std::ranges::count(People(), one.first); });
        for (const WalkAgent* agent : People()) {
            const SceneObject& object = agent->Object();
            const Vector3 place = object.WorldPosition();
            const float yaw = object.Rotation().y;
            // A newcomer is entered with his present place and yaw, so his first comparison is
            // with himself and passes.
            const auto [found, isNew] = people.try_emplace(agent, Person{place, yaw});
            Person& person = found->second;
            const std::string who = object.name + " in frame " + std::to_string(frame);
            EXPECT_EQ(place.y, 0) << who << " hangs in the air";
            // The limits are for one frame: 0.1 means 6 units a second, and 15 degrees below means
            // 900 a second.
            EXPECT_LT((place - person.place).Length(), 0.1f) << who << " jumps";
            // The remainder takes the short way round: from 359 to 1 degrees the difference is
            // -358, which becomes 2.
            EXPECT_LT(std::abs(std::remainder(yaw - person.yaw, 360.0f)), 15) << who << " turns at once";
            // A customer may stay 10800 frames, three minutes. Anybody else gets 18000 more, which
            // is longer than the test runs, so staff never count as lost.
            EXPECT_LT(person.age++, 3 * 3600 + 3600 * minutes * !object.Find<CustomerEntity>()) << who << " is lost";
            person.standing = place == person.place ? person.standing + 1 : 0;
            person.place = place;
            person.yaw = yaw;
        }
        if (frame % 60 > 0) continue;
        // Once a second, each pair is taken once by comparing addresses. Both must have stood
        // still for more than 30 frames, so people who brush past each other don't count.
        for (const auto& [agent, one] : people)
            for (const auto& [otherAgent, other] : people)
                if (agent < otherAgent && one.standing > 30 && other.standing > 30)
                    EXPECT_GT((one.place - other.place).Length(), 0.45f)
                        << agent->Object().name << " stands in " << otherAgent->Object().name << " in frame " << frame;
    }
    EXPECT_GT(Phase().GetCashCounter()->Gold().StoredGold(), 0);
}

TEST_F(BusyTownTest, TheCounterAndItsLineStandWhereTheGrownShopHasThem) {
    CashCounter& counter = *Phase().GetCashCounter();
    const Vector3 place = counter.Object().WorldPosition();
    for (int i = 0; i < 120 && !counter.HasCustomer(); ++i) {
        AddOre();
        Play(1);
    }
    counter.SetPosition(place + Vector3{0, 0, -1});
    // The forge is taken out of the save first, so that the command has one to build.
    User().SetPlace(PlaceType::Workbench_Hammer, 0);
    Request<BuildCraftStandCommand>(ProductType::Hammer);
    EXPECT_EQ(counter.Object().WorldPosition(), place);
    EXPECT_TRUE(counter.HasCustomer());
}
