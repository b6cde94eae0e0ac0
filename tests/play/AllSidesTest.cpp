#include "PlayTest.h"
#include "beacons/GoldBeacon.h"
#include "contract/GuidanceEvents.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/CharacterMover.h"
#include "engine/physics/Physics.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/StayZone.h"
#include "shop/TrainingDummy.h"

// A thumb aims at a thing, and not at the place before it.
class AllSidesTest : public PlayTest {
protected:
    // The first forge, shelf and counter stand, and nothing is left to teach.
    AllSidesTest() {
        User().SetOnboardingMainStep(1000);
        for (const std::string& key : std::vector(User().GetActiveOnboardingSubSteps()))
            User().CompleteOnboardingSubStep(key);
        for (const PlaceType place :
             {PlaceType::Workbench_Sword, PlaceType::DisplayStand_Sword_01, PlaceType::Facility_CashCounter,
              PlaceType::Facility_TrainingCenter, PlaceType::TrainingDummy_01})
            User().SetPlace(place, 1);
        Restart();
    }
    void Restart() {
        Quit();
        Start();
        Play(0.1f);
    }

    // Whoever stands in its zone is served there.
    struct Station {
        const SceneObject* zone;
        const Collider* body;  // that one bumps into; a pad has none
        Vector3 middle;
    };

    const Collider* BodyAt(Vector3 place) const {
        const Collider* smallest = nullptr;
        const auto size = [](const Collider& body) { return body.Space().half.x * body.Space().half.z; };
        const auto& physics = game->scene.services.Get<Physics>();
        physics.VisitAllSolids(physics.layers.Mask({"Furniture"}), [&](const Collider& body) {
            if (body.Space().PushOutSideways(place, 0).depth > 0 && (!smallest || size(body) < size(*smallest)))
                smallest = &body;
        });
        return smallest;
    }

    std::vector<Station> Stations() const {
        std::vector<Station> stations;
        World().Town->Object().VisitTree([&](SceneObject& object) {
            const auto* zone = object.Find<Collider>();
            if (!zone || !zone->Settings().isTrigger || !object.IsActive()) return;
            const auto* cave = object.Find<TeleportBeacon>();
            if (cave && User().GetPlace(cave->GetPlaceType()) == 0) return;  // behind its door
            if (!object.Find<FurnitureBase>() && !object.Find<BeaconBase>() && !object.Find<StayZone>()) return;
            const auto* forge = object.Find<StayZone>() ? object.FindInParents<CraftMakingStand>() : nullptr;
            const auto* counter = object.FindInParents<CashCounter>();
            std::vector<Vector3> things = {object.WorldPosition()};
            if (forge) {
                const Vector3 hearth = forge->Object().World().Point({-0.34f, 0, 0.4f});
                things = {forge->Object().FindChild("StandRoot")->WorldPosition(), hearth};
            }
            if (counter && object.Find<StayZone>())
                things = {counter->Object().WorldPosition(),
                          counter->Object().FindChild("PriceBoard")->WorldPosition()};
            for (const Vector3 thing : things) {
                const Collider* body = BodyAt(thing);
                const Vector3 middle = body ? body->Space().centre : thing;
                stations.push_back({&object, body, {middle.x, 0, middle.z}});
            }
        });
        return stations;
    }

    bool Touches(const Collider& body, float nearly = 0.02f) const {
        return body.Space().PushOutSideways(Miner(), minerRadius + nearly).depth > 0;
    }
    bool IsServedIn(const SceneObject& zone) const {
        return std::ranges::any_of(zone.Components(), [&](const auto& component) {
            const auto* part = dynamic_cast<const Collider*>(component.get());
            return part && Touches(*part, 0);
        });
    }
    static std::string NameOf(const SceneObject& zone) { return zone.Parent()->name + "/" + zone.name; }

    // Straight on until something stops him.
    void PushTowards(Vector3 place) const {
        auto& miner = World().Player->Transform().Need<CharacterMover>();
        for (float step = 1; step > 0.01f;) {
            const Vector3 before = Miner();
            const Vector3 way{place.x - before.x, 0, place.z - before.z};
            miner.Move(Normalized(way) * std::min(0.3f, way.Length()));
            step = (Miner() - before).Length();
        }
    }

    // Each takes only its own weapons, so they may serve him together.
    static bool AreShelves(const Station& one, const Station& other) {
        return one.zone->Find<DisplayStand>() && other.zone->Find<DisplayStand>();
    }

    void WalkUpToEverything(int age) {
        const std::vector<Station> stations = Stations();
        for (const Station& station : stations) {
            int touches = 0;
            for (int side = 0; side < 16; ++side) {
                const Vector3 start = station.middle + Placement::Turned({0, side * 22.5f, 0}).forward * 3;
                if (!game->scene.services.Get<WalkMap>().IsFree(start)) continue;
                World().Player->TeleportTo(start, {});
                PushTowards(station.middle);
                const bool isThere = station.body ? Touches(*station.body) : (Miner() - station.middle).Length() < 0.1f;
                if (!isThere) continue;
                ++touches;
                for (const Station& other : stations) {
                    const bool isMeant = other.zone == station.zone;
                    if (IsServedIn(*other.zone) == isMeant || (!isMeant && AreShelves(station, other))) continue;
                    ADD_FAILURE() << "age " << age << ": who comes to " << NameOf(*station.zone) << " from "
                                  << side * 22.5f << " degrees " << (isMeant ? "is not served" : "meets ")
                                  << (isMeant ? "" : NameOf(*other.zone)) << " at " << Miner().x << " " << Miner().z;
                }
            }
            EXPECT_GT(touches, 0) << "age " << age << ": nobody gets to " << NameOf(*station.zone);
        }
    }

    // All pads that can be seen are paid. False: there is none.
    bool Grow() {
        std::vector<UnlockBeacon> paid;
        for (const auto& [id, pad] : World().Town->UnlockBeacons())
            if (pad->Object().IsActive()) paid.push_back(id);
        for (const UnlockBeacon id : paid)
            Phase().SendInGameEvent(UnlockBeaconEvent(id, UnlockBeaconEventType::Completed));
        Restart();
        return !paid.empty();
    }

    static constexpr float minerRadius = 0.35f;
};

TEST_F(AllSidesTest, WhoeverTouchesAThingIsServedThereAndByNobodyElse) {
    int age = 0;
    do {
        if (age % 4 == 0) WalkUpToEverything(age);
    } while (Grow() && ++age < 20);
    EXPECT_GT(age, 5);
    WalkUpToEverything(age);
}

// It shows him where to stand, so all of it lies where he is served.
TEST_F(AllSidesTest, WhoStandsOnChalkIsServed) {
    constexpr float nearly = 0.15f;  // a bin takes all that is carried past, so it is a little smaller
    int drawings = 0;
    World().Town->Object().VisitTree([&](SceneObject& object) {
        auto* visual = object.Find<Visual>();
        const bool isChalk = object.name == "Soles" || object.Find<StayZone>() || object.Find<GoldBeacon>();
        if (!visual || !isChalk || !object.IsActive()) return;
        const SceneObject* owner = &object;
        while (!owner->Find<Collider>()) owner = owner->Parent();
        float farthest = 0;
        for (const auto& joint : visual->Current().GetLook().joints) {
            if (!joint.mesh) continue;
            for (const Mesh::Vertex& corner : joint.mesh->vertices) {
                const Vector3 place = object.World().Point(corner.place);
                float gap = INFINITY;
                for (const auto& component : owner->Components()) {
                    const auto* part = dynamic_cast<const Collider*>(component.get());
                    if (part && part->Settings().isTrigger)
                        gap = std::min(gap, -part->Space().PushOutSideways(place, 0).depth);
                }
                farthest = std::max(farthest, gap);
            }
        }
        ++drawings;
        EXPECT_LE(farthest, nearly) << NameOf(object);
    });
    EXPECT_GT(drawings, 9);
}

TEST_F(AllSidesTest, ABrokenDummyStopsNobodyOnHisWayToAnother) {
    User().SetPlace(PlaceType::TrainingDummy_02, 1);
    Restart();
    World().FindFurniture<TrainingDummy>(PlaceType::TrainingDummy_02)->SetHpByRatio(0);
    const Vector3 first = World().FindPlaceObject(PlaceType::TrainingDummy_01)->WorldPosition();
    for (const Vector3 start : {Vector3{-0.2f, 0, -2.3f}, {-0.1f, 0, 4.9f}, {2, 0, 1}}) {
        World().Player->TeleportTo(start, {});
        GoTo(first);
        EXPECT_LT((Miner() - first).Length(), 1.2f) << "from " << start.x << " " << start.z;
    }
}

TEST_F(AllSidesTest, WhoComesFromTheCustomersSideHopsBehindTheCounter) {
    const CashCounter& counter = *Phase().GetCashCounter();
    World().Player->TeleportTo(counter.Object().World().Point({0, 0, 2}), {});
    WalkTo(counter.Object().WorldPosition(), 1);
    float height = 0;
    EXPECT_TRUE(PlayUntil(1, [&] {
        height = std::max(height, Miner().y);
        return counter.HasCasher() && (Miner() - counter.CashierPosition()).Length() < 0.01f;
    }));
    EXPECT_GT(height, 1);
}
