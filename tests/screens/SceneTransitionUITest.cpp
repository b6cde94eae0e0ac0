#include "TestGame.h"
#include "screens/SceneTransitionUIPresenter.h"

TEST_F(TestGame, WhoeverAwaitsACurtainIsToldHowItEnded) {
    auto& curtain = *bootstrap->ui.Open<SceneTransitionUIPresenter>(std::make_shared<SceneTransitionUIModel>());
    std::string said;
    const auto tell = [](std::string& said, std::string name, Task<bool> motion) -> Task<> {
        said += name + (co_await std::move(motion) ? " is done. " : " is not. ");
    };
    scene.Run(tell(said, "Opening", curtain.PlayOpenAsync()));
    Play(0.1f);
    scene.Run(tell(said, "Closing", curtain.PlayCloseAsync()));
    Play(1);
    EXPECT_EQ(said, "Opening is not. Closing is done. ");
    scene.Run(tell(said, "Opening", curtain.PlayOpenAsync()));
    bootstrap->ui.Close(UIType::SceneTransitionUI);
    Play(0.1f);
    EXPECT_EQ(said, "Opening is not. Closing is done. Opening is not. ");
}
