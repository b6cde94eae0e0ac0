/*
 * Compares the place of a guide message on the screen with that of an unlock pad, in the camera
 * views of the town and of the mine. The pad may be covered 5 metres ahead but must be free at
 * 2.5.
 */
#include "TestGame.h"
#include "beacons/UnlockBeaconBase.h"
#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/tuning/GameConfig.h"
#include "screens/GuideMessageUIPresenter.h"
#include "services/ResourceService.h"

// It lies where one sees far ahead, so a pad comes out from under it before he stands there.
TEST_F(TestGame, AMessageHidesNoPadThatHeWalksUpTo) {
    SceneObject& screen = Open("GuideMessageUI");
    screen.Need<GuideMessageUIPresenter>().Open(
        std::make_shared<GuideMessageUIModel>(GuideMessageUIModelInitValue{.Message = "UI_TEXT_MAX", .Args = {}}));
    const Rect message = ui.ScreenPlaceOf(*screen.Need<Label>().Object().Find<Widget>());
    SceneObject& pad =
        resources.Get<UnlockBeaconBase>(ResourceKey::BEACON_UNLOCKGOLDBEACON, scene.Root(), Vector3{})->Object();
    const GameConfig& config = *scene.services.Get<ResourceService>().GetGameConfig();
    for (const CameraViewPreset& view : {config.townCameraViewPreset, config.mineCameraViewPreset}) {
        visuals.camera = Camera::LookingAt({}, view.pitch, view.yaw, view.distance, view.fieldOfView, 1080 / 1920.0f);
        // The camera also looks down. Without the height, and brought back to length 1, the
        // direction runs along the ground, so `ahead * 5` is really 5 away.
        const Vector3 ahead = Normalized({visuals.camera.placement.forward.x, 0, visuals.camera.placement.forward.z});
        const auto isHidden = [&](float metres) {
            pad.SetPosition(ahead * metres);
            const Rect price = *ui.ExtentOf(pad.Need<Board>());
            // Two spans overlap if each begins before the other ends: 10 to 20 meets 15 to 30 but
            // not 25 to 30. Only the height counts, so a pad beside the message would be hidden
            // too.
            return price.y < message.Top() && price.Top() > message.y;
        };
        EXPECT_TRUE(isHidden(5));
        EXPECT_FALSE(isHidden(2.5f));
    }
}
