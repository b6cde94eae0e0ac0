/*
 * Runs the pads on which something is bought or unlocked against a changing save. The fixture
 * makes three pads and hands them to the tracker, which shows or hides them by their conditions.
 * The tests change the save through UserCacheService and look at the pads at once, without asking
 * the tracker to refresh.
 */
#include "TestGame.h"
#include "contract/GuidanceEvents.h"
#include "data/names/PlaceType.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "guide/PlayerConditionContext.h"
#include "save/UserCacheService.h"

class ConditionBeaconTest : public TestGame {
protected:
    ConditionBeaconTest() {
        OrderedMap<UnlockBeacon, Ref<UnlockBeaconBase>> pads;
        for (const UnlockBeacon beacon :
             {UnlockBeacon::CashierWorker, UnlockBeacon::LoadWorker1, UnlockBeacon::Dummy7}) {
            auto& pad = Create<UnlockBeaconBase>(beacon == UnlockBeacon::Dummy7 ? "Beacon/UnlockLevelBeacon"
                                                                                : "Beacon/UnlockGoldBeacon");
            pad.Initialize(*this);
            pads[beacon] = pad;
        }
        tracker.Initialize(pads);
    }
    bool IsShown(UnlockBeacon beacon) { return tracker.Find(beacon)->Object().IsActive(); }

    // The order of these members matters: player is built from user and assets, and tracker from
    // all three, and members are initialised in the order they are declared.
    UserCacheService& user = scene.services.Get<UserCacheService>();
    ResourceService& assets = scene.services.Get<ResourceService>();
    PlayerConditionContext player{user, assets};
    InGameConditionBeaconTracker tracker{*this, user, assets, player};
};

TEST_F(ConditionBeaconTest, PadsShowOneAfterTheOtherAndDoWhatTheyPromise) {
    EXPECT_FALSE(IsShown(UnlockBeacon::CashierWorker));
    user.SetPlace(PlaceType::TrainingDummy_01, 1);
    EXPECT_TRUE(IsShown(UnlockBeacon::CashierWorker));
    EXPECT_FALSE(IsShown(UnlockBeacon::LoadWorker1));
    EXPECT_EQ(CountOf(UnlockBeaconEvent(UnlockBeacon::CashierWorker, UnlockBeaconEventType::Active)), 1);
    EXPECT_GT(tracker.Find(UnlockBeacon::CashierWorker)->RequiredPaymentAmount(), 0);

    // Completing a pad must send at least one command. The next pad is checked only after the
    // cashier's place has been set as well.
    const std::size_t before = commands.size();
    tracker.NotifyCompleted(UnlockBeacon::CashierWorker);
    EXPECT_GT(commands.size(), before);
    user.SetPlace(PlaceType::Worker_Cashier, 1);
    EXPECT_TRUE(IsShown(UnlockBeacon::LoadWorker1));

    user.SetPlace(PlaceType::TrainingDummy_06, 1);
    EXPECT_EQ(tracker.Find(UnlockBeacon::Dummy7)->RequireLevel(), 18);

    // Started again without pads, the tracker must refuse one it knew before.
    tracker.Clear();
    tracker.Initialize({});
    EXPECT_FALSE(tracker.Activate(UnlockBeacon::CashierWorker));
}

// Content may have been changed since: nobody loses what he has paid.
TEST_F(ConditionBeaconTest, APadThatIsPartlyPaidIsThereWhateverElseIsMissing) {
    // The cashier was not set, which brought this pad up in the test above, so the 5 already paid
    // must be what shows it.
    user.SetUnlockPaymentProgress(UnlockBeacon::LoadWorker1, 5);
    user.SetPlace(PlaceType::TrashCan, 1);
    EXPECT_TRUE(IsShown(UnlockBeacon::LoadWorker1));
    EXPECT_FALSE(IsShown(UnlockBeacon::CashierWorker));
}
