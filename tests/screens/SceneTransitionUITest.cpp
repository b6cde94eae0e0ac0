#include "TestGame.h"
#include "screens/SceneTransitionUIPresenter.h"

TEST_F(TestGame, ACurtainThatIsTurnedHalfwayNeverSaysThatItHasOpened) {
    auto& curtain = *bootstrap->ui.Open<SceneTransitionUIPresenter>(std::make_shared<SceneTransitionUIModel>());
    const Running opening = scene.Run(curtain.PlayOpenAsync());
    Play(0.1f);
    const Running closing = scene.Run(curtain.PlayCloseAsync());
    EXPECT_TRUE(opening.IsRunning() && closing.IsRunning());
    Play(3);
    EXPECT_TRUE(opening.IsRunning());
    EXPECT_FALSE(closing.IsRunning());
}
