/*
 * Awaits the motions of the curtain and checks the bool that each gives back: true if it came to
 * its end, false if another motion or the closing of the screen cut it short. The closed curtain
 * also has to cover tall and wide screens.
 */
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
    // Closing begins 0.1 s into the opening and ends it, so the opening reports first.
    scene.Run(tell(said, "Closing", curtain.PlayCloseAsync()));
    Play(1);
    EXPECT_EQ(said, "Opening is not. Closing is done. ");
    scene.Run(tell(said, "Opening", curtain.PlayOpenAsync()));
    bootstrap->ui.Close(UIType::SceneTransitionUI);
    Play(0.1f);
    EXPECT_EQ(said, "Opening is not. Closing is done. Opening is not. ");
}

TEST_F(TestGame, ACurtainCoversAScreenOfAnyShape) {
    auto& curtain = *bootstrap->ui.Open<SceneTransitionUIPresenter>(std::make_shared<SceneTransitionUIModel>());
    for (const Vector2 screen : {Vector2{900, 2100}, Vector2{1600, 900}}) {
        ui.SetScreen(screen);
        // The lambda is gone before its coroutine ends. The task is therefore a parameter, which
        // the coroutine keeps, and not a capture, which would go with the lambda.
        scene.Run([](Task<bool> closing) -> Task<> { co_await std::move(closing); }(curtain.PlayCloseAsync()));
        Play(1);
        const auto& disc = curtain.Object().Children().at(0)->Need<Widget>();
        // A disc covers a rectangle only if it is as wide as the diagonal. For 900 by 2100 that is
        // about 2285, so the longer side wouldn't be enough.
        EXPECT_GT(disc.Place().width * disc.scale, ui.Canvas().Size().Length());
    }
}
