#include "Spectator.h"
#include "beacons/GoldBeacon.h"
#include "contract/GuidanceCommands.h"
#include "contract/MineCommands.h"
#include "contract/MineEvents.h"
#include "contract/TownCommands.h"
#include "contract/TradeEvents.h"
#include "data/names/FacilityUpgradeType.h"
#include "devtools/DeveloperTools.h"
#include "goods/ObjectProperties.h"
#include "guide/GuideFocusRuntimeController.h"
#include "mine/DynamiteBox.h"
#include "mine/OreContainer.h"
#include "mine/TeleportCave.h"
#include "save/UserCacheService.h"
#include "screens/PlayerUpgradeSlotUI.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/TrainingDummy.h"

// A newcomer who goes where the arrow points, and nowhere else. Only rocks he has to find by himself.
class GuideFocusTest : public Spectator {
protected:
    SceneObject& Guide() const {
        return *game->bootstrap->resources.Get<SceneObject>("CommonAlone/GuideFocusObject.prefab");
    }
    bool Shows(const char* arrow) const { return Guide().FindChild(arrow)->IsActive(); }
    Vector3 Arrow() const {
        return Guide().FindChild(Shows("NavigationArrow") ? "NavigationArrow" : "PathArrow")->WorldPosition();
    }
    const SceneObject* Target() const { return Guide().Find<GuideFocusRuntimeController>()->Target(); }
    int Step() const { return game->bootstrap->userCache.GetOnboardingMainStep(); }
    std::string Line() const {
        const UIService& ui = game->bootstrap->ui;
        if (!ui.IsOpen(UIType::GuideMessageUI)) return {};
        return ui.Get<UIPresenterBase>(UIType::GuideMessageUI)->Object().Need<Label>().Text();
    }

    // Until he is there, he sees one of the arrows, however near it is.
    void AfterFrame() override {
        if (!World().Player || Phase().IsSequenceRunning()) return;
        const SceneObject* target = Guide().Find<GuideFocusRuntimeController>()->Target();
        const Vector3 way = target ? target->WorldPosition() - Miner() : Vector3{};
        const std::optional<Vector2> hopping = game->ui.PointOf(Guide().FindChild("NavigationArrow")->WorldPosition());
        const bool isSeen = Shows("PathArrow") || std::hypot(way.x, way.z) < 1.5f ||
                            (Shows("NavigationArrow") && hopping && game->ui.Canvas().Contains(*hopping));
        secondsLost = isSeen ? 0 : secondsLost + 1 / 60.0f;
        if (secondsLost > 1 && lostIn != Step()) ADD_FAILURE() << "Nothing shows the way in step " << (lostIn = Step());
    }
    float secondsLost = 0;
    int lostIn = 0;

    // Far or near, the arrow hops above what is to be done now.
    testing::AssertionResult PointsAt(const SceneObject* target) {
        if (!target) return testing::AssertionFailure() << "there is no such thing";
        if (!Shows("NavigationArrow")) return testing::AssertionFailure() << "no arrow in step " << Step();
        const Vector3 away = Arrow() - target->WorldPosition();
        if (Vector2{away.x, away.z}.Length() < 0.3f) return testing::AssertionSuccess();
        return testing::AssertionFailure() << "in step " << Step() << " it is away by " << away.x << " " << away.z;
    }

    // Along the town's road, which is free of furniture.
    bool FollowTheArrowUntil(int step) {
        for (int i = 0; i < 4 && Step() < step; ++i) {
            if (!PlayUntil(15, [&] { return Step() >= step || Shows("NavigationArrow") || Shows("PathArrow"); }))
                return false;
            constexpr float road = 0.5f;
            const Vector3 place = Arrow();
            const auto isDone = [&] { return Step() >= step; };
            WalkTo({road, 0, Miner().z}, 8, isDone);
            WalkTo({road, 0, place.z}, 8, isDone);
            WalkTo(place, 4, isDone);
            PlayUntil(12, isDone);
        }
        return Step() >= step;
    }
};

TEST_F(GuideFocusTest, WhoFollowsTheArrowForgesAndSellsHisFirstSword) {
    WalkTo(Miner() + Vector3{0, 0, -4}, 5, [&] { return Step() == 3; });
    Play(1);
    ASSERT_EQ(Step(), 3);
    EXPECT_TRUE(PointsAt(Phase().GetGuideFocusTarget(UnlockBeacon::CraftStandSword)));
    ASSERT_TRUE(FollowTheArrowUntil(5));

    Quit();
    Start();
    Play(1);
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
    EXPECT_TRUE(PointsAt(Phase().GetGuideFocusTarget(PlaceType::Entrance_Bronze)));
    WalkTo(cave.Out().WorldPosition());
    WalkTo(cave.Beacon().Object().WorldPosition(), 10, [&] { return Step() == 6; });
    ASSERT_TRUE(PlayUntil(10, [&] { return Step() == 6; }));
    Play(3);
    EXPECT_FALSE(Shows("NavigationArrow")) << "the way to the mine is no help in the mine";

    const MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    for (int i = 0; i < 8 && !Shows("NavigationArrow"); ++i) {
        WalkTo(mine.GetRoom(1)->TryGetNearestMineableRock(Miner())->WorldPosition(), 4);
        Play(4);
    }
    ASSERT_EQ(Step(), 8);
    EXPECT_TRUE(World().Player->HasFullBackpack());
    EXPECT_TRUE(PointsAt(&mine.GetTeleportExit(1)->Beacon().Object()));
    WalkTo(Arrow());
    WalkTo(mine.GetTeleportExit(1)->Beacon().Object().WorldPosition(), 10, [&] { return Step() > 8; });
    ASSERT_TRUE(PlayUntil(10, [&] { return Step() > 8; }));
    Play(1);  // he is shown where the ore goes
    PlayUntil(10, [&] { return World().Player->CanInteract(); });
    WalkTo(Phase().GetGuideFocusTarget(PlaceType::OreStand_Bronze)->WorldPosition());
    Play(2);
    for (int step = 10; step <= 19; ++step) ASSERT_TRUE(FollowTheArrowUntil(step)) << "stuck in step " << Step();
}

// Whatever he has lost, thrown away or not yet dug.
TEST_F(GuideFocusTest, WhoShallFillTheShelfIsLedToWhatComesFirst) {
    DeveloperTools::JumpTo(Phase().Access(), 14);
    Play(3);
    const auto expect = [&](PlaceType place, const char* when) {
        Play(0.2f);
        EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(place)) << when;
    };
    const auto& forge = *World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword);
    const auto isLoaded = [&] { return World().Player->HasCarriedObject(); };
    const auto goTo = [&](Vector3 place, const std::function<bool()>& isDone) {
        GoTo(place);
        ASSERT_TRUE(PlayUntil(20, isDone));
    };
    const auto makeSword = [&] {
        expect(PlaceType::Entrance_Bronze, "nothing is there");
        World().GetTargetOreStand(OreType::Bronze)->TryTake(NewOre(OreType::Bronze), nullptr);
        expect(PlaceType::OreStand_Bronze, "there is ore");
        goTo(World().GetTargetOreStand(OreType::Bronze)->Dest4Worker(), isLoaded);
        expect(PlaceType::MaterialStand_Sword, "he has ore");
        goTo(forge.MaterialStand().Dest4Worker(), [&] { return !isLoaded(); });
        expect(PlaceType::CraftPosition_Sword, "ore lies in the tray");
        goTo(forge.MakerPosition(), [&] { return forge.OutputStand().HasProduct(); });
        expect(PlaceType::OutputStand_Sword, "a sword is done");
        goTo(forge.OutputStand().PickupPoint(), isLoaded);
        expect(PlaceType::DisplayStand_Sword_01, "he has a sword");
    };
    makeSword();
    goTo(World().FindPlaceObject(PlaceType::TrashCan)->World().Point({0, 0, 0.85f}), [&] { return !isLoaded(); });
    makeSword();
    goTo(World().FindPlaceObject(PlaceType::DisplayStand_Sword_01)->World().Point({0, 0, 1}),
         [&] { return Step() > 14; });
}

TEST_F(GuideFocusTest, InTheMineTheArrowWaitsUntilHeHasOre) {
    DeveloperTools::JumpTo(Phase().Access(), 9);
    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Play(6);
    const MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    const auto dig = [&](const std::function<bool()>& isEnough) {
        for (int i = 0; i < 8 && !isEnough(); ++i) {
            WalkTo(mine.GetRoom(1)->TryGetNearestMineableRock(Miner())->WorldPosition(), 4, isEnough);
            PlayUntil(4, isEnough);
        }
    };
    const SceneObject* home = &mine.GetTeleportExit(1)->Beacon().Object();
    const PlaceType cart = PlaceType::OreContainer_Bronze_Room01;
    Request<SetGuideFocusCommand>(cart);
    Play(0.1f);
    EXPECT_EQ(Target(), nullptr) << "he has nothing for the cart";
    dig([&] { return World().Player->HasCarriedObject(); });
    Play(0.1f);
    EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(cart));

    Request<ReleaseGuideFocusCommand>(cart);
    EXPECT_EQ(Target(), nullptr) << "nobody calls him home before his backpack is full";
    dig([&] { return World().Player->HasFullBackpack(); });
    Play(0.1f);
    EXPECT_EQ(Target(), home);
}

TEST_F(GuideFocusTest, WhoLacksGoldForAPadIsLedToWhatLiesThereIfThatIsEnough) {
    DeveloperTools::JumpTo(Phase().Access(), 30);
    Play(3);
    const SceneObject* pad = Phase().GetGuideFocusTarget(UnlockBeacon::CashierWorker);
    GoldBeacon& heap = World().Town->Object().FindFirst<CashCounter>()->Gold();
    heap.AddGold(10, false);
    Play(0.1f);
    EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(PlaceType::Entrance_Bronze)) << "his shelf is empty";
    Product& sword = NewWeapon(ProductType::Sword);
    ASSERT_TRUE(World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Sword_01)->TryTake(sword, nullptr));
    Play(0.1f);
    EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(PlaceType::Entrance_Bronze)) << "nobody has come for it yet";
    heap.AddGold(20, false);
    Play(0.1f);
    EXPECT_EQ(Target(), &heap.Object());
    GoTo(heap.Object().WorldPosition());
    Play(0.1f);
    EXPECT_EQ(Target(), pad);
}

// The mine would refuse him.
TEST_F(GuideFocusTest, WhoIsCalledIntoAMineIsLedToWhoTakesHisLoadFirst) {
    DeveloperTools::JumpTo(Phase().Access(), 30);
    Play(3);
    Request<SetGuideFocusCommand>(PlaceType::Entrance_Bronze);
    OreStand& yard = *World().GetTargetOreStand(OreType::Bronze);
    yard.TryTake(NewOre(OreType::Bronze), nullptr);
    GoTo(yard.Dest4Worker());
    ASSERT_TRUE(PlayUntil(3, [&] { return World().Player->HasCarriedObject(); }));
    Play(0.2f);
    EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(PlaceType::MaterialStand_Sword));
    GoTo(World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword)->MaterialStand().Dest4Worker());
    ASSERT_TRUE(PlayUntil(3, [&] { return !World().Player->HasCarriedObject(); }));
    Play(0.2f);
    EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(PlaceType::Entrance_Bronze));
}

TEST_F(GuideFocusTest, WhomAMineRefusesIsLedToWhoeverTakesHisLoad) {
    DeveloperTools::JumpTo(Phase().Access(), 30);
    Play(3);
    const auto tryMine = [&] {
        const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
        GoTo(cave.Out().WorldPosition());
        WalkTo(cave.Beacon().Object().WorldPosition(), 2);
        ASSERT_TRUE(IsIn(PlaygroundType::OnGround));
    };
    const auto place = [&](PlaceType type) { return Phase().GetGuideFocusTarget(type); };
    const auto expect = [&](const SceneObject* target, const char* when) {
        Play(0.2f);
        EXPECT_EQ(Target(), target) << when;
    };
    const auto isLoaded = [&] { return World().Player->HasCarriedObject(); };
    Request<SetGuideFocusCommand>(PlaceType::CashCounter_CashierPosition);  // he was on his way there
    const SceneObject* before = place(PlaceType::CashCounter_CashierPosition);

    auto& shelf = *World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Sword_01);
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword), &NewWeapon(ProductType::Sword)});
    expect(before, "no mine has refused him yet");
    tryMine();
    expect(&shelf.Object(), "it has room");
    while (!shelf.IsFull()) shelf.TryTake(NewWeapon(ProductType::Sword), nullptr);
    expect(place(PlaceType::TrashCan), "it is full");
    shelf.Give(ProductType::Sword, OreType::Bronze);
    expect(place(PlaceType::TrashCan), "he isn't sent to and fro");
    GoTo(place(PlaceType::TrashCan)->World().Point({0, 0, 0.85f}));
    ASSERT_TRUE(PlayUntil(5, [&] { return !isLoaded(); }));
    expect(before, "his hands are free");

    OreStand& yard = *World().GetTargetOreStand(OreType::Bronze);
    auto& box = World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword)->MaterialStand();
    for (int i = 0; i < 3; ++i) yard.TryTake(NewOre(OreType::Bronze), nullptr);
    GoTo(yard.Dest4Worker());
    ASSERT_TRUE(PlayUntil(5, isLoaded));
    Play(1);
    tryMine();
    expect(&box.Object(), "it has room");
    while (box.HasSpace()) box.TryTake(NewOre(OreType::Bronze), nullptr);
    expect(&yard.Object(), "it takes back what it gave");
    GoTo(yard.Dest4Worker());
    ASSERT_TRUE(PlayUntil(5, [&] { return !isLoaded(); }));
    expect(before, "his hands are free");
}

// Who digs for a worker's wage is told so until there is something better to do for it.
TEST_F(GuideFocusTest, InTheMineTheLineSaysWhatIsNext) {
    DeveloperTools::JumpTo(Phase().Access(), 32);
    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Play(6);
    const SceneObject* home = &World().GetMineLayout(MineType::Bronze)->GetTeleportExit(1)->Beacon().Object();
    const auto expect = [&](const SceneObject* target, const char* line, const char* when) {
        Play(0.2f);
        EXPECT_EQ(Target(), target) << when;
        EXPECT_EQ(Line(), line) << when;
    };
    const char* dig = "Dig ore, then hire a carrier";
    const char* sell = "Sell swords, then hire a carrier";
    expect(nullptr, dig, "he has nothing");
    OreStand& yard = *World().GetTargetOreStand(OreType::Bronze);
    const auto sendOre = [&](int count) {
        for (int i = 0; i < count; ++i) yard.TryTake(NewOre(OreType::Bronze), nullptr);
    };
    sendOre(3);
    expect(nullptr, dig, "that isn't worth the way");
    sendOre(2);
    expect(home, sell, "his hands would be full of it");
    while (yard.Give(ObjectOnlyMaterial(), nullptr)) {
    }
    expect(nullptr, dig, "somebody took it");
    World().Town->Object().FindFirst<CashCounter>()->Gold().AddGold(60, false);
    expect(home, "Take your gold, then hire a carrier", "the wage lies on the counter");
}

// The mine would refuse him, and customers soon make room.
TEST_F(GuideFocusTest, WhoHoldsSwordsWaitsAtAFullShelf) {
    DeveloperTools::JumpTo(Phase().Access(), 34);
    Play(3);
    auto& shelf = *World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Sword_01);
    while (shelf.TryTake(NewWeapon(ProductType::Sword), nullptr)) {
    }
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    Play(0.2f);
    EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(PlaceType::DisplayStand_Sword_01));
    EXPECT_EQ(Line(), "Sell swords, then hire a smith");
}

// It stands in the mine, so being there isn't enough.
TEST_F(GuideFocusTest, WhoCantPayTheCartIsSentToDigFirst) {
    DeveloperTools::JumpTo(Phase().Access(), 33);
    Play(3);
    const auto expect = [&](const SceneObject* target, const char* line) {
        Play(0.2f);
        EXPECT_EQ(Target(), target) << line;
        EXPECT_EQ(Line(), line);
    };
    const SceneObject* entrance = Phase().GetGuideFocusTarget(PlaceType::Entrance_Bronze);
    const char* dig = "Dig ore, then build a cart";
    const char* build = "Build a cart down in the mine";
    expect(entrance, dig);
    User().AddGold(40);
    expect(entrance, build);
    User().TrySpendGold(40);
    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Play(6);
    expect(nullptr, dig);
    User().AddGold(40);
    expect(Phase().GetGuideFocusTarget(UnlockBeacon::BronzeMineLift), build);
}

TEST_F(GuideFocusTest, TheFirstBigBuyersThanksAreSeenAndCallHimNowhere) {
    const PlaceType shelf = PlaceType::DisplayStand_Sword_01;
    const std::string track = "SpecialCustomerNoticeApproaching";
    User().SetOnboardingMainStep(37);
    for (const std::string& key : std::vector(User().GetActiveOnboardingSubSteps()))
        if (key != track) User().CompleteOnboardingSubStep(key);
    User().SetOnboardingSubStepProgress(track, 5);
    User().SetPlace(shelf, 1);
    Quit();
    Start();
    Play(1);
    const auto room = [&] { return Phase().GetFacilityUpgradeValue(shelf, FacilityUpgradeType::DisplayStandCapacity); };
    const int before = room();
    Phase().SendInGameEvent(SpecialCustomerDealEvent(DealResultType::FullyCompleted));
    CanWalk({3, 0, 0});
    EXPECT_TRUE(Spectator::Shows(World().FindPlaceObject(shelf)->WorldPosition()));
    WaitForCamera();
    Play(0.5f);
    EXPECT_GT(room(), before);
    EXPECT_EQ(Target(), nullptr);
    EXPECT_FALSE(game->bootstrap->ui.IsOpen(UIType::GuideMessageUI));
}

// Behind the counter nothing on the ground can be seen, and a pad says there what it costs.
TEST_F(GuideFocusTest, TheArrowOnTheGroundKeepsOffWhatItLeadsTo) {
    DeveloperTools::JumpTo(Phase().Access(), 18);
    Play(3);
    WaitForCamera();  // it looks at the first customer
    const Vector3 cashier = Phase().GetGuideFocusTarget(PlaceType::CashCounter_CashierPosition)->WorldPosition();
    const auto comeNearer = [&](Vector3 place, Vector3 from, float free) {
        bool wasSeen = false;
        for (float away = 6; away > 1.4f; away -= 0.25f) {
            World().Player->TeleportTo(place + from * away, {});
            Play(0.1f);
            if (!Shows("PathArrow")) continue;
            wasSeen = true;
            EXPECT_GT((Guide().FindChild("PathArrow")->WorldPosition() - place).Length(), free) << away;
        }
        EXPECT_TRUE(wasSeen);
    };
    comeNearer(cashier, {0, 0, 1}, 0.5f);

    DeveloperTools::JumpTo(Phase().Access(), 30);
    User().AddGold(1000);
    Play(3);
    comeNearer(Phase().GetGuideFocusTarget(UnlockBeacon::CashierWorker)->WorldPosition(), {0, 0, -1}, 1.7f);
}

TEST_F(GuideFocusTest, TheArrowLeadsToTheDummyThatIsBroken) {
    Request<UnlockTrainingCenterCommand>();
    for (const int dummy : {1, 2, 3}) Request<BuildTrainingDummyCommand>(dummy, dummy == 1 ? 1.0f : 0.0f);
    const auto dummy = [&](PlaceType place) { return World().FindPlaceObject(place); };
    for (const PlaceType broken : {PlaceType::TrainingDummy_03, PlaceType::TrainingDummy_02}) {
        World().Player->TeleportTo(dummy(broken)->WorldPosition() + Vector3{0, 0, -1.5f}, {});
        Request<SetGuideFocusCommand>(PlaceType::TrainingDummy_01);
        Play(0.2f);
        EXPECT_EQ(Guide().Find<GuideFocusRuntimeController>()->Target(), dummy(broken));
    }
}

// While it is broken, no customer gets past it, so nothing else earns him the smith's wage.
TEST_F(GuideFocusTest, ABrokenDummyComesBeforeWhatHeCantPayYet) {
    DeveloperTools::JumpTo(Phase().Access(), 34);
    Play(3);
    auto& dummy = *World().FindFurniture<TrainingDummy>(PlaceType::TrainingDummy_01);
    dummy.TakeDamage(1000000);
    Request<SetUnlockBeaconGuideFocusCommand>(UnlockBeacon::CraftWorkerSword);  // the guide goes on to its next step
    Play(0.2f);
    EXPECT_EQ(Target(), &dummy.Object());
    EXPECT_EQ(Line(), "A dummy broke. Go and fix it");
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    Play(0.2f);
    EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(PlaceType::DisplayStand_Sword_01)) << "he needs free hands";
    User().AddGold(90);
    Play(0.2f);
    EXPECT_EQ(Target(), Phase().GetGuideFocusTarget(UnlockBeacon::CraftWorkerSword));
}

// Until there is a repairer, it is his work.
TEST_F(GuideFocusTest, EachOfTheFirstBrokenDummiesCallsForHim) {
    Request<UnlockTrainingCenterCommand>();
    Request<BuildTrainingDummyCommand>(1, 1.0f);
    Play(2);
    auto& dummy = *World().FindFurniture<TrainingDummy>(PlaceType::TrainingDummy_01);
    const Vector3 place = dummy.Object().WorldPosition();
    const auto leadsThere = [&] { return Guide().Find<GuideFocusRuntimeController>()->Target() == &dummy.Object(); };
    for (int time = 1; time <= 3; ++time) {
        World().Player->TeleportTo(place + Vector3{0, 0, -3}, {});
        dummy.TakeDamage(1000000);
        Play(12);
        EXPECT_TRUE(leadsThere()) << time;
        EXPECT_TRUE(game->bootstrap->ui.IsOpen(UIType::GuideMessageUI)) << time;
        WalkTo(place, 2);
        ASSERT_TRUE(PlayUntil(15, [&] { return !dummy.IsBroken(); })) << time;
        Play(0.1f);
        EXPECT_FALSE(leadsThere()) << time;
    }
}

TEST_F(GuideFocusTest, AnArrowLeadsToTheFirstDynamiteUntilHeHasSome) {
    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Play(6);
    MineLayout& mine = *World().GetMineLayout(MineType::Bronze);
    ASSERT_TRUE(mine.BuildDynamiteBox(2));
    Request<RefillDynamiteStockCommand>();
    Play(2);
    const SceneObject& box = mine.GetRoom(2)->GetDynamiteBox()->Object();
    const auto leadsThere = [&] { return Guide().Find<GuideFocusRuntimeController>()->Target() == &box; };
    EXPECT_TRUE(leadsThere());
    for (int rocks = 0; rocks < 4; ++rocks) Phase().SendInGameEvent(MineEvent(MineEventType::BreakRock, 1));
    Play(0.2f);
    EXPECT_TRUE(leadsThere()) << "those fell to his pickaxe";
    World().Player->TeleportTo(box.WorldPosition() + Vector3{0, 0, -2}, {});
    WalkTo(box.WorldPosition() + Vector3{0, 0, -0.9f}, 5, [&] { return !leadsThere(); });
    EXPECT_FALSE(leadsThere());
    EXPECT_LT(mine.DynamiteStock().CurrentStock(), mine.DynamiteStock().GetStockCapacity());

    const auto readsOfIt = [&] { return Line() == "Take dynamite from its box to a rock"; };
    Play(0.2f);
    EXPECT_TRUE(readsOfIt());
    Phase().SendInGameEvent(MineEvent(MineEventType::BreakRock, 1));
    Play(0.2f);
    EXPECT_FALSE(readsOfIt());
}

TEST_F(GuideFocusTest, WhatHeHasWithHimWhenHeBuildsTheCartCounts) {
    DeveloperTools::JumpTo(Phase().Access(), 33);
    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Play(6);
    for (int i = 0; i < 5; ++i) NewOre(OreType::Bronze).Drop(Miner() + Vector3{0, 1, 0}, {});
    Play(3);
    User().AddGold(40);
    const Vector3 pad = Phase().GetGuideFocusTarget(UnlockBeacon::BronzeMineLift)->WorldPosition();
    World().Player->TeleportTo(pad + Vector3{-1.2f, 0, 0}, {});  // on the side of the cart
    PlayUntil(10, [&] { return Line().starts_with("Bring ore"); });
    Play(5);
    EXPECT_EQ(Line(), "Send it! The ore rides to town");
}

// He has loaded the cart, but not sent it.
TEST_F(GuideFocusTest, TheHandIsBackAtTheCartAfterARestart) {
    DeveloperTools::JumpTo(Phase().Access(), 34);
    User().SetPlace(PlaceType::OreContainer_Bronze_Room01, 1);
    User().EnsureActiveOnboardingSubSteps(std::array{std::string("OreContainer")});
    User().SetOnboardingSubStepProgress("OreContainer", 4);
    Quit();
    Start();
    Phase().ChangePlayGround(PlaygroundType::UnGround_Bronze, World().Town->GetTeleport(MineType::Bronze).Beacon());
    Play(6);
    OreContainer& cart = World().GetMineLayout(MineType::Bronze)->GetOreContainer();
    for (int i = 0; i < 5; ++i) cart.TryTake(NewOre(OreType::Bronze), nullptr);
    World().Player->TeleportTo(cart.Object().WorldPosition() + Vector3{-1.2f, 0, 0}, {});
    Play(2);
    const UIService& ui = game->bootstrap->ui;
    ASSERT_TRUE(ui.IsOpen(UIType::TutorialGuideUI));
    const auto& dark = ui.Get<UIPresenterBase>(UIType::TutorialGuideUI)->Object().Need<DimOverlayView>();
    ASSERT_TRUE(dark.TargetPlace());
    TapAt(dark.TargetPlace()->Center() * game->ui.PixelsPerUnit());
    EXPECT_TRUE(PlayUntil(3, [&] { return User().GetOnboardingSubStepProgress("OreContainer") != 4; }));
}

TEST_F(GuideFocusTest, ALessonCanOpenAMenuInWhichALockBreaks) {
    Request<UICommand>(UICommandType::OpenPlayerUpgrade, 1);
    Play(0.1f);
    const auto isLocked = [&](std::size_t row) {
        return game->ui.Root().FindInChildren<PlayerUpgradeSlotUI>().at(row)->Object().FindChild("lock")->IsActive();
    };
    EXPECT_TRUE(!isLocked(0) && isLocked(1));
    Play(1.2f);
    EXPECT_FALSE(isLocked(1));
}

// However a quest opens it, and also if the player does it himself later.
TEST_F(GuideFocusTest, AFingerHangsAtTheRowToBuyInEveryMenu) {
    auto& guide = *Guide().Find<GuideFocusRuntimeController>();
    const std::pair<std::string, std::function<void()>> menus[] = {
        {"BackpackCapacity", [&] { Request<UICommand>(UICommandType::OpenPlayerUpgrade); }},
        {"Worker_OreSupport_02",
         [&] {
             Request<UICommand>(UICommandType::OpenWorkerUpgrade, static_cast<int>(PlaceType::Worker_OreSupport_02));
         }},
        {"Axe", [&] { Request<UICommand>(UICommandType::OpenWeaponUpgrade); }},
        {"PickaxeDiggingSpeed", [&] { Phase().OpenWorkbenchUI(MineToolType::Pickaxe); }},
        {"ExplodeDamage", [&] { Phase().OpenDynamiteUpgradeUI(); }},
        {"TrainingDummy_01", [&] { Phase().OpenFacilityUpgradeUI(PlaceType::TrainingDummy_01); }}};
    for (const auto& [row, open] : menus) {
        guide.Focus({.targetKey = row});
        Play(1);
        EXPECT_EQ(Fingered(), "") << row;
        open();
        Play(1);
        EXPECT_EQ(Fingered(), row == "TrainingDummy_01" ? row : "") << "all but the first dummy's cost too much";
        User().AddGold(100000);
        User().AddSpecialOre(100);
        Play(1);
        EXPECT_EQ(Fingered(), row);
        User().TrySpendGold(User().GetGold());
        User().TrySpendSpecialOre(User().GetSpecialOre());
        game->bootstrap->ui.CloseAllPopups();
        Play(1);
    }
    guide.Focus({.targetKey = "GuideQuest"});
    Play(1);
    EXPECT_EQ(Fingered(), "") << "there are no quests yet";
}
