#include "app/GameView.h"
#include "engine/gl/GameRenderer.h"
#include "engine/gl/OffScreen.h"
#include "mine/MineTest.h"
#include "mine/PlaceLight.h"

class MinePictureTest : public MineTest {
protected:
    void Draw(Vector3 middle, const char* name) {
        ui.SetScreen({540, 960});
        visuals.camera = Camera::LookingAt(middle, 52.5f, .166f, 41.25f, 19, 540 / 960.f);
        visuals.light = MineLight(middle);
        visuals.ground = MineGround(palette);
        visuals.lamps = {{middle + Vector3{0, 2.3f, 0}, 4.7f, Colour{1, .90f, .70f} * 1.9f}};
        view.Show(picture);
        renderer.Draw(picture, 540, 960);
        screen.Read().Save(std::string("/tmp/mine-") + name + ".png");
    }
    OffScreen screen{540, 960};
    GameRenderer renderer;
    GameView view{*this};
    GamePicture picture;
};

TEST_F(MinePictureTest, Look) {
    miner = mine->GetRoom(1)->ContainerCreatePoint() + Vector3{-1.4f, 0, -2};
    mine->SetFocusRoom(1);
    PlayMine(3);
    Draw(miner, "room");
    Draw(mine->GetRoom(1)->Object().World().Point({0, 0, 0}), "entrance");
    Draw(mine->GetRoom(1)->Object().World().Point({5, 0, 6}), "exit");
    Draw(mine->GetRoom(2)->Object().World().Point({0, 0, -1}), "gate");
    mine->UnlockRoom(2);
    mine->GetRoom(2)->OnUnlockReveal();
    PlayMine(3);
    Draw(mine->GetRoom(2)->Object().World().Point({0, 0, -1}), "open");
    mine->SetFocusRoom(4);
    PlayMine(3);
    Draw(mine->GetRoom(4)->Object().World().Point({0, 0, 19}), "end");
}
