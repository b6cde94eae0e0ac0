/*
 * Follows ore from its stand to the forge and swords from the forge to the shelf, mostly by
 * counting. Cheat commands put in known amounts, and what lies on stands, trays and shelves or is
 * in somebody's hands must add up to them. Where no smith or customer is at work, the test takes
 * the goods away itself and counts them as forged or sold. Further tests interrupt the carriers
 * with a restart, a full shelf or a shove, and the last one lets the whole chain run.
 */
#include "PlayTest.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/ProductType.h"
#include "engine/physics/WalkAgent.h"
#include "goods/ObjectProperties.h"
#include "save/UserCacheService.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/DisplayWorker.h"
#include "shop/LoadWorker.h"
#include "shop/OreStand.h"

// A town with a sword forge and a shelf for its swords.
class CarriersTest : public PlayTest {
protected:
    CarriersTest() { Build(ProductType::Sword); }

    void Build(ProductType type) {
        Request<BuildCraftStandCommand>(type);
        Request<BuildDisplayStandCommand>(type, 1);
        Play(2);
    }
    void HireEverybody() {
        for (int i = 1; i <= 3; ++i) Request<HireLoadWorkerCommand>(i);
        for (int i = 1; i <= 2; ++i) Request<HireDisplayWorkerCommand>(i);
    }

    // These three look the furniture up again on each call, so they also hold after a restart. The
    // forge and the shelf must have been built.
    CraftMakingStand& Forge() const { return *World().FindFurniture<CraftMakingStand>(PlaceType::Workbench_Sword); }
    DisplayStand& Shelf() const { return *World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Sword_01); }
    OreStand& Ores() const { return *World().FindFurniture<OreStand>(PlaceType::OreStand_Bronze); }

    void AddOre(int count, OreType type = OreType::Bronze) const {
        // The target is the first mine's stand whatever the type, so stone ends up among the
        // bronze.
        Do({.action = CheatAction::AddOre, .amount = count, .target = CheatTarget::Mine1OreStand, .oreType = type});
    }
    void AddSwords(int count) const {
        Do({.action = CheatAction::AddProduct, .amount = count, .target = CheatTarget::SwordOutput});
    }
    template <class Worker> int Carried() const {
        int count = 0;
        for (WorkerBase* worker : World().Workers)
            if (auto* carrier = dynamic_cast<Worker*>(worker)) count += carrier->HandCount();
        return count;
    }
};

TEST_F(CarriersTest, CarryOreToTheForgeAndSwordsToTheShelfForTenMinutes) {
    HireEverybody();
    int ores = 0;
    int swords = 0;
    int forged = 0;
    int sold = 0;
    for (int round = 0; round < 20; ++round) {
        AddOre(6);
        AddOre(1, OreType::Stone);  // nobody wants it
        AddSwords(3);
        ores += 6;
        swords += 3;
        Play(30);

        const std::string when = "in round " + std::to_string(round);
        CraftMaterialStand& tray = Forge().MaterialStand();
        // The stones stay on the stand and are subtracted: after the third round, 3 of them lie
        // there and ores is 18. The sum is checked before the tray is emptied below, while forged
        // still holds the earlier rounds.
        EXPECT_EQ(Ores().Count() - (round + 1) + Carried<LoadWorker>() + tray.MaterialCount() + forged, ores) << when;
        EXPECT_EQ(Forge().OutputStand().Count() + Carried<DisplayWorker>() + Shelf().Size() + sold, swords) << when;
        EXPECT_GT(tray.MaterialCount(), 0) << when;
        EXPECT_GT(Shelf().Size(), 0) << when;

        // A smith and customers.
        for (; tray.HasMaterial(); ++forged) {
            IObject* ore = tray.Give(ObjectAll(), nullptr);
            // Leaving by break skips ++forged, so a refused ore isn't counted.
            if (!ore) break;
            ore->Release();
        }
        for (; IObject* sword = Shelf().Give(ProductType::Sword, OreType::Bronze); ++sold) sword->Release();
    }
    // Of 120 ores more than 90 must have been forged, and of 60 swords more than 45 sold; the rest
    // may still be on its way.
    EXPECT_GT(forged, ores * 3 / 4);
    EXPECT_GT(sold, swords * 3 / 4);

    // Without work, all go back and wait.
    Play(60);
    for (WorkerBase* worker : World().Workers)
        if (worker->Object().IsActive()) EXPECT_FALSE(worker->Object().Find<WalkAgent>()->IsOnHisWay());
}

TEST_F(CarriersTest, HaveTheirGoodsInHandAgainAfterARestart) {
    HireEverybody();
    AddOre(6);
    AddSwords(2);
    // The restart has to catch both kinds of carrier with goods in hand, or comparing the counts
    // afterwards would be 0 with 0.
    ASSERT_TRUE(PlayUntil(60, [&] { return Carried<LoadWorker>() > 1 && Carried<DisplayWorker>() > 0; }));
    const int ores = Carried<LoadWorker>();
    const int swords = Carried<DisplayWorker>();

    Quit();
    Start();
    EXPECT_EQ(Carried<LoadWorker>(), ores);
    EXPECT_EQ(Carried<DisplayWorker>(), swords);
    // Exactly what was put in arrives, so the restart has neither lost nor doubled anything.
    EXPECT_TRUE(PlayUntil(60, [&] { return Forge().MaterialStand().MaterialCount() == 6 && Shelf().Size() == 2; }));
}

TEST_F(CarriersTest, TakeBackWhatNobodyHasRoomForAndServeAnotherKind) {
    Build(ProductType::Axe);
    Request<HireDisplayWorkerCommand>(1);
    AddSwords(1);
    ASSERT_TRUE(PlayUntil(30, [&] { return Carried<DisplayWorker>() == 1; }));
    // The shelf fills up while he is carrying a sword to it. He keeps the sword as long as there
    // is nothing else to do.
    Do({.action = CheatAction::FillProductToMax, .target = CheatTarget::SwordDisplay1});
    Play(10);
    EXPECT_EQ(Carried<DisplayWorker>(), 1);

    Do({.action = CheatAction::AddProduct,
        .amount = 1,
        .target = CheatTarget::AxeOutput,
        .productType = ProductType::Axe});
    const auto& axes = *World().FindFurniture<DisplayStand>(PlaceType::DisplayStand_Axe_01);
    EXPECT_TRUE(PlayUntil(60, [&] { return axes.Size() == 1; }));
    // To bring the axe he had to free his hands first, so the sword lies at the forge again.
    EXPECT_EQ(Forge().OutputStand().Count(), 1);
}

TEST_F(CarriersTest, WhomACrowdKeepsOutOfReachStepsUpAgain) {
    Request<HireLoadWorkerCommand>(1);
    AddOre(2);
    auto& legs = World().FindWorker(PlaceType::Worker_OreSupport_01)->Object().Need<WalkAgent>();
    // Sets him 1.3 aside at once, without a walk, as a crowd might push him.
    const auto crowdOut = [&] { legs.PlaceAt(legs.Object().WorldPosition() + Vector3{0, 0, -1.3f}); };
    // With two ores to move, a count of 1 is the middle of loading here and the middle of
    // unloading further down. He is pushed away at both moments and must step up again to get to 2
    // and then to 0.
    ASSERT_TRUE(PlayUntil(30, [&] { return Carried<LoadWorker>() == 1; }));
    crowdOut();
    ASSERT_TRUE(PlayUntil(5, [&] { return Carried<LoadWorker>() == 2; }));
    ASSERT_TRUE(PlayUntil(30, [&] { return Carried<LoadWorker>() == 1; }));
    crowdOut();
    EXPECT_TRUE(PlayUntil(5, [&] { return Carried<LoadWorker>() == 0; }));
}

// The miner only brings ore: everything else is done for him.
TEST_F(CarriersTest, LetTheTownRunByItselfTogetherWithASmithAndACashier) {
    HireEverybody();
    Request<BuildCashCounterCommand>();
    Request<HireCraftWorkerCommand>(ProductType::Sword);
    Request<HireCashierWorerCommand>();
    game->bootstrap->userCache.SetContentsUnlocked(ContentsUnlockType::CustomerManager, true);
    AddOre(12);
    // Gold in the counter is the last link: ore was carried, forged, put on the shelf and paid
    // for.
    EXPECT_TRUE(PlayUntil(300, [&] { return Phase().GetCashCounter()->Gold().StoredGold() > 0; }));
}
