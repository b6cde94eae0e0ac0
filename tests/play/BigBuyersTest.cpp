#include "PlayTest.h"
#include "contract/CameraCommands.h"
#include "contract/CustomerCommands.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/ProductType.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tuning/CustomerConfig.h"
#include "player/CameraFollow.h"
#include "screens/BigBuyerUIPresenter.h"
#include "screens/InGameUIPresenter.h"
#include "shop/CraftOutputStand.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerEntity.h"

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
    const CustomerConfig& Config() const { return *game->bootstrap->resources.GetCustomerConfig(); }
    float SwordPrice() const {
        return static_cast<float>(game->bootstrap->resources.TryGetWeaponUpgradeData(1, 0)->SellPrice);
    }
    float FullPrice(int swords) const {
        return static_cast<float>(swords) * SwordPrice() * (1 + Config().bonusMultiplier);
    }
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
        WaitForCamera();  // the first one says hello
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
    AddSwords(Config().specialCustomerTriggerCount);
    Play(70);
    EXPECT_EQ(Phase().GetSpecialCustomer(), nullptr);
    AddSwords(13);
    ASSERT_TRUE(Await(State::Serving, 60));
    const int gold = User().GetGold();
    const auto isDone = [&] { return Buyer().IsFullyFulfilled(); };
    for (int i = 0; i < 10 && !isDone(); ++i) Carry();
    ASSERT_TRUE(isDone());
    const int wanted = Config().specialCustomerQuantity;
    EXPECT_EQ(Buyer().Received().size(), wanted);

    ASSERT_TRUE(IsOrderOpen()) << "the player is told that he can take his gold";
    Play(1);
    EXPECT_TRUE(Order().goAnyMetal->IsActive());
    Tap(*Order().btnGet);
    EXPECT_FALSE(IsOrderOpen());
    EXPECT_EQ(User().GetGold() - gold, FullPrice(wanted));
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

    ASSERT_TRUE(Await(State::Leaving, Config().waitTime + 1 - waited));
    EXPECT_EQ(User().GetGold() - gold, 2 * SwordPrice());
    Restart();
    EXPECT_EQ(Phase().GetSpecialCustomer(), nullptr);
    EXPECT_EQ(User().GetGold() - gold, 2 * SwordPrice());
}

TEST_F(BigBuyersTest, WhoWasOnHisWaySetsOutAgainAfterARestart) {
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Sword, 7);
    Play(5);
    Restart();
    EXPECT_EQ(Phase().GetSpecialCustomerLifecycleState(), State::Approaching);
    EXPECT_TRUE(Await(State::Serving, 60));
    EXPECT_EQ(Buyer().Intent().GetSlots({}).at(0).requiredQuantity, 7);
}

TEST_F(BigBuyersTest, OreGoesToTheOneWhoWantsOre) {
    Do({.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3});
    ASSERT_TRUE(PlayUntil(60, [&] { return BuyerOfOre(); }));
    Ore& ore = NewOre(OreType::Bronze);
    ore.SetMisplaced(MisplacedOreState::PlayerTownCarry, PlaceType::OreStand_Bronze);
    ASSERT_TRUE(BuyerOfOre()->TryTake(ore, nullptr));
    Phase().OpenBigBuyerUIForOre();
    Play(1);
    EXPECT_FALSE(Order().goAnyMetal->IsActive());
    EXPECT_TRUE(Order().goPlainOre->IsActive());

    Restart();
    ASSERT_TRUE(BuyerOfOre());
    EXPECT_EQ(BuyerOfOre()->Received().size(), 1);
    EXPECT_EQ(World().Ores.size(), 1) << "it must not lie on its stand as well";
}

TEST_F(BigBuyersTest, CarriersAndKeepersAlsoTakeWhatHeWants) {
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Order(2);
    Do({.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3});
    ASSERT_TRUE(PlayUntil(60, [&] { return BuyerOfOre(); }));
    Request<HireLoadWorkerCommand>(1);
    Request<HireDisplayWorkerCommand>(1);
    AddSwords(2);
    Do({.action = CheatAction::AddOre, .amount = 3, .target = CheatTarget::Mine1OreStand, .oreType = OreType::Bronze});
    const OreStand& ores = *World().GetTargetOreStand(OreType::Bronze);
    EXPECT_TRUE(PlayUntil(60, [&] { return Table().Count() == 0 && ores.Count() == 0; }));
    EXPECT_TRUE(BuyerOfOre());
}

TEST_F(BigBuyersTest, TheirButtonsShowWhatTheyWant) {
    const auto& hud = game->bootstrap->ui.Get<InGameUIPresenter>(UIType::InGameUI)->View();
    Request<ForceSpawnSpecialCustomerCommand>(ProductType::Axe, 1);
    Do({.action = CheatAction::ForceSpawnSpecialCustomerForOre, .amount = 3, .oreType = OreType::Gold});
    ASSERT_TRUE(Await(State::Serving, 60));
    ASSERT_TRUE(PlayUntil(60, [&] { return BuyerOfOre(); }));
    EXPECT_EQ(hud.specialCustomerForProduct.icon->icon, "Hud/BigBuyerAxe");
    EXPECT_EQ(hud.specialCustomerForOre.icon->icon, "Hud/BigBuyerGold");
    for (const char* wanted : {"Sword", "Axe", "Hammer", "Bronze", "Silver", "Gold"})
        EXPECT_TRUE(std::filesystem::exists("content/icons/Hud/BigBuyer" + std::string(wanted) + ".svg")) << wanted;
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

TEST_F(BigBuyersTest, AQuestShowsHimOnlyWhileHeIsThereAndTheMinerInTown) {
    const auto isShown = [&] {
        Request<CameraFocusSpecialCustomerCommand>();
        Play(0.5f);
        return Phase().GetCameraFollow()->IsPingPongPlaying();
    };
    EXPECT_FALSE(isShown());
    Order(3);
    EXPECT_TRUE(isShown());
    WaitForCamera();
    const TeleportCave& cave = World().Town->GetTeleport(MineType::Bronze);
    World().Player->TeleportTo(cave.Out().WorldPosition(), {});
    ASSERT_TRUE(GoThrough(cave, PlaygroundType::UnGround_Bronze));
    EXPECT_FALSE(isShown());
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
    EXPECT_EQ(User().GetGold(), gold);
    EXPECT_NEAR(Buyer().ElapsedTime(), waited, 3);

    Tap(*Order().btnGetAd);
    ASSERT_TRUE(WatchFilm());
    EXPECT_FALSE(IsOrderOpen());
    EXPECT_EQ(User().GetGold() - gold, Config().bigBuyerRewardedAdRewardMultiplier * FullPrice(1));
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
