#include "TestGame.h"
#include "phases/Bootstrap.h"
#include "phases/TitlePhase.h"

namespace {

struct GamePhase final : PhaseBase {
    using PhaseBase::PhaseBase;
    void Enter() override {
        ++entered;
        wasTitleOpen = Machine.Get<UIService>().IsOpen(UIType::TitleUI);
        wasBehindCurtain = Machine.Get<UIService>().IsOpen(UIType::SceneTransitionUI);
    }
    void Update(float) override { ++updates; }
    int entered = 0;
    int updates = 0;
    bool wasTitleOpen = true;
    bool wasBehindCurtain = false;
};

// A second start in the same scene: the title, and behind it a game that does nothing.
class BootstrapTest : public TestGame {
protected:
    BootstrapTest() {
        machine.Initialize([&](PhaseStateMachine& phases) {
            auto made = std::make_unique<GamePhase>(phases);
            game = made.get();
            return made;
        });
    }
    int FramesUntilGameBegins() {
        int frames = 0;
        for (; !game->entered && frames < 1000; ++frames) {
            Play(1 / 60.0f);
            machine.OnUpdate(1 / 60.0f);
        }
        return frames;
    }

    GamePhase* game = nullptr;
    PhaseStateMachine machine{scene};
};

}  // namespace

TEST_F(BootstrapTest, TheGameBeginsAfterTwoSecondsOfTitle) {
    EXPECT_NEAR(FramesUntilGameBegins(), 120, 1);
    EXPECT_FALSE(game->wasTitleOpen);
    EXPECT_TRUE(game->wasBehindCurtain);
    Play(0.6f);
    EXPECT_FALSE(bootstrap->ui.IsOpen(UIType::SceneTransitionUI));
    machine.OnUpdate(1 / 60.0f);
    EXPECT_EQ(game->updates, 1);
    EXPECT_EQ(scene.services.Get<ResourceService>().GetInactivePoolCount("Sound/Hit_Rock.prefab"), 1);

    machine.ChangePhase<TitlePhase>();
    game->entered = 0;
    EXPECT_NEAR(FramesUntilGameBegins(), 120, 1);
}

TEST_F(BootstrapTest, TheCurtainHasTimeToCloseWhereMakingReadyTakesLonger) {
    int framesBehindCurtain = 0;
    for (int frames = 0; !game->entered && frames < 100; ++frames) {
        Frame(0.1f);
        machine.OnUpdate(0.1f);
        framesBehindCurtain += bootstrap->ui.IsOpen(UIType::SceneTransitionUI);
    }
    EXPECT_NEAR(framesBehindCurtain, 4, 1);
}

TEST_F(BootstrapTest, APhaseThatNobodyRegisteredIsAnError) {
    struct Unknown final : PhaseBase {};
    EXPECT_THROW(machine.ChangePhase<Unknown>(), std::logic_error);
    EXPECT_NEAR(FramesUntilGameBegins(), 120, 1) << "and the title goes on";
}
