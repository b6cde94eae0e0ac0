#include "app/GameView.h"
#include "data/tuning/GameConfig.h"
#include "engine/gl/GameRenderer.h"
#include "engine/gl/OffScreen.h"
#include "ingame/PlaceLight.h"
#include "mine/MineTest.h"

class MinePictureTest : public MineTest {
protected:
    MinePictureTest() {
        ui.SetScreen({270, 480});
        visuals.ground = PlaceLight::GroundOfMine(palette[look.ground]);
    }

    // As the game shows it when the miner stands there.
    Bitmap Draw(Vector3 at) {
        visuals.camera = Camera::LookingAt(at, 52.5f, .166f, 41.25f, 19, 270 / 480.f);
        visuals.light = PlaceLight::OfMine(look, design.GetGameConfig()->mineLightRotation, 0, at);
        view.Show(picture);
        renderer.Draw(picture, 270, 480);
        return screen.Read();
    }

    // From 0 to 255, in a part of the picture; rows count from the top.
    static double Brightness(const Bitmap& image, int fromRow, int toRow) {
        double sum = 0;
        for (int i = fromRow * image.width * 4; i < toRow * image.width * 4; i += 4)
            sum += (image.pixels[i] + image.pixels[i + 1] + image.pixels[i + 2]) / 3.0;
        return sum / ((toRow - fromRow) * image.width);
    }

    const MineLook& look = mineLooks[MineType::Bronze];
    OffScreen screen{270, 480};
    GameRenderer renderer;
    GameView view{*this};
    GamePicture picture;
};

TEST_F(MinePictureTest, BehindItsGateAClosedRoomIsDarkUntilItOpens) {
    mine->SetFocusRoom(1);
    PlayMine(3);
    const Vector3 gate = mine->GetRoom(2)->Object().WorldPosition() + Vector3{0, 0, -1};
    const Bitmap closed = Draw(gate);
    EXPECT_LT(Brightness(closed, 0, 160), 35);
    EXPECT_GT(Brightness(closed, 260, 420), 50);
    mine->UnlockRoom(2);
    mine->GetRoom(2)->OnUnlockReveal();
    PlayMine(2);
    EXPECT_GT(Brightness(Draw(gate), 0, 160), 50);
}
