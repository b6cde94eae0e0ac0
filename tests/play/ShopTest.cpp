#include "PlayTest.h"
#include "contract/InGameOrder.h"
#include "contract/TownCommands.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/ProductType.h"
#include "shop/CashCounter.h"
#include "shop/DisplayStand.h"

// The shop of somebody who has a shelf and a counter, but serves nobody.
TEST_F(PlayTest, CustomersComeTakeWhatIsOnTheShelfAndStandInLineAfterARestart) {
    Request<BuildDisplayStandCommand>(ProductType::Sword, 1);
    Request<BuildCashCounterCommand>();
    User().SetContentsUnlocked(ContentsUnlockType::CustomerManager, true);
    Play(2);
    DisplayStand* shelf = Phase().GetAvailableDisplayStand(ProductType::Sword);
    ASSERT_TRUE(shelf);
    for (int i = 0; i < 2; ++i) ASSERT_TRUE(shelf->TryTake(NewWeapon(ProductType::Sword), nullptr));
    ASSERT_TRUE(PlayUntil(90, [&] { return Phase().GetCashCounter()->HasCustomer(); }));
    EXPECT_LT(shelf->Size(), 2);

    Quit();
    Start();
    Play(3);
    EXPECT_TRUE(Phase().GetCashCounter()->HasCustomer());
}
