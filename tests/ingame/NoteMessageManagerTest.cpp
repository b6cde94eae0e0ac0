/*
 * Gives messages to a NoteMessageManager and reads on the screen which of them it shows. The
 * fixture itself tells the manager where the player is, so a test moves him by setting playground
 * and then calling Refresh.
 */
#include "TestGame.h"
#include "contract/MinerEvents.h"
#include "data/names/PlaygroundType.h"
#include "ingame/NoteMessageManager.h"
#include "services/UIService.h"

class NoteMessageManagerTest : public TestGame {
protected:
    PlaygroundType CurrentPlaygroundType() override { return playground; }
    void Ask(const std::string& key, PlaygroundType where = PlaygroundType::None) {
        notes.Show(ShowNoteMessageCommand(key, where));
    }
    // Lets the game run for a moment first, so that the screen has caught up with the last call.
    bool Reads(const std::string& text) {
        Play(0.1f);
        return Sees(text);
    }

    NoteMessageManager notes{scene.services.Get<UIService>(), *this};
    PlaygroundType playground = PlaygroundType::OnGround;
};

TEST_F(NoteMessageManagerTest, ShowsTheNewestThatIsMeantForThisPlace) {
    const std::string carry = "UI_TEXT_ONBOARDING_CARRY_ORE";
    const std::string counter = "UI_TEXT_ONBOARDING_COUNTER";
    const std::string cart = "UI_TEXT_ONBOARDING_CART";
    Ask(carry, PlaygroundType::OnGround);
    // Without a place, the message fits everywhere. On the ground it wins over the older one,
    // while the newest waits for the mine.
    Ask(counter);
    Ask(cart, PlaygroundType::UnGround_Bronze);
    EXPECT_TRUE(Reads(Say(counter)));
    playground = PlaygroundType::UnGround_Bronze;
    notes.Refresh();
    EXPECT_TRUE(Reads(Say(cart)));
    playground = PlaygroundType::OnGround;
    notes.Refresh();
    // Hiding removes only the message on show, so the older one that fits this place comes back.
    notes.HideActive();
    EXPECT_TRUE(Reads(Say(carry)));
    notes.Clear();
    EXPECT_FALSE(Reads(Say(carry)));
}

TEST_F(NoteMessageManagerTest, CountsWhatItWaitsForAndNoFurther) {
    ShowNoteMessageCommand message("UI_TEXT_ONBOARDING_CRAFT");
    message.hasProgress = true;
    message.targetCount = 2;
    message.progressEvent = std::make_shared<MasterEvent>(MasterEventType::MoveStart);
    notes.Show(message);
    EXPECT_TRUE(Reads("Stand at the anvil to forge: 0/2"));
    // Three events for a target of two: the last one must not make it 3/2.
    for (int i = 0; i < 3; ++i) notes.OnInGameEvent(MasterEvent(MasterEventType::MoveStart));
    EXPECT_TRUE(Reads("Stand at the anvil to forge: 2/2"));
}
