/*
 * Checks how dynamite is made over time, shown at the boxes and taken away. All open boxes draw on
 * one stock, which grows by ticks or by TryProduce() until it is full. The sticks in the scene are
 * a display of that stock, brought up to date while the mine plays, so the tests play a moment
 * before they count them.
 */
#include "contract/MineEvents.h"
#include "data/names/DynamiteUpgradeType.h"
#include "goods/Dynamite.h"
#include "mine/DynamiteBox.h"
#include "mine/DynamiteBoxView.h"
#include "mine/MineTest.h"

// Boxes hold two sticks at first, and one takes two minutes.
class DynamiteBoxTest : public MineTest {
protected:
    DynamiteBoxStockController& Stock() { return mine->DynamiteStock(); }
    std::vector<Dynamite*> Sticks() {
        // The search starts at the root of the scene, so sticks that are being carried are counted
        // too.
        std::vector<Dynamite*> sticks = scene.Root().FindInChildren<Dynamite>();
        std::erase_if(sticks, [](const Dynamite* stick) { return !stick->Object().IsActive(); });
        return sticks;
    }
};

TEST_F(DynamiteBoxTest, DynamiteIsMadeOnceABoxIsOpenAndUntilItIsFull) {
    mine->Tick(1000);
    EXPECT_EQ(Stock().CurrentStock(), 0) << "nobody has a box";
    EXPECT_TRUE(mine->BuildDynamiteBox(1));
    EXPECT_FALSE(mine->BuildDynamiteBox(1));
    EXPECT_EQ(CountOf(DynamiteBoxEvent(DynamiteBoxEventType::Unlocked)), 1);

    // The 1000 s without a box count for nothing: 120 - 100 leaves 20. The next 30 s finish a
    // stick and carry 10 s over to the following one, hence 110.
    mine->Tick(100);
    EXPECT_EQ(Stock().GetRemainSeconds(), 20);
    mine->Tick(30);
    EXPECT_EQ(Stock().CurrentStock(), 1);
    EXPECT_EQ(Stock().GetRemainSeconds(), 110);
    mine->Tick(1000);
    EXPECT_EQ(Stock().CurrentStock(), 2);

    user.AddDynamiteUpgradeLevel(DynamiteUpgradeType::StockCapacity);
    mine->Tick(119);
    EXPECT_EQ(Stock().CurrentStock(), 2) << "while it was full, none was made";
    mine->Tick(1);
    EXPECT_EQ(Stock().CurrentStock(), 3);
}

TEST_F(DynamiteBoxTest, AStickLiesBeforeEachOpenBoxAndAllComeOutOfOneStock) {
    mine->BuildDynamiteBox(1);
    mine->BuildDynamiteBox(2);
    // Fills the stock to its limit of two without waiting, as TryProduce() returns false once
    // there is no more room.
    while (Stock().TryProduce()) {
    }
    PlayMine(0.1f);
    EXPECT_EQ(Sticks().size(), 0) << "the boxes still drop in";
    PlayMine(2);
    ASSERT_EQ(Sticks().size(), 2);

    Dynamite& first = *Sticks()[0];
    first.Pickup();
    EXPECT_EQ(Stock().CurrentStock(), 1);
    EXPECT_EQ(user.GetDynamiteBoxStock(MineType::Bronze), 1) << "also in the save";
    PlayMine(0.1f);
    // A single stick in stock is shown at both boxes, so two lie there besides the one he holds.
    // When the stock drops to 0, both displays go and the two he took remain.
    EXPECT_EQ(Sticks().size(), 3) << "one of them in his hands";
    Sticks()[1]->Pickup();
    PlayMine(0.1f);
    EXPECT_EQ(Stock().CurrentStock(), 0);
    EXPECT_EQ(Sticks().size(), 2) << "nothing is left to lie there";

    mine->CleanUp();
    // Built anew from the save, the mine knows that the box in room 2 was bought and the one in
    // room 3 was not.
    Start();
    PlayMine(0.1f);
    EXPECT_TRUE(mine->GetRoom(2)->GetDynamiteBox()->Object().IsActive());
    EXPECT_FALSE(mine->GetRoom(3)->GetDynamiteBox()->Object().IsActive());
}

TEST_F(DynamiteBoxTest, ItsCircleIsThereExactlyWhileItProduces) {
    mine->BuildDynamiteBox(1);
    mine->GetRoom(1)->BreakAllRocks();
    const SceneObject& circle =
        *mine->GetRoom(1)->GetDynamiteBox()->Object().Need<DynamiteBoxView>().Object().FindChild("circle");
    PlayMine(1);
    EXPECT_TRUE(circle.IsActive());
    while (Stock().TryProduce()) {
    }
    PlayMine(0.1f);
    EXPECT_FALSE(circle.IsActive());
}
