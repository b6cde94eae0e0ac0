/*
 * Checks how special orders are picked and what they accept and pay. The picker chooses among
 * table rows by the level reached. The two kinds of intent, for products and for ores, judge each
 * offered thing against the list of what was already handed over, and reckon the reward from such
 * a list too, so the tests need no customer.
 */
#include <set>

#include "ShopTest.h"
#include "data/tables/SpecialOreOrderData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/Random.h"
#include "shop/SpecialCustomerIntent.h"

TEST(SpecialOreOrderPickerTest, OffersOnlyTheOrdersOfTheHighestLevelReached) {
    const SpecialOreOrderData rows[] = {
        {.ID = 1, .UnlockLevel = 1, .OreType = OreType::Bronze, .Quantity = 5, .Price = 2, .BonusMultiplier = 3},
        {.ID = 2, .UnlockLevel = 3, .OreType = OreType::Silver},
        {.ID = 3, .UnlockLevel = 3, .OreType = OreType::Gold},
        {.ID = 3, .UnlockLevel = 1, .OreType = OreType::SpecialGold},
    };
    Random random;
    const auto pick = [&](int level) {
        std::set<std::vector<OreType>> picked;
        // The pick is random, so fifty of them are gathered in a set for both orders of level 9 to
        // turn up.
        for (int i = 0; i < 50; ++i) {
            std::vector<OreType> ores;
            for (const auto& wanted : SpecialOreOrderPicker::Pick(rows, level, random)) ores.push_back(wanted.oreType);
            picked.insert(ores);
        }
        return picked;
    };
    using enum OreType;
    using Orders = std::set<std::vector<OreType>>;
    // One empty order, not an empty set: every pick came back without a wish.
    EXPECT_EQ(pick(0), Orders{{}});
    EXPECT_EQ(pick(2), Orders{{Bronze}});
    EXPECT_EQ(pick(9), (Orders{{Silver}, {Gold, SpecialGold}}));
}

class SpecialCustomerIntentTest : public ShopTest {
protected:
    SpecialCustomerIntentForProduct Weapons(ProductType type, int quantity) {
        return {resources, user, type, 1, quantity, 60};
    }
};

TEST_F(SpecialCustomerIntentTest, WantsWeaponsOfOneTypeAndPaysABonusForAll) {
    const auto axes = Weapons(ProductType::Axe, 3);
    const std::vector<OreType> two{OreType::Bronze, OreType::Gold};
    const std::vector<OreType> three{OreType::Bronze, OreType::Gold, OreType::Gold};
    EXPECT_TRUE(axes.Accepts(MakeProduct(ProductType::Axe, OreType::Silver), two));
    EXPECT_FALSE(axes.Accepts(MakeProduct(ProductType::Axe, OreType::Silver), three));
    EXPECT_FALSE(axes.Accepts(MakeProduct(ProductType::Sword, OreType::Silver), {}));
    EXPECT_FALSE(axes.Accepts(MakeOre(OreType::Silver), {}));

    const int price = resources.TryGetWeaponUpgradeData(2, 0)->SellPrice;
    EXPECT_EQ(axes.GetTimeoutReward({}), 0);
    // Gold counts no more than bronze here: each weapon handed over brings the same price, and the
    // bonus comes only with the third.
    EXPECT_EQ(axes.GetTimeoutReward(two), 2 * price);
    const float bonus = resources.GetCustomerConfig()->bonusMultiplier;
    EXPECT_EQ(axes.GetTimeoutReward(three), 3 * price * (1 + bonus));
    EXPECT_EQ(axes.GetReward(), axes.GetTimeoutReward(three));
}

TEST_F(SpecialCustomerIntentTest, WantsEachOreOfItsOwnKindAndPaysMoreForAll) {
    using enum OreType;
    const SpecialCustomerIntentForOre ores({{Bronze, 2, 20, 2}, {SpecialGold, 1, 40, 3}}, 60);
    EXPECT_TRUE(ores.Accepts(MakeOre(Bronze), std::vector{Bronze}));
    EXPECT_FALSE(ores.Accepts(MakeOre(Bronze), std::vector{Bronze, Bronze}));
    EXPECT_FALSE(ores.Accepts(MakeOre(Gold), {}));
    // Special bronze does not stand in for bronze here, unlike at a shelf.
    EXPECT_FALSE(ores.Accepts(MakeOre(SpecialBronze), {}));
    EXPECT_FALSE(ores.Accepts(MakeProduct(ProductType::Sword, Bronze), {}));

    // One bronze at 20 and the special gold at 40. No multiplier applies yet, not even to the
    // special gold, of which nothing more is wanted.
    EXPECT_EQ(ores.GetTimeoutReward(std::vector{Bronze, SpecialGold}), 60);
    EXPECT_FALSE(ores.IsFullyFulfilled(std::vector{Bronze, SpecialGold}));
    // Now each kind has its multiplier: 2 * 20 * 2 = 80 for the bronze and 1 * 40 * 3 = 120 for
    // the special gold. The order of handing over does not matter.
    EXPECT_EQ(ores.GetTimeoutReward(std::vector{Bronze, SpecialGold, Bronze}), 200);
    EXPECT_EQ(ores.GetReward(), 200);
    EXPECT_EQ(ores.GetSlots(std::vector{Bronze, SpecialGold}).at(0).currentQuantity, 1);
}
