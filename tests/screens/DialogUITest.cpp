/*
 * Plays dialog 1 from its first line to its end event. Letters appear with time, the arrow shows
 * that a line is complete, and a tap either completes the line or goes on. Tapping through and
 * being closed early both lead to a single DialogEndEvent.
 */
#include "TestGame.h"
#include "contract/GuidanceEvents.h"
#include "screens/DialogUIPresenter.h"

class DialogUITest : public TestGame {
protected:
    DialogUITest() { bootstrap->ui.Open(std::make_shared<DialogUIModel>(resources.GetDialogDataList(1))); }
    const DialogUIView& View() { return ui.Root().Need<DialogUIView>(); }
    bool IsTyped() { return View().imageNextArrow->IsActive(); }
};

TEST_F(DialogUITest, LinesAreTypedAndATapShowsTheRestOrTheNextOne) {
    ASSERT_TRUE(Sees(Say("UI_TEXT_DIALOG_SILVER_1")) && Sees(Say("UI_TEXT_NAME_SMITH")));
    const int letters = View().textMessage->CountLetters();
    Play(0.5f);
    // At 0.05 s a letter, half a second shows 10 letters, give or take one for the length of a
    // frame.
    EXPECT_NEAR(View().textMessage->shownLetters, 10, 1);
    EXPECT_FALSE(IsTyped());
    Play(static_cast<float>(letters) * 0.05f);
    EXPECT_EQ(View().textMessage->shownLetters, letters);
    EXPECT_TRUE(IsTyped());

    TapAt({540, 900});
    EXPECT_TRUE(Sees(Say("UI_TEXT_DIALOG_SILVER_2")));
    EXPECT_FALSE(IsTyped());
    TapAt({540, 900});
    EXPECT_TRUE(IsTyped());
    EXPECT_EQ(CountOf(DialogEndEvent(1)), 0);
    TapAt({540, 900});
    EXPECT_TRUE(SeenTexts().empty());
    // Closing what has already been read to its end must not add a second event.
    bootstrap->ui.CloseAllPopups();
    EXPECT_EQ(CountOf(DialogEndEvent(1)), 1);
}

TEST_F(DialogUITest, WhoIsInterruptedHasEndedAsWell) {
    bootstrap->ui.CloseAllPopups();
    EXPECT_EQ(CountOf(DialogEndEvent(1)), 1);
}
