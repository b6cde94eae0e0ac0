/*
 * Puts the miner beside the town's facilities and checks what passes between them and his arms.
 * Build registers a facility, GoTo drops him into its zone and Give fills his hands, then the
 * ticks of both sides do the trading piece by piece. The results are read from the facility's
 * count, from the goods hanging on his carry anchor, and from the events meant for the rest of the
 * game.
 */
#include "MinerTest.h"
#include "contract/MinerEvents.h"
#include "contract/TradeEvents.h"
#include "engine/ui/Board.h"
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
        // All products are handed over in one call and in the given order, which the shelf test
        // relies on when it looks at what is left.
        miner.ReceiveHandProducts(products);
    }

    float GetMakingTime(ProductType) override { return 1; }
    // The same answer for every upgrade of every facility. It is what makes a shelf full at two
    // products below.
    int GetFacilityUpgradeValue(PlaceType, FacilityUpgradeType) override { return 2; }
};

TEST_F(MinerTradeTest, FillsHisArmsAtAnOreStandAndPilesTheOreUp) {
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 10});
    for (int i = 0; i < HandCapacity() + 5; ++i) stand.Store(MakeOre(), false);
    GoTo({0, 0, 11.3f});
    // Ore comes at a pace of 0.1 seconds each, and 0.6 more let the last one arrive: a capacity of
    // 10 would need 1.6 seconds.
    Play(HandCapacity() * 0.1f + 0.6f);
    EXPECT_EQ(stand.Count(), 5);
    EXPECT_EQ(CountOf(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::HandCapacityFull)), 1);
    EXPECT_EQ(Movement(), "CarrierWorker_Carry_Idle");
    const auto pile = holder.Actor().CarryAnchor().FindInChildren<Ore>();
    ASSERT_EQ(std::ssize(pile), HandCapacity());
    // Neighbours in the pile lie 0.275 apart. The list has to run from the bottom to the top for
    // this and for the use of its last entry as the highest.
    EXPECT_NEAR(pile[1]->Object().Position().y - pile[0]->Object().Position().y, 0.275f, 0.001f);
    const SceneObject& notice = holder.FeedbackView().Object().FindInParents<Board>()->Object();
    // The notice must rise with the pile, or the ore would cover it.
    EXPECT_GT(notice.WorldPosition().y, pile.back()->Object().WorldPosition().y + 0.2f);
}

// He doesn't stop there, and what has begun goes on behind his back.
TEST_F(MinerTradeTest, ATableFillsHisHandsAlsoInPassing) {
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 10});
    for (int i = 0; i < HandCapacity(); ++i) stand.Store(MakeOre(), false);
    // Starts 3 to the left of the stand and passes it without letting go of the stick. What he has
    // set going there must still empty the stand.
    GoTo({-3, 0, 11.3f});
    stick = {1, 0};
    Play(3);
    EXPECT_GT(Place().x, 3);
    EXPECT_EQ(stand.Count(), 0);
}

TEST_F(MinerTradeTest, CarriesOreToTheForgeAndMakesAWeaponThereWithFreeHands) {
    // The stand is 20 away from the forge, so that he is in the zone of just one of them at a
    // time.
    auto& stand = Build<OreStand>("Furniture/OreStand", PlaceType::OreStand_Bronze, {0, 0, 20});
    auto& forge = Build<CraftMakingStand>("Furniture/CraftStand", PlaceType::Workbench_Sword, {});
    for (int i = 0; i < 3; ++i) stand.Store(MakeOre(), false);
    GoTo({0, 0, 21.3f});
    Play(1.5f);

    GoTo(forge.ZoneTransform().WorldPosition());
    Play(0.5f);
    // He stands in the right place, but with ore in his arms he isn't accepted as the maker.
    EXPECT_FALSE(forge.HasMaker());
    // The hint is looked for on the screen, so the camera has to face the forge before the text
    // can be found.
    visuals.camera = Camera::LookingAt(forge.Object().WorldPosition(), 50, 0, 40, 16, 1);
    Play(0.5f);
    EXPECT_TRUE(Sees(Say("UI_TEXT_EMPTY_HAND_DESC")));
    EXPECT_EQ(CountOf(InteractionBlocked()), 0) << "it is no weapon";

    // Brings the ore to the material stand first. This frees his hands and supplies the forge, and
    // he needs both before he can work.
    GoTo(forge.MaterialStand().Dest4Worker());
    Play(1.5f);
    EXPECT_FALSE(miner.HasCarriedObject());
    EXPECT_GE(CountOf(MasterEvent(MasterEventType::CraftMaterialStandGiveComplete)), 1);

    GoTo(forge.ZoneTransform().WorldPosition());
    // Making takes 1 second here, so 4 seconds leave ample time for a first weapon.
    Play(4);
    EXPECT_TRUE(forge.HasMaker());
    EXPECT_GE(forge.OutputStand().Count(), 1);
    EXPECT_FALSE(Sees(Say("UI_TEXT_EMPTY_HAND_DESC")));

    stick = {0, 1};
    // A short push of the thumb is enough to give up the place at the forge.
    Play(0.1f);
    EXPECT_FALSE(forge.HasMaker());
}

TEST_F(MinerTradeTest, WithAWeaponInHisHandsHeTellsTheWorldAtEachVisitThatHeCanNotForge) {
    const auto& forge = Build<CraftMakingStand>("Furniture/CraftStand", PlaceType::Workbench_Sword, {});
    Give({ProductType::Axe});
    for (const int visit : {1, 2}) {
        GoTo(forge.ZoneTransform().WorldPosition());
        Play(0.5f);
        EXPECT_EQ(CountOf(InteractionBlocked()), visit);
        // He has to leave the zone for the next arrival to count as a visit. Within one visit the
        // half second brings a single report, not one in each frame.
        GoTo({0, 0, 20});
        Play(0.1f);
    }
}

TEST_F(MinerTradeTest, GivesAShelfItsKindFromTheMiddleAndIsToldOnceThatItIsFull) {
    auto& shelf = Build<DisplayStand>("Furniture/DisplayStand", PlaceType::DisplayStand_Sword_01, {0, 0, 10});
    // The shelf takes swords and has room for two. Of these five the axe, one sword and the hammer
    // remain, in their old order, although the gap opens in the middle.
    Give({ProductType::Axe, ProductType::Sword, ProductType::Sword, ProductType::Sword, ProductType::Hammer});
    GoTo({0, 0, 12});
    Play(1);
    EXPECT_EQ(shelf.Size(), 2);
    std::vector<ProductType> left;
    for (const auto* product : holder.Actor().CarryAnchor().FindInChildren<Product>()) left.push_back(product->Type());
    EXPECT_EQ(left, (std::vector{ProductType::Axe, ProductType::Sword, ProductType::Hammer}));
    // Arriving with a sword too many isn't reported at once. It takes a longer stay, and then the
    // report comes once and isn't repeated.
    EXPECT_EQ(CountOf(CanNotDisplayProduct()), 0);
    Play(5);
    EXPECT_EQ(CountOf(CanNotDisplayProduct()), 1);
}

// A gift may be more than he can carry. Then his hands are full until enough of it is gone.
TEST_F(MinerTradeTest, HisHandsAreFullAsLongAsTheyHoldAllThatTheyCan) {
    auto& bin = Build<TrashCan>("Furniture/TrashCan", PlaceType::TrashCan, {0, 0, 10});
    Give(std::vector(HandCapacity() + 1, ProductType::Sword));
    const SceneObject& notice = *holder.FeedbackView().maxNotiRoot;
    EXPECT_TRUE(notice.IsActiveSelf());

    const auto load = [&] { return std::ssize(holder.Actor().CarryAnchor().FindInChildren<Product>()); };
    GoTo(bin.Object().WorldPosition() + Vector3{0, 0, 0.85f});
    // At most 120 frames, which is 2 seconds. Looking after each single frame pins the notice to
    // the moment in which the load falls below the capacity: with room for 4 it shows at 5 and 4
    // and is gone at 3.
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
    // A copy of the resting pose, taken before he moves, because the object itself will turn.
    const Vector3 rest = top.Rotation();
    stick = {0, 1};
    Play(0.5f);
    // The anchor leans by 8 times 0.35, that is 2.8 degrees, against the walk. The top ore turns
    // on its own as well.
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
        // Called directly instead of through a walk, so that the ore is surely in flight when he
        // goes.
        other.OnObjectHolderInteraction(stand);
        EXPECT_TRUE(other.HasCarriedObject());
        Play(0.1f);
        // He lets go of the scene before his body is destroyed, and his own end follows with the
        // block. Ore still under way must not reach for either of them afterwards.
        other.ReleaseSceneActor();
        otherBody.Object().Destroy();
    }
    Play(1);
    // Of three ores one had left the stand. In the second after his end no further one may follow.
    EXPECT_EQ(stand.Count(), 2);
}
