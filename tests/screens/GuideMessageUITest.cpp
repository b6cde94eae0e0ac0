#include "TestGame.h"
#include "beacons/UnlockBeaconBase.h"
#include "data/ResourceKey.h"
#include "screens/GuideMessageUIPresenter.h"
#include "services/ResourceService.h"

class GuideMessageUITest : public TestGame {
protected:
    GuideMessageUITest() { visuals.camera = Camera::LookingAt({}, 52.5f, 0, 41.25f, 19, 1080 / 1920.0f); }

    SceneObject& MakePad() {
        SceneObject& pad =
            resources.Get<UnlockBeaconBase>(ResourceKey::BEACON_UNLOCKGOLDBEACON, scene.Root(), Vector3{})->Object();
        pad.Need<Board>().worth = BoardWorth::Price;
        return pad;
    }
    SceneObject& ShowMessage() {
        SceneObject& screen = Open("GuideMessageUI");
        screen.Need<GuideMessageUIPresenter>().Open(
            std::make_shared<GuideMessageUIModel>(GuideMessageUIModelInitValue{.Message = "UI_TEXT_MAX", .Args = {}}));
        return screen;
    }
    static float HeightOf(const SceneObject& screen) {
        return screen.Need<GuideMessageUIView>().textMessage->Object().Need<Widget>().Place().Center().y;
    }
    Vector3 PlaceSeenAt(float height) const {
        Vector3 place;
        while (ui.PointOf(place)->y < height) place.z += 0.1f;
        return place;
    }
};

TEST_F(GuideMessageUITest, AMessageThatHidesPricesLeavesOnceItIsRead) {
    SceneObject& first = MakePad();
    SceneObject& second = MakePad();
    SceneObject& screen = ShowMessage();
    const float& opacity = screen.Need<Widget>().opacity;
    first.SetPosition(PlaceSeenAt(HeightOf(screen)));
    second.SetPosition(PlaceSeenAt(HeightOf(screen) - 220));
    Play(2);
    EXPECT_EQ(opacity, 1) << "he still reads";
    Play(2);
    EXPECT_EQ(opacity, 0);
    first.SetPosition({});
    second.SetPosition({});
    Play(1);
    EXPECT_EQ(opacity, 1);
}

TEST_F(GuideMessageUITest, AMessageThatHidesOnePriceGoesLowerAtOnce) {
    SceneObject& pad = MakePad();
    SceneObject& screen = ShowMessage();
    const float usual = HeightOf(screen);
    pad.SetPosition(PlaceSeenAt(usual + 60));
    Play(1);
    EXPECT_EQ(screen.Need<Widget>().opacity, 1);
    EXPECT_LT(HeightOf(screen), usual - 100);
    EXPECT_GT(ui.ExtentOf(pad.Need<Board>())->y, HeightOf(screen));
    pad.SetPosition(PlaceSeenAt(usual - 260));
    Play(1);
    EXPECT_EQ(HeightOf(screen), usual);
    pad.SetPosition(PlaceSeenAt(usual + 60));
    Play(1);
    pad.SetPosition({});
    Play(1);
    EXPECT_LT(HeightOf(screen), usual) << "he has only walked past it";
    Play(2);
    EXPECT_EQ(HeightOf(screen), usual);
}
