#include "PlayTest.h"
#include "data/ContentsUnlockType.h"
#include "data/ProductType.h"
#include "ingame/contract/InGameOrder.h"
#include "ingame/contract/TownCommands.h"
#include "shop/CashCounter.h"
#include "shop/DisplayStand.h"

// The shop of somebody who has a shelf and a counter, but serves nobody.
TEST_F(PlayTest, CustomersComeTakeWhatIsOnTheShelfAndStandInLineAfterARestart) {
    InGameOrder& order = Phase();
    order.RequestInGameCommand(std::make_shared<BuildDisplayStandCommand>(ProductType::Sword, 1));
    order.RequestInGameCommand(std::make_shared<BuildCashCounterCommand>());
    game->bootstrap->userCache.SetContentsUnlocked(ContentsUnlockType::CustomerManager, true);
    Play(2);
    DisplayStand* shelf = order.GetAvailableDisplayStand(ProductType::Sword);
    ASSERT_TRUE(shelf);
    for (int i = 0; i < 2; ++i) {
        auto* sword = game->bootstrap->resources.Get<Product>("Product/Product.prefab");
        sword->Initialize(order, ProductType::Sword, OreType::Bronze);
        ASSERT_TRUE(shelf->TryTake(*sword, nullptr));
    }
    ASSERT_TRUE(PlayUntil(90, [&] { return order.GetCashCounter()->HasCustomer(); }));
    EXPECT_LT(shelf->Size(), 2);

    Quit();
    Start();
    Play(3);
    EXPECT_TRUE(Phase().GetCashCounter()->HasCustomer());
}
