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
    Do({.action = CheatAction::AddProduct, .amount = 2, .target = CheatTarget::SwordDisplay1});
    ASSERT_TRUE(PlayUntil(90, [&] { return Phase().GetCashCounter()->HasCustomer(); }));
    EXPECT_LT(Phase().GetAvailableDisplayStand(ProductType::Sword)->Size(), 2);

    Quit();
    Start();
    Play(3);
    EXPECT_TRUE(Phase().GetCashCounter()->HasCustomer());
}
