/*
 * Drives the big buyer's popup through a model whose callbacks read the fixture's fields. A test
 * changes `order` or `left`, calls Show so that the screen takes up the new state, and then looks
 * or taps. Taps end in the counters `collected` and `videos`, and nothing is paid out.
 */
#include "TestGame.h"
#include "contract/GuidanceEvents.h"
#include "screens/BigBuyerUIPresenter.h"

// The order of somebody who wants five swords and an ore.
class BigBuyerUITest : public TestGame {
protected:
    BigBuyerUITest() {
        order.slots = {{"WeaponIcon/Icon_Sword_Bronze_1", "UI_TEXT_WEAPON_SWORD", 3, 5},
                       {"OreIcon/Gold", "Gold", 1, 1}};
        order.rewardGold = 1800;
        const auto popup = std::make_shared<BigBuyerUIModel>();
        // The model gets functions instead of values, so the popup sees later changes to `left`
        // and `order` without being opened again.
        popup->GetSpecialCustomerRemainingTime = [this] { return left; };
        popup->GetOrderInfo = [this] { return order; };
        popup->RequestClose = [this] { bootstrap->ui.Close(UIType::PopupBigBuyerUI); };
        popup->OnClosed = [] {};
        popup->RequestGet = [this](Widget&) { ++collected; };
        popup->RequestGetAd = [this](Widget&) {
            ++videos;
            // The running task goes to the presenter and is also kept in `video`, so that a test
            // can end the film before its 30 seconds are over.
            return video = scene.Run(Watch());
        };
        bootstrap->ui.Open(popup);
        Show();
    }
    static Task<> Watch() { co_await Seconds(30); }

    void Show() {
        for (int i = 0; i < 20; ++i) {  // the phase ticks the screens
            bootstrap->ui.Tick(1 / 60.0f);
            Play(1 / 60.0f);
        }
    }

    float left = 65.2f;
    BigBuyerOrderInfo order;
    int collected = 0;
    int videos = 0;
    Running video;
};

TEST_F(BigBuyerUITest, ShowsWhatIsMissingAndPaysOnlyForEverything) {
    // 65.2 seconds are shown as 01:06, since a begun second counts as a whole one.
    EXPECT_TRUE(Sees("01:06") && Sees("3 / 5") && Sees("1 / 1") && Sees("1800"));
    EXPECT_TRUE(Sees(Say("UI_TEXT_WEAPON_SWORD")) && Sees(Say("Gold")));
    Tap(Say("UI_TEXT_BUTTON_COLLECT"));
    EXPECT_EQ(collected, 0);

    order.slots[0].currentQuantity = 5;
    order.isCompleted = true;
    // Time that has run out below zero is shown as 00:00.
    left = -1;
    Show();
    EXPECT_TRUE(Sees("5 / 5") && Sees("00:00"));
    Tap(Say("UI_TEXT_BUTTON_COLLECT"));
    EXPECT_EQ(collected, 1);
}

TEST_F(BigBuyerUITest, TakesNoOtherTouchWhileAVideoIsShown) {
    order.isCompleted = true;
    Show();
    Tap(Say("UI_TEXT_BUTTON_GET_MORE"));
    Show();
    EXPECT_EQ(videos, 1);
    Tap(Say("UI_TEXT_BUTTON_GET_MORE"));
    Tap(Say("UI_TEXT_BUTTON_COLLECT"));
    // One video was already counted, so a sum of 1 means that neither tap got through.
    EXPECT_EQ(videos + collected, 1);

    video.Stop();
    Show();
    Tap(Say("UI_TEXT_BUTTON_COLLECT"));
    EXPECT_EQ(collected, 1);
}

TEST_F(BigBuyerUITest, TellsOnceThatItOpensAndCloses) {
    // The constructor opened the popup, so one opening and one closing are due by now.
    bootstrap->ui.Close(UIType::PopupBigBuyerUI);
    EXPECT_EQ(CountOf(UIEvent(UIEventType::OpenBigBuyerPopup)), 1);
    EXPECT_EQ(CountOf(UIEvent(UIEventType::CloseBigBuyerPopup)), 1);
    EXPECT_FALSE(Sees("3 / 5"));
}
