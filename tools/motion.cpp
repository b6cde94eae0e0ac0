// Draws one thing in motion, as a strip of pictures:
//
//     motion FILE TEMPLATE|MODEL|EFFECT [CLIP] [--pictures 8] [--every 0.1]
//
//     motion smith.png Worker/CraftWorker Making
//     motion rock.png Rock/Copper01_Detail --every 0.25    three blows break it
//     motion cart.png Layout/Mine/MineLayout --every 0.25  the cart rides out of the first room
//     motion axe.png Axe1 --pictures 1                     a model
//     motion boom.png Boom                                 an effect
#include <iostream>

#include "FakeInGameOrder.h"
#include "ToolWords.h"
#include "app/GameView.h"
#include "data/DesignData.h"
#include "data/ResourceKey.h"
#include "data/names/MineType.h"
#include "engine/gl/GameRenderer.h"
#include "engine/gl/OffScreen.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/EffectPlayer.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/WalkMap.h"
#include "engine/ui/Board.h"
#include "goods/RockVisual.h"
#include "ingame/MainLight.h"
#include "ingame/PlaceLight.h"
#include "mine/MineLayout.h"
#include "save/UserCacheService.h"
#include "shop/OreStand.h"

// The thing, and nothing around it.
class MotionStage : public Game, private FakeInGameOrder {
public:
    // The services are registered here, before Show creates the first object that may ask for
    // them.
    MotionStage() {
        scene.log = [](const std::string& error) { std::cerr << error << '\n'; };
        scene.services.Register<InGameOrder>(*this);
        scene.services.Register(ground);
        MainLight& sun = *Ref(bootstrap->resources.Get<MainLight>(ResourceKey::ALONE_MAINLIGHT));
        visuals.light = sun.ShineFrom({50, -55, 0});
        visuals.ground = PlaceLight::GroundOfMine(palette["grass"]);
    }
    // Runs before the members are destroyed, so the ground is still there while the objects go.
    ~MotionStage() { scene.Root().Destroy(); }

    // A template wins over a model or effect of the same name. Rock and mine stay null if the
    // thing has no such part, and the other methods go by that.
    void Show(const std::string& key, const std::string& clip) {
        thing = templates.Has(key) ? templates.Create(key, scene.Root()) : MakePlain(key);
        rock = thing->Find<RockVisual>();
        mine = thing->Find<MineLayout>();
        // Comes before the clip is looked at, since the ride needs none. It also makes the cart
        // the thing that is shown.
        if (mine) BeginRide();
        if (clip.empty()) return;
        thing->SetRotation({0, 165, 0});  // people look at us
        for (Board* notice : thing->FindInChildren<Board>()) notice->Object().SetActive(false);
        thing->Need<Animator>().Play(clip);
    }

    // Goes on in steps of 1/60 s until the time is up, so 0.1 s takes 6 steps and 0.11 s takes 7.
    // The tolerance keeps a rounding error from costing one step more. Rock and mine get their
    // ticks here by hand, ahead of each frame.
    void Play(float seconds) {
        for (const double end = scene.Time().now + seconds; scene.Time().now < end - 1e-4;) {
            if (rock) rock->Tick(1 / 60.0f);
            if (mine) mine->Tick(1 / 60.0f);
            Frame(1 / 60.0f);
        }
        // Set after the steps, from where the thing is by now, so that the camera keeps up with
        // the moving cart.
        visuals.camera = Camera::LookingAt(thing->WorldPosition() + Vector3{0, 0.8f, 0}, mine ? 52.5f : 30, 0,
                                           mine ? 30 : 12, 16, 1);
    }

    // Before each picture: what doesn't move by itself.
    void Act(int picture) {
        // Picture 0 shows the rock whole, pictures 1 to 3 bring a blow each, and later ones just
        // let time pass.
        if (!rock || picture == 0 || picture > 3) return;
        // What is left after each blow: 0.67, 0.33, then 0. The first two blows also set a damage
        // stage, the third destroys the rock instead.
        rock->OnHpChanged(1 - picture / 3.0f);
        rock->OnHit(scene.Root());
        if (picture < 3) return rock->OnDamageStage(RockPhase(picture));
        rock->OnDestroyed(scene.Root());
    }

private:
    // A model or an effect by itself.
    SceneObject& MakePlain(const std::string& name) {
        SceneObject& made = scene.Root().AddChild(name);
        // The effect is looked for first, so it hides a model of the same name.
        if (std::filesystem::exists("content/effects/" + name + ".txt")) {
            made.Add<EffectPlayer>().Play(name);
        } else {
            made.Add<Visual>().Show(name);
            // Show needs an Animator on the thing if a clip is given.
            made.Add<Animator>();
        }
        return made;
    }

    void BeginRide() {
        const DesignData& design = bootstrap->resources;
        // Set before the mine is built and loaded, so that the container of the first room is
        // already there as state 1.
        scene.services.Get<UserCacheService>().SetPlace(PlaceType::OreContainer_Bronze_Room01, 1);
        // The rail system wants a stand to work with; this one is put far away from the mine.
        auto& stand = templates.Create("Furniture/OreStand", scene.Root(), Vector3{0, 0, -100}).Need<OreStand>();
        stand.Initialize(*this, PlaceType::OreStand_Bronze);
        mine->Build(MineType::Bronze, *design.GetMineLayoutDesignData(MineType::Bronze),
                    [](UnlockBeacon) { return UnlockPaymentType::Gold; });
        mine->Initialize(*this);
        mine->InitializeRailSystem(stand);
        mine->Load();
        mine->SetFocusRoom(1);
        mine->RailSystem().PlayExitTransfer();
        // From here on the camera follows the container, while the mine still gets its ticks
        // through its own pointer.
        thing = mine->GetOreContainer().Object();
    }

    WalkMap ground{physics, "People", 0.35f, {{-9, 0, -9}, {-9, 0, 9}, {9, 0, 9}, {9, 0, -9}}};
    Ref<SceneObject> thing;
    RockVisual* rock = nullptr;
    MineLayout* mine = nullptr;
};

// Both options are read before the words are counted, so that FILE, the thing and the clip are
// what remains in all.
static void Draw(ToolWords words) {
    const int pictures = std::stoi(words.Option("--pictures", "8"));
    const float every = std::stof(words.Option("--every", "0.1"));
    if (words.all.size() < 2 || pictures < 1)
        throw std::runtime_error("motion FILE TEMPLATE|MODEL|EFFECT [CLIP] [--pictures 8] [--every 0.1]");

    constexpr int size = 360;
    MotionStage stage;
    stage.Show(words.all[1], words.all.size() > 2 ? words.all[2] : "");
    stage.ui.SetScreen({size, size});
    GameView view(stage);
    OffScreen screen(size, size, 4);
    GameRenderer renderer;
    Bitmap strip{pictures * size, size, std::vector<std::uint8_t>(pictures * size * size * 4)};
    for (int i = 0; i < pictures; ++i) {
        // The blow falls first and the time passes after it, so each picture shows what the blow
        // has led to. The first picture gets a single step, which also sets the camera.
        stage.Act(i);
        stage.Play(i ? every : 1 / 60.0f);
        GamePicture picture;
        view.Show(picture);
        renderer.Draw(picture, size, size);
        const Bitmap drawn = screen.Read();
        // Copies row by row, as a row of the strip spans all pictures. With 8 pictures, row 1 of
        // picture 2 starts at (8 + 2) * 360 * 4 = 14400 bytes: one full row of 11520 and two
        // pictures of 1440.
        for (int y = 0; y < size; ++y)
            std::copy_n(&drawn.pixels[y * size * 4], size * 4, &strip.pixels[(y * pictures + i) * size * 4]);
    }
    // Saved only once every picture is drawn, so a failure before this writes no strip.
    strip.Save(words.all[0]);
}

int main(int count, char** arguments) {
    try {
        Draw(ToolWords(count, arguments));
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
