#include "TestGame.h"
#include "launch/Framework.h"

// The machine speaks the language of this test, and the player taps.
class NoticesTest : public TestGame {
protected:
    void SetMachineLanguage(const char* language) { setenv("LC_ALL", language, 1); }
    void TearDown() override {
        unsetenv("LC_ALL");
        TestGame::TearDown();
    }
    static constexpr float timeToSee = 0.4f;  // s, before anything can be pressed
};

TEST_F(NoticesTest, TheTrackingQuestionSpeaksTheLanguageOfTheMachineAndAsksOnce) {
    auto& manager = framework->trackingNotice;
    for (const auto& [machine, title, goOn] : {std::tuple("pl_PL.UTF-8", "Lepsze wrażenia z gry", "Kontynuuj"),
                                               {"ko_KR.UTF-8", "더 나은 플레이", "계속하기"},
                                               {"th_TH.UTF-8", "Better Play", "Continue"},
                                               {"fi_FI.UTF-8", "Better Play", "Continue"}}) {
        SetMachineLanguage(machine);
        int first = 0, second = 0;
        manager.ShowPopup([&] { ++first; });
        EXPECT_TRUE(Sees(title)) << machine;
        manager.ShowPopup([&] { ++second; });
        EXPECT_EQ(second, 1) << "it is shown already";
        Tap(goOn);
        EXPECT_EQ(first, 0) << "who taps in a game has not read it yet";
        Play(timeToSee);
        Tap(goOn);
        EXPECT_EQ(first, 1);
        EXPECT_FALSE(manager.IsVisiblePopup());
        EXPECT_FALSE(Sees(title));
    }
}
