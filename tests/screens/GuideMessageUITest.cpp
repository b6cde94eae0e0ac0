#include "TestGame.h"
#include "beacons/UnlockBeaconBase.h"
#include "data/ResourceKey.h"
#include "screens/GuideMessageUIPresenter.h"
#include "services/ResourceService.h"

TEST_F(TestGame, AMessageThatHidesAPriceLeavesOnceItIsRead) {
    visuals.camera = Camera::LookingAt({}, 52.5f, 0, 41.25f, 19, 1080 / 1920.0f);
    SceneObject& pad =
        resources.Get<UnlockBeaconBase>(ResourceKey::BEACON_UNLOCKGOLDBEACON, scene.Root(), Vector3{})->Object();
    pad.Need<Board>().worth = BoardWorth::Price;
    SceneObject& screen = Open("GuideMessageUI");
    screen.Need<GuideMessageUIPresenter>().Open(
        std::make_shared<GuideMessageUIModel>(GuideMessageUIModelInitValue{.Message = "UI_TEXT_MAX", .Args = {}}));
    const float& opacity = screen.Need<Widget>().opacity;

    const float height = ui.ScreenPlaceOf(*screen.Need<Label>().Object().Find<Widget>()).Center().y;
    Vector3 place;
    while (ui.PointOf(place)->y < height) place.z += 0.1f;
    pad.SetPosition(place);
    Play(2);
    EXPECT_EQ(opacity, 1) << "he still reads";
    Play(2);
    EXPECT_EQ(opacity, 0);
    pad.SetPosition({});
    Play(1);
    EXPECT_EQ(opacity, 1);
}
