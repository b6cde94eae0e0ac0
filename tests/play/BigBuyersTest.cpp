#include <set>

#include "FullTown.h"
#include "PlayTest.h"
#include "contract/CustomerCommands.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/ProductType.h"
#include "data/tables/WeaponUpgradeData.h"
#include "engine/physics/Collider.h"
#include "player/CameraFollow.h"
#include "screens/BigBuyerUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "shop/CraftOutputStand.h"
#include "shop/DisplayStand.h"
#include "shop/LedDonkey.h"
#include "shop/LoadWorker.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/SpecialCustomerViews.h"
#include "uikit/NotiOnHead.h"
#include "uikit/SimpleToastMessage.h"

using State = SpecialCustomerLifecycleStateForProduct;

// A town with a sword forge, to which big buyers come.
class BigBuyersTest : public PlayTest {
protected:
    BigBuyersTest() {
        Request<BuildCraftStandCommand>(ProductType::Sword);
        User().SetContentsUnlocked(ContentsUnlockType::SpecialCustomerManager, true);
        Play(2);
    }

    CraftOutputStand& Table() const { return *Phase().GetOutputStand(ProductType::Sword); }
    SpecialCustomerEntity& Buyer() const { return *Phase().GetSpecialCustomer(); }
    SpecialCustomerEntity* BuyerOfOre() const {  // who stands at his place
        for (auto* buyer : game->scene.Root().FindInChildren<SpecialCustomerEntity>())
            if (buyer->CurrentState() == SpecialCustomerEntity::State::OrderWait && buyer->Intent().IsForOre())
                return buyer;
        return nullptr;
    }
    int SwordPrice() const { return game->bootstrap->resources.TryGetWeaponUpgradeData(1, 0)->SellPrice; }
    bool IsOrderOpen() const { return game->bootstrap->ui.IsOpen(UIType::PopupBigBuyerUI); }
    const BigBuyerUIView& Order() const {
        return *game->bootstrap->ui.Get<BigBuyerUIPresenter>(UIType::PopupBigBuyerUI)->Object().Find<BigBuyerUIView>();
    }

    void AddSwords(int count) const {
        Do({.action = CheatAction::AddProduct, .amount = count, .target = CheatTarget::SwordOutput});
    }
    bool Await(State state, float seconds) {
        return PlayUntil(seconds, [&] { return Phase().GetSpecialCustomerLifecycleState() == state; });
    }
    void Order(int swords) {
        Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, swords);
        ASSERT_TRUE(Await(State::Serving, 60));
    }
    // All that fits into the miner's hands, from the table to the buyer.
    void Carry() {
        GoTo(Table().PickupPoint());
        Play(3);
        GoTo(Buyer().Object().World().Point({0, 0, 1}));
        Play(3);
    }
    void Restart() {
        Quit();
        Start();
        Play(1);
    }
};

TEST_F(BigBuyersTest, OneComesForWhatTheForgeHasTooMuchOfAndTheMinerServesHim) {
    AddSwords(7);
    Play(70);
    EXPECT_EQ(Phase().GetSpecialCustomer(), nullptr);
    AddSwords(1);
    ASSERT_TRUE(Await(State::Serving, 60));
    const int gold = User().GetGold();
    const auto isDone = [&] { return Buyer().IsFullyFulfilled(); };
    for (int i = 0; i < 10 && !isDone(); ++i) Carry();
    ASSERT_TRUE(isDone());
    EXPECT_EQ(Buyer().Received().size(), 8) << "he comes when the table has them all";

    ASSERT_TRUE(IsOrderOpen()) << "the player is told that he can take his gold";
    Play(1);
    EXPECT_TRUE(Order().goAnyMetal->IsActive());
    Tap(*Order().btnGet);
    EXPECT_FALSE(IsOrderOpen());
    EXPECT_EQ(User().GetGold() - gold, 8 * SwordPrice() * 5);
    EXPECT_EQ(Phase().GetSpecialCustomerLifecycleState(), State::Leaving);
    EXPECT_TRUE(Await(State::Idle, 60));
}

TEST_F(BigBuyersTest, HeWaitsWithWhatHeHasAfterARestartAndPaysForItWhenHisTimeIsUp) {
    AddSwords(2);
    Order(3);
    Carry();
    ASSERT_EQ(Buyer().Received().size(), 2);
    const float waited = Buyer().ElapsedTime();
    const int gold = User().GetGold();

    Restart();
    ASSERT_EQ(Phase().GetSpecialCustomerLifecycleState(), State::Serving);
    EXPECT_EQ(Buyer().Received().size(), 2);
    EXPECT_NEAR(Buyer().ElapsedTime(), waited, 2);
    EXPECT_EQ(Table().Count(), 0);

    ASSERT_TRUE(Await(State::Leaving, 181 - waited));
    EXPECT_EQ(User().GetGold() - gold, 2 * SwordPrice());
    const auto& bubble = Buyer().Object().Need<SpecialCustomerSpeechBubbleView>();
    EXPECT_EQ(bubble.Object().FindInChildren<Label>().front()->Text(), "Not all of it? Then no bonus");
    Restart();
    EXPECT_EQ(Phase().GetSpecialCustomer(), nullptr);
    EXPECT_EQ(User().GetGold() - gold, 2 * SwordPrice());
}

TEST_F(BigBuyersTest, HeReachesForWhatIsAStepAway) {
    Order(3);
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    World().Player->TeleportTo(Buyer().Object().World().Point({0, 0, 2.05f}), {});
    EXPECT_TRUE(PlayUntil(2, [&] { return Buyer().Received().size() == 1; }));
}

TEST_F(BigBuyersTest, WhoHasServedHimBesideTheTableKeepsFreeHandsUntilHeMoves) {
    Order(3);
    AddSwords(20);
    Play(2);  // he turns to the forge
    const auto zoneOf = [](const SceneObject& object) {
        for (const auto& component : object.Components())
            if (const auto* zone = dynamic_cast<const Collider*>(component.get()); zone && zone->Settings().isTrigger)
                return zone->Space();
        throw std::logic_error(object.name);
    };
    const Vector3 between = (Table().Object().WorldPosition() + Buyer().Object().WorldPosition()) * 0.5f;
    for (float x = -2; x < 2; x += 0.1f)
        for (float z = -2; z < 2; z += 0.1f) {
            const Vector3 place = between + Vector3{x, 0, z};
            const Shape body = Shape::Ball(place + Vector3{0, 1, 0}, 0.1f);  // well in both, however the buyer turns
            if (!body.Overlaps(zoneOf(Table().Object())) || !body.Overlaps(zoneOf(Buyer().Object()))) continue;
            if (!game->scene.services.Get<WalkMap>().IsFree(place)) continue;
            World().Player->TeleportTo(place, {});
            ASSERT_TRUE(PlayUntil(10, [&] { return Buyer().IsFullyFulfilled(); }));
            const int left = Table().Count();
            Play(2);
            EXPECT_EQ(Table().Count(), left);
            return;
        }
    FAIL() << "he stands far from the table";
}

TEST_F(BigBuyersTest, WhoCarriesHisWeaponsTakesNoOthersOnTheWay) {
    Request<BuildCraftStandCommand>(ProductType::Axe);
    Do({.action = CheatAction::AddProduct,
        .amount = 5,
        .target = CheatTarget::AxeOutput,
        .productType = ProductType::Axe});
    const CraftOutputStand& axes = *Phase().GetOutputStand(ProductType::Axe);
    Order(2);
    World().Player->TeleportTo(axes.PickupPoint() + Vector3{3, 0, 0}, {});
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    GoTo(axes.PickupPoint());
    Play(3);
    EXPECT_EQ(axes.Count(), 5);
    Buyer().ChangeState(SpecialCustomerEntity::State::DissatisfiedLeave);
    Play(3);
    EXPECT_LT(axes.Count(), 5);
}

TEST_F(BigBuyersTest, WhoWasOnHisWaySetsOutAgainAfterARestart) {
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 7);
    Play(5);
    Restart();
    EXPECT_EQ(Phase().GetSpecialCustomerLifecycleState(), State::Approaching);
    EXPECT_TRUE(Await(State::Serving, 60));
    EXPECT_EQ(Buyer().Intent().GetSlots({}).at(0).requiredQuantity, 7);
}

TEST_F(BigBuyersTest, TheirDonkeysWalkRoundWhatIsBuiltAndStandFree) {
    OwnEverything(User());
    Restart();
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 3);
    Do({.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3});
    const Physics& physics = game->physics;
    std::set<std::string> met;
    const auto look = [&] {
        for (const auto* donkey : game->scene.Root().FindInChildren<LedDonkey>()) {
            if (!donkey->Object().IsActive()) continue;
            std::array<Collider*, 16> found;
            const Placement& place = donkey->Object().World();
            const auto body = Shape::Box(place.Point({0, 0.6f, 0}), {0.5f, 0.6f, 0.9f}, place.Rotation().y);
            const std::size_t count = physics.Find(body, physics.layers.MetBy("People"), found);
            for (const Collider* thing : std::span(found).first(count))
                if (!thing->Settings().isTrigger) met.insert(thing->Object().name);
        }
        return false;
    };
    PlayUntil(60, look);
    ASSERT_EQ(Phase().GetSpecialCustomerLifecycleState(), State::Serving);
    ASSERT_TRUE(BuyerOfOre());
    Buyer().ChangeState(SpecialCustomerEntity::State::DissatisfiedLeave);
    BuyerOfOre()->ChangeState(SpecialCustomerEntity::State::DissatisfiedLeave);
    PlayUntil(40, look);
    for (const std::string& thing : met) ADD_FAILURE() << "One walks through " << thing;
}

TEST_F(BigBuyersTest, TheTwoKindsNeverMeetOnTheNarrowRoad) {
    OwnEverything(User());
    User().AddExp(100'000);
    Restart();
    int together = 0;
    for (int second = 0; second < 900; ++second) {
        if (Table().Count() < 10) AddSwords(10);
        Play(1);
        std::vector<SpecialCustomerEntity*> here;
        for (auto* buyer : game->scene.Root().FindInChildren<SpecialCustomerEntity>()) {
            if (!buyer->Object().IsActive()) continue;
            here.push_back(buyer);
            if (buyer->ElapsedTime() > 20) buyer->ChangeState(SpecialCustomerEntity::State::DissatisfiedLeave);
        }
        if (here.size() < 2) continue;
        ++together;
        EXPECT_GT((here[0]->Object().WorldPosition() - here[1]->Object().WorldPosition()).Length(), 1) << second;
    }
    EXPECT_GT(together, 30);
}

TEST_F(BigBuyersTest, OreGoesToTheOneWhoWantsOre) {
    Do({.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3});
    Ore& ore = NewOre(OreType::Bronze);
    EXPECT_FALSE(Phase().IsWantedByBigBuyer(ore)) << "he is not here yet";
    ASSERT_TRUE(PlayUntil(60, [&] { return BuyerOfOre(); }));
    EXPECT_TRUE(Phase().IsWantedByBigBuyer(ore));
    ore.SetMisplaced(MisplacedOreState::PlayerTownCarry, PlaceType::OreStand_Bronze);
    ASSERT_TRUE(BuyerOfOre()->TryTake(ore, nullptr));
    Phase().OpenBigBuyerUIForOre();
    Play(1);
    EXPECT_FALSE(Order().goAnyMetal->IsActive()) << "of ore, he wants just those";

    Restart();
    ASSERT_TRUE(BuyerOfOre());
    EXPECT_EQ(BuyerOfOre()->Received().size(), 1);
    EXPECT_EQ(World().Ores.size(), 1) << "it must not lie on its stand as well";
}

TEST_F(BigBuyersTest, HeAndHisDonkeyStepAsideForTheMinerWhoStopsInThem) {
    Order(3);
    Play(3);  // it comes to his side
    const Vector3 place = Buyer().Object().WorldPosition();
    const SceneObject& donkey = Buyer().Object().Need<LedDonkey>().Object();
    for (const SceneObject* met : std::initializer_list<const SceneObject*>{&Buyer().Object(), &donkey})
        for (const Vector3 step : {Vector3{}, {0.4f, 0, 0}, {0, 0, -0.4f}, {-0.4f, 0, 0.3f}}) {
            World().Player->TeleportTo(met->WorldPosition() + step, {});
            Play(4);
            EXPECT_GT((Buyer().Object().WorldPosition() - Miner()).Length(), 0.65f);
            EXPECT_GT((donkey.WorldPosition() - Miner()).Length(), 0.65f);
            EXPECT_LT((Buyer().Object().WorldPosition() - place).Length(), 2.5f) << "he is driven away";
        }
}

// More would only keep him out of the mines.
TEST_F(BigBuyersTest, TheMinerTakesJustTheOreThatHeWantsAlsoWhereRareOreLies) {
    Do({.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3});
    ASSERT_TRUE(PlayUntil(60, [&] { return BuyerOfOre(); }));
    for (const OreType ore : {OreType::SpecialBronze, OreType::Bronze})
        Do({.action = CheatAction::AddOre, .amount = 5, .target = CheatTarget::Mine1OreStand, .oreType = ore});
    const Placement& table = World().GetTargetOreStand(OreType::Bronze)->Object().World();
    World().Player->TeleportTo(table.Point({0, 0, 1.6f}), {});
    WalkTo(table.at, 1);
    Play(6);
    EXPECT_EQ(World().Player->CountCarried(), 3);
    GoTo(BuyerOfOre()->Object().WorldPosition());
    EXPECT_TRUE(PlayUntil(5, [&] { return !World().Player->HasCarriedObject(); }));
}

// A sign says why. But after a minute, the forges come first.
TEST_F(BigBuyersTest, CarriersLeaveHisOreOnTheStandForWhoeverSetsOutAtOnce) {
    Do({.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3});
    ASSERT_TRUE(PlayUntil(60, [&] { return BuyerOfOre(); }));
    Do({.action = CheatAction::AddOre, .amount = 5, .target = CheatTarget::Mine1OreStand, .oreType = OreType::Bronze});
    Request<HireLoadWorkerCommand>(1);
    const OreStand& stand = *World().GetTargetOreStand(OreType::Bronze);
    const SceneObject& missesOre = game->scene.Root().FindFirst<LoadWorker>()->Object().Need<NotiOnHead>().Object();
    const SceneObject& sign = stand.Object().Need<NotiOnHead>().Object();
    Play(55);
    EXPECT_EQ(stand.Count(), 3);
    EXPECT_TRUE(sign.IsActive());
    EXPECT_FALSE(missesOre.IsActive()) << "he stands beside it";
    EXPECT_TRUE(PlayUntil(60, [&] { return stand.Count() == 0; }));
    EXPECT_TRUE(BuyerOfOre());
    EXPECT_FALSE(sign.IsActive());
    EXPECT_TRUE(PlayUntil(60, [&] { return missesOre.IsActive(); }));

    User().SetContentsUnlocked(ContentsUnlockType::ExitMine, true);
    ASSERT_TRUE(EnterMine(MineType::Bronze));
    ASSERT_TRUE(LeaveMine());
    Do({.action = CheatAction::AddOre, .amount = 3, .target = CheatTarget::Mine1OreStand, .oreType = OreType::Bronze});
    Play(20);
    EXPECT_EQ(stand.Count(), 3) << "he may have dug it for the buyer";
}

// From when he sets out, whatever the shelves lack. What he doesn't want goes on.
TEST_F(BigBuyersTest, KeepersLeaveHisWeaponsOnTheTableForTheMiner) {
    for (const ProductType type : {ProductType::Sword, ProductType::Axe}) {
        Request<BuildCraftStandCommand>(type);
        Request<BuildDisplayStandCommand>(type, 1);
    }
    AddSwords(7);
    Do({.action = CheatAction::AddProduct,
        .amount = 2,
        .target = CheatTarget::AxeOutput,
        .productType = ProductType::Axe});
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 5);
    for (const int keeper : {1, 2}) Request<HireDisplayWorkerCommand>(keeper);
    const auto& axes = *World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Axe_01);
    const auto& swords = *World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Sword_01);
    Play(60);
    EXPECT_EQ(Table().Count(), 5);
    EXPECT_EQ(swords.Size(), 2);
    EXPECT_EQ(axes.Size(), 2);
    Carry();
    const int left = 5 - static_cast<int>(Buyer().Received().size());
    ASSERT_LT(left, 5);
    EXPECT_EQ(Table().Count(), left);
    Buyer().ChangeState(SpecialCustomerEntity::State::DissatisfiedLeave);
    EXPECT_TRUE(PlayUntil(60, [&] { return Table().Count() == 0; }));
}

TEST_F(BigBuyersTest, HisButtonShowsWhatHeWants) {
    const auto& hud = game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View();
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Axe, 1);
    ASSERT_TRUE(Await(State::Serving, 60));
    EXPECT_EQ(hud.specialCustomerForProduct.icon->icon, "Hud/BigBuyerAxe");
    for (const char* wanted : {"Sword", "Axe", "Hammer", "Bronze", "Silver", "Gold"})
        EXPECT_TRUE(std::filesystem::exists("content/icons/Hud/BigBuyer" + std::string(wanted) + ".svg")) << wanted;
    Do({.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3, .oreType = OreType::Gold});
    ASSERT_TRUE(PlayUntil(60, [&] { return BuyerOfOre(); }));
    EXPECT_TRUE(hud.specialCustomerForOre.button->Object().IsActive());
    EXPECT_EQ(hud.specialCustomerForOre.icon->icon, "Hud/BigBuyerGold");
}

TEST_F(BigBuyersTest, TheButtonShowsHimAndTheCameraComesBackWithTheMiner) {
    Order(3);
    const auto& hud = game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View();
    ASSERT_TRUE(hud.specialCustomerForProduct.button->Object().IsActive());
    EXPECT_TRUE(hud.specialCustomerForProduct.redDot->IsActive());
    EXPECT_FALSE(hud.specialCustomerForOre.button->Object().IsActive());
    FollowHand(UICommandType::FocusBigBuyerPopup);
    ASSERT_TRUE(PlayUntil(3, [&] { return IsOrderOpen(); }));
    EXPECT_FALSE(hud.specialCustomerForProduct.redDot->IsActive());
    EXPECT_TRUE(Phase().GetCameraFollow()->IsPingPongPlaying());
    Play(2);
    Phase().RequestInGameCommand(std::make_shared<UICommand>(UICommandType::FocusSpecialCustomerOrder));
    Tap(*Order().btnClose);
    EXPECT_TRUE(IsOrderOpen()) << "first he shall look at what is wanted";
    Phase().RequestInGameCommand(std::make_shared<UICommand>(UICommandType::CloseTutorialGuide));
    Tap(*Order().btnClose);
    Play(1);
    EXPECT_FALSE(Phase().GetCameraFollow()->IsPingPongPlaying());
}

TEST_F(BigBuyersTest, AFilmStopsHisTimeAndMultipliesHisGoldIfItIsWatchedToTheEnd) {
    AddSwords(1);
    Order(1);
    Carry();
    ASSERT_TRUE(IsOrderOpen());
    Play(1);
    const int gold = User().GetGold();
    const float waited = Buyer().ElapsedTime();
    Tap(*Order().btnGetAd);
    ASSERT_TRUE(WatchFilm(false));
    EXPECT_TRUE(IsOrderOpen());
    EXPECT_FALSE(game->scene.services.Get<SimpleToastMessage>().Object().IsActive());
    EXPECT_EQ(User().GetGold(), gold);
    EXPECT_NEAR(Buyer().ElapsedTime(), waited, 3);

    Tap(*Order().btnGetAd);
    ASSERT_TRUE(WatchFilm());
    EXPECT_FALSE(IsOrderOpen());
    EXPECT_EQ(User().GetGold() - gold, 3 * (SwordPrice() * 5));
}

TEST_F(BigBuyersTest, InterruptedHeIsSilentAtOnce) {
    Order(1);
    const auto isTyping = [&] {
        return std::ranges::any_of(Buyer().Object().FindInChildren<Label>(),
                                   [](const Label* text) { return text->shownLetters >= 0; });
    };
    Request<ChangeSpecialCustomerToSpeechBubbleCommand>("UI_TEXT_TITLE_BIG_BUYER", true);
    Play(0.1f);
    EXPECT_TRUE(isTyping());
    Request<ChangeSpecialCustomerToOrderWaitCommand>();
    EXPECT_FALSE(isTyping());
}

TEST_F(BigBuyersTest, WhoSpeaksOnHisWayIsServedOnceHeHasArrived) {
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 1);
    Play(1);
    Request<ChangeSpecialCustomerToSpeechBubbleCommand>("UI_TEXT_TITLE_BIG_BUYER", true);
    Play(1);
    EXPECT_EQ(Phase().GetSpecialCustomerLifecycleState(), State::Approaching);
    ASSERT_TRUE(Await(State::Serving, 60));
    const Vector3 place = Phase().GetSpecialCustomerOrderPoint()->WorldPosition();
    EXPECT_LT((Buyer().Object().WorldPosition() - place).Length(), 0.3f);
}

TEST_F(BigBuyersTest, WhoHasPaidGoesHomeWhateverHeIsTold) {
    Order(1);
    Buyer().ChangeState(SpecialCustomerEntity::State::DissatisfiedLeave);
    Request<ChangeSpecialCustomerToOrderWaitCommand>();
    Request<ChangeSpecialCustomerToSpeechBubbleCommand>("UI_TEXT_OK", false);
    EXPECT_EQ(Buyer().CurrentState(), SpecialCustomerEntity::State::DissatisfiedLeave);
    EXPECT_TRUE(PlayUntil(60, [&] { return !Phase().GetSpecialCustomer(); }));
}
