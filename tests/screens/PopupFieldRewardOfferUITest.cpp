/*
 * Opens the reward offer with a model that each test fills in, first as a free offer and as one
 * for a video, then with a claim that fails. A tap on the confirm button runs the task that
 * `answer` makes. The popup has to lock its buttons meanwhile and give them back after an error.
 */
#include "TestGame.h"
#include "screens/PopupFieldRewardOfferUIPresenter.h"
#include "services/UIService.h"

class PopupFieldRewardOfferUITest : public TestGame {
protected:
    PopupFieldRewardOfferUITest() {
        model->nameKey = "UI_TEXT_OFFER_SPEED";
        model->descKey = "UI_TEXT_VALUE";  // shows its value
        model->iconKey = "Icon_BuffSpeedBoost";
        model->claimType = TokenType::Free;
        // `answer` is looked up at the tap, so a test can set it late but must do so before it
        // confirms: calling an empty std::function throws.
        model->ConfirmRequested = [this](Widget&) { return scene.Run(answer()); };
        model->CloseRequested = [this] { ++closed; };
    }
    void Open() {
        popups.Open(model);
        Play(0.5f);
    }

    UIService& popups = scene.services.Get<UIService>();
    std::shared_ptr<PopupFieldRewardOfferUIModel> model = std::make_shared<PopupFieldRewardOfferUIModel>();
    std::function<Task<>()> answer;
    int closed = 0;
};

static Task<> Fail() {
    // The wait leaves time to look at the locked buttons, and makes the error come from the
    // running task and not from the tap.
    co_await Seconds(1);
    throw std::runtime_error("The film is torn.");
}

TEST_F(PopupFieldRewardOfferUITest, SaysWhatAndForHowLong) {
    model->descValue = "150%";
    // 90 seconds are shown as 01m 30s, while a duration of 0 shows no time at all.
    model->buffDuration = 90;
    Open();
    for (const std::string& text : {Say("UI_TEXT_OFFER_SPEED"), std::string("150%"), std::string("01m 30s")})
        EXPECT_TRUE(Sees(text)) << text;
    EXPECT_TRUE(Sees(Say("UI_TEXT_FREE")) && !Sees(Say("UI_TEXT_TOKEN_VIDEO")));
    const auto& view = popups.Get<UIPresenterBase>(model->Type())->Object().Need<PopupFieldRewardOfferUIView>();
    // The text is copied because the second Open fills the same view again, and its frame then has
    // to differ.
    const std::string lookIfFree = view.imageConfirm->frame;
    model->claimType = TokenType::RV;
    model->buffDuration = 0;
    Open();
    EXPECT_FALSE(Sees("01m 30s"));
    EXPECT_TRUE(!Sees(Say("UI_TEXT_FREE")) && Sees(Say("UI_TEXT_TOKEN_VIDEO")));
    EXPECT_NE(view.imageConfirm->frame, lookIfFree) << "nobody taps his way into a film";
}

TEST_F(PopupFieldRewardOfferUITest, GivesItsButtonsBackHoweverAClaimFails) {
    std::string error;
    // An error that ends the claim is expected in the scene's log, which keeps just the last text
    // here.
    scene.log = [&](const std::string& text) { error = text; };
    answer = Fail;
    Open();
    Tap(Say("UI_TEXT_FREE"));
    const auto& view = popups.Get<UIPresenterBase>(model->Type())->Object().Need<PopupFieldRewardOfferUIView>();
    EXPECT_FALSE(view.btnConfirm->isInteractable || view.btnClose->isInteractable);
    Play(1.1f);
    EXPECT_NE(error.find("The film is torn."), error.npos);
    EXPECT_TRUE(view.btnConfirm->isInteractable && view.btnClose->isInteractable);
    // The place is in units of the canvas and TapAt wants pixels, hence the factor.
    TapAt(ui.ScreenPlaceOf(view.btnClose->Object().Need<Widget>()).Center() * ui.PixelsPerUnit());
    EXPECT_EQ(closed, 1);
    // CloseRequested only counts, so the popup has closed by itself.
    EXPECT_FALSE(popups.IsOpen(model->Type()));
}
