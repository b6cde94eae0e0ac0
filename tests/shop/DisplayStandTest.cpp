/*
 * Checks what a shelf takes, gives, saves and shows. The fixture plays two parts: the world that
 * tells the shelf where the player is and what is unlocked, and the restore context that makes the
 * products of a saved shelf. Goods go in through Put, while Play or Watch lets the time pass that
 * they need to land and that the views need to follow the player.
 */
#include "ShopTest.h"
#include "contract/IWorldSnapshotRestoreContext.h"
#include "contract/TownEvents.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/PlaceType.h"
#include "save/SnapshotEntries.h"
#include "shop/DisplayStand.h"

class DisplayStandTest : public ShopTest, public IWorldSnapshotRestoreContext {
protected:
    DisplayStandTest() {
        shelf.Initialize(*this, PlaceType::DisplayStand_Sword_01);
        shelf.ApplyState(1);
    }
    bool Put(OreType ore, ProductType type = ProductType::Sword) {
        return shelf.TryTake(MakeProduct(type, ore), nullptr);
    }
    bool IsFacilityUpgradeUnlocked(ContentsUnlockType) override { return isUnlocked; }
    Vector3 GetPlayerPosition() override { return player; }
    Ore* CreateOre(OreType) override { return nullptr; }
    Product* CreateProduct(ProductType type, OreType ore) override { return &MakeProduct(type, ore); }

    DisplayStand& shelf = Create<DisplayStand>("Furniture/DisplayStand");
    // The upgrade button needs both of these: the unlock, and a player nearer than the threshold
    // of 6. At first neither is given, as he stands 20 away.
    bool isUnlocked = false;
    Vector3 player{0, 0, 20};
};

TEST_F(DisplayStandTest, KeepsEachWeaponInItsSlotAndFillsTheFirstFreeOne) {
    EXPECT_FALSE(Put(OreType::Bronze, ProductType::Axe));
    EXPECT_TRUE(Put(OreType::Bronze));
    EXPECT_TRUE(Put(OreType::SpecialBronze));
    EXPECT_TRUE(Put(OreType::Silver));
    // The three slots are taken, so even a bronze sword, which was welcome before, is refused.
    EXPECT_FALSE(Put(OreType::Bronze));

    EXPECT_FALSE(shelf.Give(ProductType::Sword, OreType::Bronze)) << "it has not landed yet";
    Play(0.5f);
    // A wish for bronze is met by the special bronze from slot 1, although plain bronze lies in
    // slot 0.
    auto* rare = dynamic_cast<Product*>(shelf.Give(ProductType::Sword, OreType::Bronze));
    ASSERT_TRUE(rare);
    EXPECT_EQ(rare->Material(), OreType::SpecialBronze);
    EXPECT_EQ(shelf.Give(ProductType::Sword, OreType::Gold), nullptr);
    EXPECT_TRUE(Put(OreType::Gold));
    // The gold sword goes into slot 1, which has just become free, yet comes last in the snapshot:
    // its order is not that of the slots.
    EXPECT_EQ(shelf.CaptureDisplaySnapshot().back().slotIndex, 1);
    // Four swords were accepted, three at first and the gold one later; refusals add nothing to
    // the count.
    EXPECT_EQ(CountOf(DisplayStandEvent(DisplayStandEventType::OutputTaken, ProductType::Sword)), 4);
}

TEST_F(DisplayStandTest, ASavedShelfIsAsItWasWithoutWhatHasNoSlot) {
    // Slots run from 0 to 2. The second entry for slot 0 finds it taken, and 3 and -1 do not
    // exist, so two of the five remain, in the order in which they were saved.
    const std::vector<DisplaySlotSnapshotEntry> saved = {{ProductType::Sword, OreType::SpecialGold, 2},
                                                         {ProductType::Sword, OreType::Bronze, 0},
                                                         {ProductType::Sword, OreType::Bronze, 0},
                                                         {ProductType::Sword, OreType::Bronze, 3},
                                                         {ProductType::Sword, OreType::Bronze, -1}};
    shelf.RestoreDisplaySnapshot(saved, *this);
    const auto restored = shelf.CaptureDisplaySnapshot();
    ASSERT_EQ(restored.size(), 2u);
    EXPECT_EQ(restored[0], saved[0]);
    EXPECT_EQ(restored[1], saved[1]);
}

TEST_F(DisplayStandTest, ShowsHowFullItIsAndItsButtonOnlyToAMinerWhoIsNear) {
    Put(OreType::Bronze);
    Watch(shelf, 1);
    EXPECT_FALSE(Sees("1/3"));
    visuals.camera.placement = Placement::Turned({50, 0, 0}, {0, 12, -10});
    player = shelf.Object().WorldPosition() + Vector3{0, 0, 2};
    Watch(shelf, 1);
    EXPECT_TRUE(Sees("1/3"));
    EXPECT_FALSE(shelf.IsFacilityUpgradeButtonVisible());
    isUnlocked = true;
    Watch(shelf, 0.1f);
    EXPECT_TRUE(shelf.IsFacilityUpgradeButtonVisible());
    // Several watches beside the shelf make one arrival; it is not told again with each tick.
    EXPECT_EQ(CountOf(FacilityEvent(FacilityEventType::ArriveOnDisplayStand)), 1);
    shelf.SetFacilityUpgradeView(false);
    Watch(shelf, 0.1f);
    EXPECT_FALSE(shelf.IsFacilityUpgradeButtonVisible());
}

TEST_F(DisplayStandTest, ItsButtonStaysWhenAllIsBoughtButPromisesNothing) {
    isUnlocked = true;
    player = shelf.Object().WorldPosition() + Vector3{0, 0, 1.5f};
    const auto promises = [&] {
        // The upgrade state is applied again on each call, so that the view learns of levels
        // bought since the last one. The button must be visible either way; only its "allBought"
        // mark tells the two cases apart.
        shelf.ApplyUpgradeState();
        Watch(shelf, 0.5f);
        EXPECT_TRUE(shelf.IsFacilityUpgradeButtonVisible());
        return !shelf.FacilityUpgradeButtonRect().Object().FindChild("allBought")->IsActive();
    };
    EXPECT_TRUE(promises());
    for (int i = 0; i < 100; ++i)
        user.AddFacilityUpgradeLevel(PlaceType::DisplayStand_Sword_01, FacilityUpgradeType::DisplayStandCapacity);
    EXPECT_FALSE(promises());
}

// Their fading ends when the world hides the shelf at once, as it does with all that is not built yet.
TEST_F(DisplayStandTest, AShelfIsBuiltWithoutItsButton) {
    auto& unbuilt = Create<DisplayStand>("Furniture/DisplayStand");
    unbuilt.Initialize(*this, PlaceType::DisplayStand_Sword_02);
    unbuilt.ApplyState(0);
    unbuilt.ApplyState(1);
    Watch(unbuilt, 1);
    // Nothing asks for the button here, as it is locked and the player is far. An opacity above 0
    // could only be left over from a fade that was cut short.
    EXPECT_EQ(unbuilt.Object().Need<UpgradeView>().Panel().opacity, 0);
}
