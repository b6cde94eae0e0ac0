/*
 * Lets hired people do their work and checks the outcome in the world. Each test builds and hires
 * by command, then plays frames until the work is done or a time limit runs out. What is found in
 * the world belongs to the running game, so after a restart it has to be looked up again.
 */
#include "PlayTest.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/ProductType.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/TrainingDummy.h"

// A town in which the miner has hired people for all that he did himself, and stands about.
class PostsTest : public PlayTest {
protected:
    // The worker's object is there before anybody is hired; being active is what tells the two
    // apart.
    bool IsHired(PlaceType post) const { return World().FindWorker(post)->Object().IsActive(); }
};

TEST_F(PostsTest, ASmithForgesWhatLiesBesideHisAnvil) {
    Request<BuildCraftStandCommand>(ProductType::Sword);
    Request<HireCraftWorkerCommand>(ProductType::Sword);
    const auto& forge = *World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword);
    ASSERT_TRUE(PlayUntil(5, [&] { return forge.HasMaker(); }));
    Do({.action = CheatAction::AddOre, .amount = 3, .target = CheatTarget::SwordMaterial});
    // Three pieces of ore have to give three swords.
    EXPECT_TRUE(PlayUntil(60, [&] { return forge.OutputStand().Count() == 3; }));

    // The reference to the forge dies with this game, which is why the last check looks it up
    // anew.
    Quit();
    Start();
    EXPECT_TRUE(IsHired(PlaceType::Worker_Sword));
    EXPECT_FALSE(IsHired(PlaceType::Worker_Axe));
    EXPECT_TRUE(
        PlayUntil(5, [&] { return World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword)->HasMaker(); }));
}

TEST_F(PostsTest, ACashierServesOneCustomerAfterTheOther) {
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Request<BuildCashCounterCommand>();
    Request<HireCashierWorerCommand>();
    User().SetContentsUnlocked(ContentsUnlockType::CustomerManager, true);
    Play(2);
    DisplayStand* shelf = Phase().GetAvailableDisplayStand(ProductType::Sword);
    ASSERT_TRUE(shelf);
    int served = 0;
    bool wasServing = false;
    EXPECT_TRUE(PlayUntil(180, [&] {
        // Keeps two swords on the shelf, so that no customer waits for goods and only the
        // cashier's work counts.
        if (shelf->Size() < 2) shelf->TryTake(NewWeapon(ProductType::Sword), nullptr);
        const bool serves = Phase().GetCashCounter()->IsCheckoutInProgress();
        // Counts the frame in which a checkout ends: no, yes, yes, no adds one, however long it
        // took.
        if (std::exchange(wasServing, serves) && !serves) ++served;
        return served == 2;
    }));
    EXPECT_GT(Phase().GetCashCounter()->Gold().StoredGold(), 0);
}

TEST_F(PostsTest, RepairersMendOneDummyEachAndGoBack) {
    Request<UnlockTrainingCenterCommand>();
    Request<HireRepairerWorkerCommand>(1);
    Request<HireRepairerWorkerCommand>(2);
    // Built with 0, the dummies are broken from the start, as is asserted below.
    for (const int dummy : {1, 2}) Request<BuildTrainingDummyCommand>(dummy, 0.0f);
    const auto dummy = [&](int number) -> TrainingDummy& {
        // Number 1 gives TrainingDummy_01 and 2 the next value, so the dummies must follow each
        // other in the enum.
        return *World().FindFurniture<TrainingDummy>(
            static_cast<PlaceType>(static_cast<int>(PlaceType::TrainingDummy_01) + number - 1));
    };
    const SceneObject& first = World().FindWorker(PlaceType::Worker_Repairer_01)->Object();
    const Vector3 home = first.WorldPosition();
    ASSERT_TRUE(dummy(1).IsBroken() && dummy(2).IsBroken());
    // Both must have a repairer in the same frame; one who mends them in turn would not do.
    EXPECT_TRUE(PlayUntil(30, [&] { return dummy(1).HasRepairer() && dummy(2).HasRepairer(); }));
    EXPECT_TRUE(PlayUntil(60, [&] { return !dummy(1).IsBroken() && !dummy(2).IsBroken(); }));
    EXPECT_TRUE(PlayUntil(20, [&] { return (first.WorldPosition() - home).Length() < 0.1f; }));
}

TEST_F(PostsTest, WhoStandsAtADummyWhenItBreaksMendsIt) {
    Request<UnlockTrainingCenterCommand>();
    Request<BuildTrainingDummyCommand>(1, 1.0f);
    Play(3);
    WaitForCamera();
    auto& dummy = *World().FindFurniture<TrainingDummy>(PlaceType::TrainingDummy_01);
    const Vector3 beside = dummy.Object().World().Point({0.8f, 0, 0});
    World().Player->TeleportTo(beside, {});
    Play(0.5f);
    // Takes exactly the health that is left. Nobody is hired here, so the miner has to mend it,
    // and without leaving his place.
    dummy.TakeDamage(dummy.Hp());
    EXPECT_TRUE(PlayUntil(10, [&] { return !dummy.IsBroken(); }));
    EXPECT_LT((Miner() - beside).Length(), 0.1f);
}
