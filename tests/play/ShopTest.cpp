#include "PlayTest.h"
#include "contract/InGameOrder.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/ProductType.h"
#include "engine/ui/Board.h"
#include "shop/CashCounter.h"
#include "shop/DisplayStand.h"
#include "shop/TrainingCenter.h"

// The shop of somebody who has a shelf and a counter, but serves nobody.
TEST_F(PlayTest, CustomersComeTakeWhatIsOnTheShelfAndStandInLineAfterARestart) {
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Request<BuildCashCounterCommand>();
    User().SetContentsUnlocked(ContentsUnlockType::CustomerManager, true);
    Play(2);
    Do({.action = CheatAction::AddProduct, .amount = 2, .target = CheatTarget::SwordDisplay1});
    ASSERT_TRUE(PlayUntil(90, [&] { return Phase().GetCashCounter()->HasCustomer(); }));
    EXPECT_LT(Phase().GetAvailableDisplayStand(ProductType::Sword)->Size(), 2);

    Quit();
    Start();
    Play(3);
    EXPECT_TRUE(Phase().GetCashCounter()->HasCustomer());
}

// Nor is anybody kept out once the smith is there, whatever else the guide is still waiting for.
TEST_F(PlayTest, UntilASmithHelpsOneCustomerComesAtATimeAlsoAfterARestart) {
    const auto restart = [&] {
        Quit();
        Start();
        Play(1);
    };
    EXPECT_FALSE(Phase().UseDefaultCustomerCapacity());
    restart();
    EXPECT_FALSE(Phase().UseDefaultCustomerCapacity());
    User().AddGold(1000);
    Phase().ActivateBeacon(UnlockBeacon::CraftWorkerSword);
    GoTo(Phase().GetGuideFocusTarget(UnlockBeacon::CraftWorkerSword)->WorldPosition());
    EXPECT_TRUE(PlayUntil(10, [&] { return Phase().UseDefaultCustomerCapacity(); }));
    restart();
    EXPECT_TRUE(Phase().UseDefaultCustomerCapacity());
}

// One dummy, and nobody who mends it.
TEST_F(PlayTest, TheFirstInLineSaysWhyTheCashierServesNobody) {
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Request<BuildCashCounterCommand>();
    Request<HireCashierWorerCommand>();
    Request<UnlockTrainingCenterCommand>(1);
    Request<BuildTrainingDummyCommand>(1, 1.0f);
    Request<HireCraftWorkerCommand>(ProductType::Sword);
    User().SetContentsUnlocked(ContentsUnlockType::CustomerManager, true);
    Play(2);
    Do({.action = CheatAction::BreakAllDummies});
    const auto seesNotice = [&] {
        return std::ranges::any_of(game->ui.Boards(), [](const Board* board) {
            return board->screen == "NotiDummyBusy" && board->way.presence == 1;
        });
    };
    for (int i = 0; i < 40 && !seesNotice(); ++i) {
        if (DisplayStand* shelf = Phase().GetAvailableDisplayStand(ProductType::Sword))
            shelf->TryTake(NewWeapon(ProductType::Sword), nullptr);
        Play(5);
    }
    EXPECT_TRUE(Phase().GetTrainingCenter()->IsFull());
    EXPECT_TRUE(seesNotice());
}

// However far he carries what the shelf does not take.
TEST_F(PlayTest, ThatAShelfIsFullIsSaidUntilHisHandsAreEmpty) {
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Request<BuildCraftStandCommand>(ProductType::Sword);
    Play(1);
    Do({.action = CheatAction::FillProductToMax,
        .target = CheatTarget::SwordDisplay1,
        .productType = ProductType::Sword});
    const auto step = [&] { return User().GetOnboardingSubStepProgress("TrashCanGuide_DisplayStand"); };
    World().Player->ReceiveHandProducts(std::vector{&NewWeapon(ProductType::Sword)});
    const SceneObject& shelf = *World().FindPlaceObject(PlaceType::DisplayStand_Sword_01);
    World().Player->TeleportTo(shelf.World().Point({0, 0, -0.4f}), {});
    ASSERT_TRUE(PlayUntil(5, [&] { return step() == 2; }));
    WalkTo(Miner() + Vector3{0, 0, 8}, 4);
    EXPECT_EQ(step(), 2);
    const SceneObject& bin = *World().FindPlaceObject(PlaceType::TrashCan);
    World().Player->TeleportTo(bin.World().Point({0, 0, 0.8f}), {});
    EXPECT_TRUE(PlayUntil(2, [&] { return step() != 2; }));
}

// So one sees what a better shelf is worth.
TEST_F(PlayTest, NoSwordOnAShelfHidesAnother) {
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    while (Phase().HasFacilityUpgradeLeft(PlaceType::DisplayStand_Sword_01))
        Request<UpgradeFacilityCommand>(PlaceType::DisplayStand_Sword_01);
    Play(1);
    Do({.action = CheatAction::FillProductToMax,
        .target = CheatTarget::SwordDisplay1,
        .productType = ProductType::Sword});
    Play(1);
    const auto swords = World().FindPlaceObject(PlaceType::DisplayStand_Sword_01)->FindInChildren<Product>();
    ASSERT_EQ(swords.size(), 18);
    const Vector3 view = game->visuals.camera.placement.forward;
    for (std::size_t i = 0; i < swords.size(); ++i)
        for (std::size_t j = 0; j < i; ++j) {
            const Vector3 way = swords[i]->Object().WorldPosition() - swords[j]->Object().WorldPosition();
            EXPECT_GT((way - view * Dot(way, view)).Length(), 0.06f) << j << " and " << i;
        }
}
