/*
 * Opens the workers' menu with a single sword smith hired, goes to the craft tab and buys one
 * upgrade for him. The callback raises his level in the cache, and the menu then has to show the
 * new price.
 */
#include "TestGame.h"
#include "data/names/PlaceType.h"
#include "screens/WorkerUpgradeUIPresenter.h"

// The menu of somebody with one smith.
class WorkerUpgradeUITest : public TestGame {
protected:
    WorkerUpgradeUITest() {
        user.SetPlace(PlaceType::Worker_Sword, 1);
        const auto menu = std::make_shared<WorkerUpgradeUIModel>();
        menu->TryWorkerUpgrade = [this](PlaceType worker) {
            user.AddWorkerUpgradeLevel(worker);
            return true;
        };
        popup = bootstrap->ui.Open<WorkerUpgradeUIPresenter>(menu);
        Play(0.5f);
    }

    UserCacheService& user = bootstrap->userCache;
    WorkerUpgradeUIPresenter* popup = nullptr;
};

TEST_F(WorkerUpgradeUITest, SmithsLearnToWorkFasterAndStayOnTheirTab) {
    EXPECT_TRUE(Sees(Say("UI_TEXT_WORKER_JOB_REPAIR")));
    popup->SelectTab(WorkerTab::Craft);
    EXPECT_TRUE(Sees(Say("UI_TEXT_WORKER_JOB_CRAFT")));
    // He is at 10% and would get 20% for 300. The step after that costs 800.
    EXPECT_TRUE(Sees("10%") && Sees("20%"));
    Tap("300");
    EXPECT_EQ(user.GetWorkerUpgradeLevel(PlaceType::Worker_Sword), 2);
    // The menu opened on the repair tab, so the title is checked again to see that a purchase
    // doesn't lead back there.
    EXPECT_TRUE(Sees(Say("UI_TEXT_WORKER_JOB_CRAFT")) && Sees("800"));
    EXPECT_TRUE(Sees(texts.Say("UI_TEXT_UNLOCK_CONDITION_CRAFT_WORKER_COUNT", {2}))) << "there is no axe smith";
}
