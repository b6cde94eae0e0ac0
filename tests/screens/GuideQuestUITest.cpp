/*
 * Gives the quest card one state after another and writes down in `asked` which callbacks it runs,
 * and in what order. A tap asks for the way only while the quest is unfinished. The reward comes
 * from the completion that the card plays by itself.
 */
#include "TestGame.h"
#include "screens/GuideQuestUIPresenter.h"

class GuideQuestUITest : public TestGame {
protected:
    GuideQuestUIPresenter& card = Open("InGameUI").Need<GuideQuestUIPresenter>();
    std::string asked;
    const std::shared_ptr<GuideQuestUIModel> model = std::make_shared<GuideQuestUIModel>(
        GuideQuestUIModelDependencies{.RequestShortcut = [this] { asked += "way "; },
                                      .ClaimReward = [this] { asked += "reward "; },
                                      .CompleteClaim =
                                          [this] {
                                              asked += "next";
                                              // This replaces the state while the card is still
                                              // inside its own callback. `model` is read through
                                              // `this` when the callback runs, by which time the
                                              // member has been set.
                                              model->Refresh({.step = 2, .titleKey = "UI_TEXT_GUIDE_BREAK_ROCKS"});
                                          }});
};

TEST_F(GuideQuestUITest, PaysOnlyByItselfAndATapShowsTheWayUntilThen) {
    model->Refresh({.step = 1, .titleKey = "UI_TEXT_GUIDE_BREAK_ROCKS", .target = 5, .hasShortcut = true});
    card.Open(model);
    Tap(Say("UI_TEXT_GUIDE_BREAK_ROCKS"));
    EXPECT_EQ(asked, "way ");
    asked.clear();
    GuideQuestUIState done = model->State();
    done.current = 5;
    done.claimable = true;
    model->Refresh(done);
    Tap(Say("UI_TEXT_GUIDE_BREAK_ROCKS"));
    Play(1);
    // Being claimable isn't enough: neither the tap nor a second of waiting pays before
    // playCompletion is set.
    EXPECT_EQ(asked, "");
    done.playCompletion = true;
    model->Refresh(done);
    Play(3);
    EXPECT_EQ(asked, "reward next");
}
