#include "MinerTest.h"
#include "contract/MinerEvents.h"
#include "contract/TradeEvents.h"
#include "goods/Product.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"
#include "shop/OreStand.h"
#include "shop/TrashCan.h"

class MinerTradeTest : public MinerTest {
protected:
    int HandCapacity() { return static_cast<int>(GetPlayerUpgradeValue(PlayerUpgradeType::HandCapacity)); }
    void GoTo(Vector3 place) { miner.TeleportTo(place, {}); }

    void Give(const std::vector<ProductType>& types) {
        std::vector<Product*> products;
        for (const ProductType type : types) {
            products.push_back(resources.Get<Product>("Product/Product.prefab"));
            products.back()->Initialize(*this, type, OreType::Bronze);
        }
        miner.ReceiveHandProducts(products);
    }

    float GetMakingTime(ProductType) override { return 1; }
    int GetFacilityUpgradeValue(PlaceType, FacilityUpgradeType) override { return 2; }
    bool IsWantedByBigBuyer(const IObject&) override { return isBuyerThere; }

    int CountOreForBigBuyer(OreType) override { return isBuyerThere ? 2 : 0; }
    int CountRoomForOre() override { return room; }
    int CountRoomFor(ProductType) override { return room; }

    int room = 100;  // elsewhere in town
    bool isBuyerThere = false;
};

TEST_F(MinerTradeTest, FillsHisArmsAtAnOreStandAndPilesTheOreUp) {
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 10});
    for (int i = 0; i < HandCapacity() + 5; ++i) stand.Store(MakeOre(), false);
    GoTo({0, 0, 11.3f});
    room = 0;
    Play(1);
    EXPECT_EQ(stand.Count(), HandCapacity() + 5) << "he could only throw it away";
    room = 100;
    Play(HandCapacity() * 0.1f + 0.6f);
    EXPECT_EQ(stand.Count(), 5);
    EXPECT_EQ(CountOf(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::HandCapacityFull)), 1);
    EXPECT_EQ(Movement(), "CarrierWorker_Carry_Idle");
    const auto pile = holder.Actor().CarryAnchor().FindInChildren<Ore>();
    ASSERT_EQ(std::ssize(pile), HandCapacity());
    EXPECT_NEAR(pile[1]->Object().Position().y - pile[0]->Object().Position().y, 0.275f, 0.001f);
}

// Who runs past a stand wants nothing of it, also if he lifts the thumb to pull anew. Who stops there gets all that he
// can carry, even if he goes on at once.
TEST_F(MinerTradeTest, TakesNothingInPassingButAllWhereHeStopsOrBumpsIntoTheStand) {
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 10});
    for (int i = 0; i < 2 * HandCapacity(); ++i) stand.Store(MakeOre(), false);
    const auto load = [&] { return std::ssize(holder.Actor().CarryAnchor().FindInChildren<Ore>()); };
    const auto run = [&](Vector2 thumb, float seconds) {
        stick = thumb;
        Play(seconds);
    };
    for (const float pause : {0.0f, 0.3f, 0.4f}) {
        GoTo({-4, 0, 11.3f});
        run({1, 0}, 4 / miner.Status().MoveSpeed());
        run({}, pause);
        run({1, 0}, 2);
        EXPECT_GT(Place().x, 3);
        EXPECT_EQ(load(), pause > 0.3f ? HandCapacity() : 0) << pause;
    }

    auto& other = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Silver, {0, 0, 30});
    for (int i = 0; i < HandCapacity(); ++i) other.Store(MakeOre(), false);
    miner.ReturnCarriedOreList();
    GoTo({0, 0, 31.2f});
    run({0, -1}, 1.3f);
    EXPECT_EQ(load(), 0) << "he may have missed a mine's door";
    run({0, -1}, 1);
    EXPECT_EQ(load(), HandCapacity());
}

// Whoever only rests there, or reads something, needs free hands for the mines.
TEST_F(MinerTradeTest, WhereWorkersCarryHeTakesLaterAndNoMoreThanThereIsRoomFor) {
    auto& table = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 10});
    for (int i = 0; i < HandCapacity(); ++i) table.Store(MakeOre(), false);
    user.SetPlace(PlaceType::Worker_OreSupport_01, 1);
    room = 2;
    GoTo({0, 0, 11.3f});
    Play(3.5f);
    EXPECT_EQ(table.Count(), HandCapacity()) << "he looks away";
    miner.TeleportTo({0, 0, 11.4f}, {0, 180, 0});
    Play(1.8f);
    EXPECT_EQ(table.Count(), HandCapacity());
    Play(3);
    EXPECT_EQ(table.Count(), HandCapacity() - 2);
}

// The mine refused him, or the forge had no room for all of it.
TEST_F(MinerTradeTest, BringsOreThatHeDoesNotWantBackToItsTable) {
    auto& table = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 10});
    auto& other = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Silver, {0, 0, 30});
    const int all = HandCapacity() + 5;
    for (int i = 0; i < all; ++i) table.Store(MakeOre(), false);
    const auto stopAt = [&](const OreStand& stand, float seconds) {
        GoTo({-20, 0, 0});
        Play(1);
        GoTo(stand.Object().WorldPosition() + Vector3{0, 0, 1.3f});
        Play(seconds);
    };
    stopAt(table, 10);
    EXPECT_EQ(table.Count(), 5) << "he has just taken it";
    stopAt(other, 3);
    EXPECT_EQ(other.Count(), 0) << "it isn't from there";
    stopAt(table, 0.7f);
    EXPECT_EQ(table.Count(), 5) << "he may still go on";
    isBuyerThere = true;
    Play(10);
    EXPECT_EQ(table.Count(), 5) << "a big buyer waits for it";
    isBuyerThere = false;
    Play(HandCapacity() * 0.1f + 0.5f);
    EXPECT_EQ(table.Count(), all);
    EXPECT_EQ(Movement(), "Player_IDLE");
    Play(10);
    EXPECT_EQ(table.Count(), all) << "he takes it again";
    stopAt(table, 3);
    EXPECT_EQ(table.Count(), 5);
}

TEST_F(MinerTradeTest, ComesBackForMoreWhereTheTableHadTooLittle) {
    auto& table = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 10});
    const auto stop = [&] {
        GoTo({-20, 0, 0});
        Play(1);
        GoTo({0, 0, 11.3f});
        Play(4);
    };
    table.Store(MakeOre(), false);
    stop();
    for (int i = 0; i < 2; ++i) table.Store(MakeOre(), false);
    stop();
    EXPECT_EQ(table.Count(), 0);
    room = 0;
    stop();
    EXPECT_EQ(table.Count(), 3) << "nobody else takes it";
}

TEST_F(MinerTradeTest, CarriesOreToTheForgeAndMakesAWeaponThereWithFreeHands) {
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 20});
    auto& forge = Build<CraftMakingStand>("Furniture/CraftStand", PlaceType::Workbench_Sword, {});
    for (int i = 0; i < 3; ++i) stand.Store(MakeOre(), false);
    GoTo({0, 0, 21.3f});
    Play(1.5f);

    GoTo(forge.ZoneTransform().WorldPosition());
    Play(0.5f);
    EXPECT_FALSE(forge.HasMaker());
    visuals.camera = Camera::LookingAt(forge.Object().WorldPosition(), 50, 0, 40, 16, 1);
    Play(0.5f);
    EXPECT_TRUE(Sees(Say("UI_TEXT_ORE_TO_FORGE_DESC")));

    GoTo(forge.MaterialStand().Dest4Worker());
    Play(1.5f);
    EXPECT_FALSE(miner.HasCarriedObject());
    EXPECT_GE(CountOf(MasterEvent(MasterEventType::CraftMaterialStandGiveComplete)), 1);

    GoTo(forge.ZoneTransform().WorldPosition());
    Play(4);
    EXPECT_TRUE(forge.HasMaker());
    EXPECT_GE(forge.OutputStand().Count(), 1);
    EXPECT_FALSE(Sees(Say("UI_TEXT_ORE_TO_FORGE_DESC")));

    stick = {0, 1};
    Play(0.1f);
    EXPECT_FALSE(forge.HasMaker());
}

TEST_F(MinerTradeTest, GivesAShelfItsKindFromTheMiddleAndTellsOnceThatItIsFull) {
    auto& shelf = Build<DisplayStand>("Furniture/DisplayStand", PlaceType::DisplayStand_Sword_01, {0, 0, 10});
    Give({ProductType::Axe, ProductType::Sword, ProductType::Sword, ProductType::Sword, ProductType::Hammer});
    GoTo({0, 0, 12});
    Play(1);
    EXPECT_EQ(shelf.Size(), 2);
    std::vector<ProductType> left;
    for (const auto* product : holder.Actor().CarryAnchor().FindInChildren<Product>()) left.push_back(product->Type());
    EXPECT_EQ(left, (std::vector{ProductType::Axe, ProductType::Sword, ProductType::Hammer}));
    EXPECT_EQ(CountOf(CanNotDisplayProduct()), 0);
    Play(5);
    EXPECT_EQ(CountOf(CanNotDisplayProduct()), 1);

    const int told = CountOf(MasterEvent(MasterEventType::HandsEmpty));
    Build<TrashCan>("Furniture/TrashCan", PlaceType::TrashCan, {0, 0, 20});
    GoTo({0, 0, 20.85f});
    Play(3);
    EXPECT_EQ(CountOf(MasterEvent(MasterEventType::HandsEmpty)), told + 1);
}

// Two swords fill the shelf. He is told of it until it has room, or he has been elsewhere for a while.
TEST_F(MinerTradeTest, AFullShelfIsForgottenOnceItTakesAgainOrHeDoesSomethingElse) {
    auto& shelf = Build<DisplayStand>("Furniture/DisplayStand", PlaceType::DisplayStand_Sword_01, {0, 0, 10});
    Build<TrashCan>("Furniture/TrashCan", PlaceType::TrashCan, {0, 0, 20});
    const auto ends = [&] { return CountOf(CanNotDisplayProductEnd()); };
    const auto bringTooMany = [&] {
        GoTo({0, 0, 20.85f});
        Play(3);
        Give(std::vector(4, ProductType::Sword));
        GoTo({0, 0, 12});
        const int told = CountOf(CanNotDisplayProduct());
        Play(12);
        EXPECT_EQ(CountOf(CanNotDisplayProduct()), told + 1);
    };
    bringTooMany();
    int before = ends();
    EXPECT_TRUE(shelf.Give(ProductType::Sword, OreType::Bronze));
    Play(0.1f);
    EXPECT_EQ(ends(), before + 1);

    bringTooMany();
    before = ends();
    GoTo({0, 0, -20});
    Play(4);
    EXPECT_EQ(ends(), before) << "he may only look where to sell it";
    Play(6);
    EXPECT_EQ(ends(), before + 1);
}

// He carries it to the buyer, whatever lies on the way.
TEST_F(MinerTradeTest, KeepsWhatABigBuyerWaitsForUnlessHeStaysAtAShelf) {
    auto& shelf = Build<DisplayStand>("Furniture/DisplayStand", PlaceType::DisplayStand_Sword_01, {0, 0, 10});
    Give({ProductType::Sword});
    const auto runPast = [&] {
        GoTo({-4, 0, 12});
        stick = {1, 0};
        Play(2);
        stick = {};
        EXPECT_GT(Place().x, 3);
    };
    isBuyerThere = true;
    runPast();
    EXPECT_EQ(shelf.Size(), 0);
    GoTo({0, 0, 12});
    Play(7);
    EXPECT_EQ(shelf.Size(), 0);
    Play(2);
    EXPECT_EQ(shelf.Size(), 1);
    isBuyerThere = false;
    Give({ProductType::Sword});
    runPast();
    EXPECT_EQ(shelf.Size(), 2);
}

TEST_F(MinerTradeTest, TakesNoMoreOreThanABigBuyerWaitsFor) {
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 10});
    for (int i = 0; i < HandCapacity(); ++i) stand.Store(MakeOre(), false);
    isBuyerThere = true;
    GoTo({0, 0, 11.3f});
    Play(2);
    EXPECT_EQ(stand.Count(), HandCapacity() - 2);
    isBuyerThere = false;
    Play(2);
    EXPECT_EQ(stand.Count(), 0);
}

// A gift may be more than he can carry. Then his hands are full until enough of it is gone.
TEST_F(MinerTradeTest, HisHandsAreFullAsLongAsTheyHoldAllThatTheyCan) {
    auto& bin = Build<TrashCan>("Furniture/TrashCan", PlaceType::TrashCan, {0, 0, 10});
    Give(std::vector(HandCapacity() + 1, ProductType::Sword));
    const SceneObject& notice = *holder.FeedbackView().maxNotiRoot;
    EXPECT_TRUE(notice.IsActiveSelf());
    holder.FeedbackView().ShowBubble(true);
    const Rect speech = holder.FeedbackView().speechBubble->Need<Widget>().Place();
    EXPECT_TRUE(speech.Overlap(notice.Need<Widget>().Place()).IsEmpty()) << "it lies under what he says";
    holder.FeedbackView().ShowBubble(false);

    const auto load = [&] { return std::ssize(holder.Actor().CarryAnchor().FindInChildren<Product>()); };
    GoTo(bin.Object().WorldPosition() + Vector3{0, 0, 0.85f});
    for (int i = 0; i < 120 && load() > 0; ++i) {
        Play(1 / 60.0f);
        EXPECT_EQ(notice.IsActiveSelf(), load() >= HandCapacity()) << load();
    }
    EXPECT_EQ(load(), 0);
}

// The higher an ore lies, the more it lags behind; and everything ends where it began.
TEST_F(MinerTradeTest, ThePileLeansWhileHeWalksAndSwingsToRest) {
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 20});
    for (int i = 0; i < HandCapacity(); ++i) stand.Store(MakeOre(), false);
    GoTo({0, 0, 21.3f});
    Play(2);
    GoTo({0, 0, -20});
    Play(0.1f);
    const auto pile = holder.Actor().CarryAnchor().FindInChildren<Ore>();
    SceneObject& top = pile.back()->Object();
    const Vector3 rest = top.Rotation();
    stick = {0, 1};
    Play(0.5f);
    EXPECT_NEAR(holder.Actor().CarryAnchor().Rotation().x, -8 * 0.35f, 0.1f);
    EXPECT_NE(top.Rotation(), rest);
    stick = {};
    Play(1);
    EXPECT_LT((top.Rotation() - rest).Length(), 0.01f);
    EXPECT_LT(holder.Actor().CarryAnchor().Rotation().Length(), 0.01f);
}

// The world may end in any moment: while ore flies to him, too.
TEST_F(MinerTradeTest, NothingFliesOnToAMinerWhoIsGone) {
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 20});
    for (int i = 0; i < 3; ++i) stand.Store(MakeOre(), false);
    {
        auto& otherBody = Create<PlayerHolder>("Player/Player", {5, 0, 0});
        PlayerEntity other(otherBody, *this, [] { return Vector2{}; });
        other.WakeUp();
        for (int i = 0; i < 2; ++i) other.Tick(0.2f);  // he stands
        other.OnObjectHolderInteraction(stand);
        EXPECT_TRUE(other.HasCarriedObject());
        Play(0.1f);
        other.ReleaseSceneActor();
        otherBody.Object().Destroy();
    }
    Play(1);
    EXPECT_EQ(stand.Count(), 2);
}
