#include "TestGame.h"
#include "contract/MinerEvents.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/PlaygroundType.h"
#include "ingame/NoteMessageManager.h"
#include "services/UIService.h"

class NoteMessageManagerTest : public TestGame {
protected:
    PlaygroundType CurrentPlaygroundType() override { return playground; }
    void Ask(const std::string& key, PlaygroundType where = PlaygroundType::None) {
        notes.Show(ShowNoteMessageCommand(key, where));
    }
    bool Reads(const std::string& text) {
        Play(0.1f);
        return Sees(text);
    }

    NoteMessageManager notes{scene.services.Get<UIService>(), *this, bootstrap->userCache};
    PlaygroundType playground = PlaygroundType::OnGround;
};

TEST_F(NoteMessageManagerTest, ShowsTheNewestThatIsMeantForThisPlace) {
    const std::string carry = "UI_TEXT_ONBOARDING_CARRY_ORE";
    const std::string counter = "UI_TEXT_ONBOARDING_COUNTER";
    const std::string cart = "UI_TEXT_ONBOARDING_CART";
    Ask(carry, PlaygroundType::OnGround);
    Ask(counter);
    Ask(cart, PlaygroundType::UnGround_Bronze);
    EXPECT_TRUE(Reads(Say(counter)));
    playground = PlaygroundType::UnGround_Bronze;
    notes.Refresh();
    EXPECT_TRUE(Reads(Say(cart)));
    playground = PlaygroundType::OnGround;
    notes.Refresh();
    notes.HideActive();
    EXPECT_TRUE(Reads(Say(carry)));
    notes.Clear();
    EXPECT_FALSE(Reads(Say(carry)));
}

TEST_F(NoteMessageManagerTest, ALineStaysUntilItCanBeReadUnlessItIsOver) {
    const std::string dummy = "UI_TEXT_ONBOARDING_REPAIR", buyer = "UI_TEXT_ONBOARDING_BIG_BUYER";
    Ask("UI_TEXT_ONBOARDING_SMITH");
    Ask(dummy);
    EXPECT_TRUE(Reads(Say(dummy))) << "nobody has seen the other one yet";
    notes.Tick(0.5f);
    Ask(buyer);
    EXPECT_TRUE(Reads(Say(dummy)));
    notes.Tick(4);
    EXPECT_TRUE(Reads(Say(buyer)));
    notes.Tick(0.5f);
    notes.Hide(buyer);
    EXPECT_TRUE(Reads(Say(dummy)));
}

TEST_F(NoteMessageManagerTest, SaysWhatComesBeforeTheAimInWordsOfItsOwn) {
    ShowNoteMessageCommand smith("UI_TEXT_ONBOARDING_SMITH");
    smith.keyToDig = "UI_TEXT_ONBOARDING_EARN_SMITH";
    smith.keyToSell = "UI_TEXT_ONBOARDING_SELL_SMITH";
    notes.Show(smith);
    EXPECT_TRUE(Reads(Say(smith.messageKey)));
    notes.SetErrand(Errand::ToDig);
    EXPECT_TRUE(Reads(Say(smith.keyToDig)));
    notes.SetErrand(Errand::ToSell);
    EXPECT_TRUE(Reads(Say(smith.keyToSell)));
    notes.Hide(smith.messageKey);
    EXPECT_FALSE(Reads(Say(smith.keyToSell)));
    Ask("UI_TEXT_ONBOARDING_CART");
    EXPECT_TRUE(Reads(Say("UI_TEXT_ONBOARDING_CART"))) << "one line for all";
}

TEST_F(NoteMessageManagerTest, StandsRightUnderTheHudUntilAQuestOrAMineNeedsThePlace) {
    const std::string text = Say("UI_TEXT_ONBOARDING_COUNTER");
    const auto height = [&] {
        notes.Refresh();
        Play(0.1f);
        return PlaceOf(text).y;
    };
    Ask("UI_TEXT_ONBOARDING_COUNTER");
    const float atTop = height();
    playground = PlaygroundType::UnGround_Bronze;
    const float inMine = height();
    EXPECT_GT(std::abs(atTop - inMine), 150);
    playground = PlaygroundType::OnGround;
    EXPECT_EQ(height(), atTop);
    bootstrap->userCache.SetContentsUnlocked(ContentsUnlockType::GuideQuest, true);
    EXPECT_EQ(height(), inMine);
}

TEST_F(NoteMessageManagerTest, CountsWhatItWaitsForAndNoFurther) {
    ShowNoteMessageCommand message("UI_TEXT_ONBOARDING_CRAFT");
    message.hasProgress = true;
    message.targetCount = 2;
    message.progressEvent = std::make_shared<MasterEvent>(MasterEventType::MoveStart);
    notes.Show(message);
    EXPECT_TRUE(Reads("Stand at the anvil to forge: 0/2"));
    for (int i = 0; i < 3; ++i) notes.OnInGameEvent(MasterEvent(MasterEventType::MoveStart));
    EXPECT_TRUE(Reads("Stand at the anvil to forge: 2/2"));
}
