/*
 * Checks the small rules of trading: shares in thousandths, valid orders and equipment numbers.
 */
#include <gtest/gtest.h>

#include "data/ConstantValue.h"
#include "data/ItemOrder.h"
#include "data/PermilleUtility.h"

TEST(TradeTest, SharesRoundHalvesUpAndNeverOverflow) {
    const int most = std::numeric_limits<int>::max();
    const struct {
        // 3 * 500 / 1000 is 1.5 and becomes 2. The largest int times 1000 no longer fits an int on
        // the way, yet the result does; with 1001 it does not, and the answer is 0.
        int amount, permille, expected;
    } cases[] = {{1, 499, 0},     {1, 500, 1},  {3, 500, 2}, {most, 1000, most},
                 {most, 1001, 0}, {0, 1000, 0}, {5, 0, 0},   {5, -1, 0}};
    for (const auto& [amount, permille, expected] : cases) {
        // Starts at -1 to show that a refusal writes 0 too. A share that rounds down to 0 also
        // counts as refused.
        int result = -1;
        EXPECT_EQ(PermilleUtility::TryCalculateRoundedValue(amount, permille, result), expected > 0);
        EXPECT_EQ(result, expected) << amount << " " << permille;
    }
    EXPECT_EQ(PermilleUtility::ToMultiplier(999), 0.999f);
}

TEST(TradeTest, AnOrderNeedsAKindAThingAndAnAmount) {
    EXPECT_TRUE((ItemOrder{TradableItemType::Currency, 1, 1}.IsValid()));
    EXPECT_FALSE((ItemOrder{TradableItemType::Currency, 1, 0}.IsValid()));
    EXPECT_FALSE((ItemOrder{TradableItemType::None, 1, 1}.IsValid()));
    EXPECT_EQ(ConstantValue::EquipID(ProductType::Sword), 1);
    EXPECT_EQ(ConstantValue::EquipID(ProductType::None), 0);
}
