#include "TestGame.h"
#include "uikit/ShowHideDirector.h"
#include "uikit/SimpleLoading.h"
#include "uikit/SimpleToastMessage.h"

class OverlaysTest : public TestGame {
protected:
    std::function<void()> Note(char letter) {
        return [this, letter] { told += letter; };
    }
    SimpleLoading& loading = scene.services.Get<SimpleLoading>();
    SimpleToastMessage& toast = scene.services.Get<SimpleToastMessage>();
    std::string told;
};

TEST_F(OverlaysTest, OneWaitsUnderACoverOrAWheelButNeverUnderBoth) {
    loading.ShowPartsOfScreen();
    EXPECT_TRUE(ui.Hit({540, 960})) << "fingers reach nothing below";
    loading.ShowFullOfScreen(Note('a'));
    EXPECT_FALSE(loading.IsVisiblePartsOfScreen());
    loading.ShowFullOfScreen(Note('b'));
    EXPECT_EQ(told, "b") << "it is on its way already";
    loading.ShowPartsOfScreen();
    EXPECT_FALSE(loading.IsVisiblePartsOfScreen());
    Play(0.1f);
    loading.HideFullOfScreen(Note('c'));
    EXPECT_EQ(told, "ba");
    Play(0.4f);
    loading.HideFullOfScreen(Note('d'));
    EXPECT_EQ(told, "bacd");
    EXPECT_FALSE(ui.Hit({540, 960}));
}

TEST_F(OverlaysTest, AToastRisesRestsAndGoesAndANewOneTakesItsPlace) {
    toast.Show("", Note('a'));
    toast.Show("first", Note('b'));
    Play(1);
    EXPECT_TRUE(Sees("first"));
    toast.Show("second", Note('c'));
    EXPECT_FALSE(Sees("first"));
    Play(2.4f);
    EXPECT_TRUE(Sees("second"));
    EXPECT_EQ(told, "");
    Play(0.3f);
    EXPECT_FALSE(Sees("second"));
    EXPECT_EQ(told, "c");
}

TEST_F(OverlaysTest, ADirectorTellsOfEachEndOnce) {
    SceneObject& object = scene.Root().AddChild("Popup");
    auto& director = object.Add<ShowHideDirector>();
    director.SetDuration(0.2f);
    director.Show(Note('a'));
    director.Show(Note('b'));
    scene.timeScale = 0;
    Play(1);
    scene.timeScale = 1;
    Play(0.1f);
    EXPECT_EQ(told, "") << "the second one was not needed";
    director.Hide(Note('c'));
    EXPECT_EQ(told, "a") << "it was cut short";
    Play(0.3f);
    EXPECT_EQ(told, "ac");
    director.Show(Note('d'), true);
    EXPECT_EQ(told, "acd");
}
