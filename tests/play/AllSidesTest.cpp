#include "PlayTest.h"
#include "beacons/GoldBeacon.h"
#include "beacons/UnlockBeaconBase.h"
#include "contract/GuidanceEvents.h"
#include "contract/MineCommands.h"
#include "engine/Facing.h"
#include "engine/physics/CharacterMover.h"
#include "engine/physics/Physics.h"
#include "goods/ObjectProperties.h"
#include "mine/DynamiteBox.h"
#include "mine/TeleportCave.h"
#include "player/PlayerFeedbackView.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/StayZone.h"
#include "shop/TrainingCenter.h"
#include "shop/TrainingDummy.h"
#include "shop/TrashCan.h"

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
                const Vector3 fireplace = forge->Object().World().Point({-1, 0, -0.4f});
                things = {forge->Object().FindChild("StandRoot")->WorldPosition(), fireplace};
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

// Where he sees how full a shelf is, it takes what he brings.
TEST_F(AllSidesTest, AShelfServesWhoeverSeesItsGauge) {
    auto* shelf = World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Sword_01);
    const float reach = std::sqrt(Phase().GetFacilityUpgradeViewThreshold()) - 0.02f;
    int places = 0;
    for (int side = 0; side < 24; ++side) {
        const Vector3 way = Placement::Turned({0, side * 15.0f, 0}).forward * reach;
        const Vector3 place = shelf->Object().World().Point(way);
        if (!game->scene.services.Get<WalkMap>().IsFree(place)) continue;
        World().Player->TeleportTo({50, 0, 50}, {});
        Play(0.1f);
        World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
        World().Player->TeleportTo(place, {0, LookAngle_OnlyYAxis(shelf->Object().WorldPosition() - place), 0});
        if (IsServedIn(*Phase().GetCashCounter()->Object().FindChild("StayZone"))) continue;  // that needs free hands
        EXPECT_TRUE(PlayUntil(2, [&] { return shelf->Size() > 0; })) << "from " << side * 15 << " degrees";
        EXPECT_TRUE(PlayUntil(2, [&] { return shelf->Give(ProductType::Sword, OreType::Bronze); }));
        ++places;
    }
    EXPECT_GT(places, 8);
}

// He stops half a step too early, looking roughly at it. Or his ring touches it, and he looks elsewhere; then his hands
// fill a moment later.
TEST_F(AllSidesTest, WhoeverStopsBeforeAThingIsServed) {
    constexpr float ring = 0.6f;
    constexpr float halfAStep = 0.3f;
    User().SetPlace(PlaceType::TrainingDummy_02, 1);
    Restart();
    auto& forge = *World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword);
    auto& shelf = *World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Sword_01);
    auto& dummy = *World().FindFurniture<TrainingDummy>(PlaceType::TrainingDummy_02);
    CashCounter& counter = *Phase().GetCashCounter();
    const auto isLoaded = [&] { return World().Player->HasCarriedObject(); };
    const auto takeSword = [&] { World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)}); };
    struct Errand {
        std::string name;
        Vector3 place;
        std::function<void()> prepare;
        std::function<bool()> isDone;
    };
    const std::vector<Errand> errands = {
        {"the anvil", forge.Object().FindChild("StandRoot")->WorldPosition(),
         [&] {
             while (forge.OutputStand().Give(ObjectAll(), nullptr)) {
             }  // he would fetch them first
             forge.MaterialStand().TryTake(NewOre(OreType::Bronze), nullptr);
         },
         [&] { return forge.HasMaker(); }},
        {"the counter", counter.Object().WorldPosition(), [] {}, [&] { return counter.HasCasher(); }},
        {"the broken dummy", dummy.Object().WorldPosition(), [&] { dummy.SetHpByRatio(0); },
         [&] { return dummy.HasRepairer(); }},
        {"the shelf", shelf.Object().World().Point({0, 0, 0.6f}),
         [&] {
             while (shelf.Give(ProductType::Sword, OreType::Bronze)) {
             }
             takeSword();
         },
         [&] { return !isLoaded(); }},
        {"the table of swords", forge.OutputStand().Object().WorldPosition(),
         [&] {
             forge.OutputStand().TryTake(NewWeapon(ProductType::Sword), nullptr);
             Play(1);  // it lands
         },
         isLoaded},
    };
    const SceneObject& bin = *World().FindPlaceObject(PlaceType::TrashCan);
    for (const Errand& errand : errands) {
        const Collider* body = BodyAt(errand.place);
        int places = 0;
        for (int side = 0; side < 32; ++side) {
            const bool looksAway = side % 4 == 0;
            const float heading = side * 11.25f;
            const Vector3 way = Placement::Turned({0, heading, 0}).forward;
            Vector3 place = errand.place - way * 3;
            const float distance = looksAway ? ring : ring + halfAStep;
            while (body->Space().PushOutSideways(place, distance).depth <= 0) place = place + way * 0.02f;
            if (!game->scene.services.Get<WalkMap>().IsFree(place)) continue;
            World().Player->TeleportTo(bin.World().Point({0, 0, 1.4f}), {});
            WalkTo(bin.World().Point({0, 0, 0.85f}));
            PlayUntil(5, [&] { return !isLoaded(); });
            Play(0.1f);
            errand.prepare();
            const float aside = looksAway ? 130 : side % 2 == 0 ? 20 : -20;
            World().Player->TeleportTo({place.x, 0, place.z}, {0, heading + aside, 0});
            EXPECT_TRUE(PlayUntil(1.2f, errand.isDone))
                << errand.name << " from " << heading << " degrees, at " << place.x << " " << place.z;
            const bool isWork = &errand < &errands[2];
            EXPECT_FALSE(isWork && PlayUntil(0.6f, [&] { return !errand.isDone(); })) << errand.name << " lets him go";
            ++places;
        }
        EXPECT_GT(places, 15) << errand.name;
    }
}

// Whoever brings swords stops where he has room, and looks wherever he was pulled last.
TEST_F(AllSidesTest, AShelfTakesWhatIsBroughtFromAStepBehindIt) {
    auto* shelf = World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Sword_01);
    for (const float aside : {-1.0f, 0.0f, 1.0f})
        for (const float heading : {0, 90, 180, 270}) {
            const int before = shelf->Size();
            World().Player->TeleportTo({-9, 0, -7}, {});
            Play(0.1f);
            World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
            World().Player->TeleportTo(shelf->Object().World().Point({aside, 0, -2.3f}), {0, heading, 0});
            EXPECT_TRUE(PlayUntil(2, [&] { return shelf->Size() > before; })) << aside << " m aside, " << heading;
            while (shelf->Give(ProductType::Sword, OreType::Bronze)) {
            }
        }
}

TEST_F(AllSidesTest, TheAnvilAsksForFreeHandsOnlyIfThereIsOreToForge) {
    auto& forge = *World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword);
    const SceneObject& speech = *game->scene.Root().FindFirst<PlayerFeedbackView>()->speechBubble;
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    World().Player->TeleportTo(forge.MakerPosition(), {});
    Play(1);
    EXPECT_FALSE(speech.IsActive());
    forge.MaterialStand().TryTake(NewOre(OreType::Bronze), nullptr);
    Play(1);
    EXPECT_TRUE(speech.IsActive());
}

// The anvil is only a step away from these two. Who has no gold, or on the frame too little, works there.
TEST_F(AllSidesTest, WhoeverStopsAtAPadPaysBeforeAnythingElseDrawsHim) {
    constexpr int price = 1000;
    auto& forge = *World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword);
    forge.MaterialStand().TryTake(NewOre(OreType::Bronze), nullptr);
    int works = 0;
    for (const UnlockBeacon id : {UnlockBeacon::CashierWorker, UnlockBeacon::CraftWorkerSword}) {
        Phase().ActivateBeacon(id);
        UnlockBeaconBase& pad = **World().Town->UnlockBeacons().Find(id);
        for (const float x : {0.7f, 0.9f, 1.1f})
            for (const float z : {-0.5f, 0.0f, 0.5f})
                for (const int gold : {0, price / 2, price}) {
                    World().Player->TeleportTo({-9, 0, -7}, {});
                    WalkTo(Miner() + Vector3{1, 0, 0});
                    User().TrySpendGold(User().GetGold());
                    User().ClearUnlockPaymentProgress(id);
                    pad.SetTarget(id, {UnlockPaymentType::Gold, price});
                    User().AddGold(gold);
                    const Vector3 place = pad.Object().WorldPosition() + Vector3{x, 0, z};
                    World().Player->TeleportTo(place + Vector3{0.5f, 0, -0.5f}, {});
                    WalkTo(place);
                    const auto& miner = World().Player->Transform().Need<Collider>();
                    const bool isOnIt = pad.Object().Find<Collider>()->Space().Overlaps(miner.Space());
                    const auto isPaid = [&] { return pad.RemainingAmount() < price; };
                    PlayUntil(2, [&] { return isPaid() || forge.HasMaker(); });
                    EXPECT_EQ(isPaid(), gold == price || (isOnIt && gold > 0))
                        << ToText(id) << " " << x << " " << z << " with " << gold;
                    works += gold == 0 && forge.HasMaker();
                    Play(0.6f);  // he may be hopping there
                }
        pad.Object().SetActive(false);
    }
    EXPECT_GT(works, 3);
}

// The stick lies before it, where he may not come. To the right, there is also a rock.
TEST_F(AllSidesTest, WhoeverStopsBeforeTheBoxOfDynamiteGetsAStick) {
    constexpr float ring = 0.6f, halfAStep = 0.15f;  // and up to 0.15 m more, as he stops
    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Play(6);
    MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    ASSERT_TRUE(mine.BuildDynamiteBox(1));
    Play(2);
    const Collider& box = mine.GetRoom(1)->GetDynamiteBox()->Object().Need<Collider>();
    const auto stock = [&] { return mine.DynamiteStock().CurrentStock(); };
    const auto stopBeside = [&](float heading, float pulled) {
        const Vector3 way = Placement::Turned({0, heading, 0}).forward;
        Vector3 place = box.Space().centre - way * 3;
        while (box.Space().PushOutSideways(place, ring + halfAStep).depth <= 0) place = place + way * 0.02f;
        World().Player->PutDynamiteAway();
        World().Player->TeleportTo(mine.GetTeleportExit(1)->Out().WorldPosition(), {});
        Request<RefillDynamiteStockCommand>();
        Play(0.5f);
        const int before = stock();
        const Vector3 pull = Placement::Turned({0, pulled, 0}).forward;
        bool isNear = false;
        WalkTo(place + pull * 100, 2, [&] {
            if (!std::exchange(isNear, true)) World().Player->TeleportTo(place - pull * 0.35f, {0, pulled, 0});
            return Dot(place - Miner(), pull) < 0.1f;
        });
        return PlayUntil(1, [&] { return stock() < before; });
    };
    for (const float heading : {-90, -60, -30, 0, 30, 60, 90})
        for (const float aside : {-15, 0}) EXPECT_TRUE(stopBeside(heading, heading + aside)) << heading << " " << aside;
    EXPECT_FALSE(stopBeside(-90, 90)) << "he looks at something else, and wants free hands";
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

// As the arrow leads him.
TEST_F(AllSidesTest, NothingHoldsHimWhoIsPulledStraightFromHisGoldToTheMinesAndTheirTools) {
    const auto& yard = *World().Town->Object().FindFirst<TrainingCenter>();
    for (const GoldBeacon* gold : {&yard.Gold(), &Phase().GetCashCounter()->Gold()})
        for (const float x : {-0.8f, 0.0f, 0.8f})
            for (const float z : {-0.8f, 0.0f, 0.8f})
                for (const UnlockBeacon id : {UnlockBeacon::LoadWorker1, UnlockBeacon::Workbench}) {
                    const Vector3 pad = (*World().Town->UnlockBeacons().Find(id))->Object().WorldPosition();
                    World().Player->TeleportTo(gold->Object().WorldPosition() + Vector3{x, 0, z}, {});
                    WalkTo(pad, 6);
                    EXPECT_LT((Miner() - pad).Length(), 1) << "he hangs at " << Miner().x << " " << Miner().z;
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
