#include "TestGame.h"
#include "data/ResourceKey.h"
#include "guide/GuideQuestStepData.h"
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
                                              model->Refresh({.step = 2, .titleKey = "UI_TEXT_GUIDE_BREAK_ROCKS"});
                                          }});
};

TEST_F(GuideQuestUITest, WhereItPaysNothingByItselfATapClaimsTheReward) {
    model->Refresh({.step = 1, .titleKey = "UI_TEXT_GUIDE_BREAK_ROCKS", .target = 5, .hasShortcut = true});
    card.Open(model);
    Tap(Say("UI_TEXT_GUIDE_BREAK_ROCKS"));
    EXPECT_EQ(asked, "way ");
    asked.clear();
    GuideQuestUIState done = model->State();
    done.current = 5;
    done.claimable = true;
    model->Refresh(done);
    Play(1);
    EXPECT_EQ(asked, "");
    Tap(Say("UI_TEXT_GUIDE_BREAK_ROCKS"));
    Tap(Say("UI_TEXT_GUIDE_BREAK_ROCKS"));
    Play(3);
    EXPECT_EQ(asked, "reward next");
}

TEST_F(GuideQuestUITest, UnderEveryTitleThereIsRoomForWhatIsMissing) {
    card.Open(model);
    const Label& title = *card.Object().FindInChildren<Label>().front();
    const auto expectRoom = [&](const GuideQuestUIState& quest) {
        model->Refresh(quest);
        const Rect place = title.Object().Need<Widget>().Place();
        EXPECT_FALSE(title.Block(typesetter, place.width, place.height).isCut) << title.Text();
    };
    for (const char* language : {"en", "kr", "jp"}) {
        texts.SetLanguage(language);
        for (const auto& [step, isDisabled, quest] :
             resources.Load<GuideQuestDataGroupSO>("Data/GuideQuestDataGroup.asset")->steps) {
            const InGameShortcut* way = quest.shortcuts.empty() ? nullptr : quest.shortcuts.front().get();
            if (!dynamic_cast<const FocusUnlockBeaconShortcut*>(way) &&
                !dynamic_cast<const FocusPlaceGroupShortcut*>(way))
                continue;
            expectRoom({.step = step, .titleKey = quest.titleKey, .price = 1'000'000});
            expectRoom({.step = step,
                        .titleKey = quest.titleKey,
                        .firstKey = "UI_TEXT_QUEST_DIG_CAVE",
                        .firstNumbers = {60, 10}});
        }
        for (const auto& [pad, name] : NamesOf(UnlockBeacon{}))
            expectRoom({.step = 1, .titleKey = "UB_GoldMine", .firstKey = ResourceKey::GetUnlockBeaconTitle(pad)});
    }
}
