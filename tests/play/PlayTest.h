#pragma once
#include <gtest/gtest.h>

#include "TempFolder.h"
#include "ads/FakeRVUI.h"
#include "app/Game.h"
#include "contract/ScreenCommands.h"
#include "devtools/CheatActions.h"
#include "engine/physics/WalkMap.h"
#include "engine/ui/Button.h"
#include "goods/Product.h"
#include "ingame/InGamePhase.h"
#include "mine/TeleportCave.h"
#include "services/UIService.h"
#include "uikit/DimOverlayView.h"

// The whole game without a picture, and a thumb that steers the miner. Every error fails the test. PLAY_SEED=2 throws
// other dice.
class PlayTest : public testing::Test {
protected:
    PlayTest() { Start(); }

    // Starts the program, and waits until the title has gone.
    void Start() {
        game.reset();
        const char* dice = std::getenv("PLAY_SEED");
        game = std::make_unique<Game>(GameSetup{.data = folder.path,
                                                .seed = dice ? static_cast<std::uint32_t>(std::stoul(dice)) : 1,
                                                .machine = machine,
                                                .isDevelopment = isDeveloper,
                                                .begins = true,
                                                .trustsContent = true});
        game->scene.log = [](const std::string& error) { ADD_FAILURE() << error; };
        game->scene.SetWallClock(frames * std::int64_t{10'000'000});  // later than ever before
        game->ui.SetScreen({1080, 1920});
        ASSERT_TRUE(PlayUntil(20, [&] { return Phase().World().Player != nullptr; })) << "the game does not begin";
    }
    void Quit() {
        game->Quit();
        game.reset();
    }

    // What the disk has when the power fails now.
    void CopyDiskTo(const std::filesystem::path& copy) {
        game->bootstrap->userCache.WaitUntilSaved();
        game->files.WaitUntilWritten();
        std::filesystem::copy(folder.path, copy, std::filesystem::copy_options::recursive);
    }

    InGamePhase& Phase() const { return static_cast<InGamePhase&>(game->scene.services.Get<InGameOrder>()); }
    const BrannicManager& World() const { return Phase().World(); }
    UserCacheService& User() const { return game->bootstrap->userCache; }
    template <class Command, class... Values> void Request(Values... values) const {
        Phase().RequestInGameCommand(std::make_shared<Command>(values...));
    }

    // What developers do at the press of a button: fill a stand, bring a buyer.
    void Do(const CheatCommand& command) const {
        EXPECT_TRUE(CheatActions(Phase().Access()).Execute(command).succeeded) << ToText(command.action);
    }

    // Goods that nobody has yet.
    Ore& NewOre(OreType type) const {
        auto& ore = *game->bootstrap->resources.Get<Ore>("Ore/Ore.prefab");
        ore.Initialize(Phase(), type, game->bootstrap->ids.Next());
        ore.ToIdle();
        return ore;
    }
    Product& NewWeapon(ProductType type, OreType metal = OreType::Bronze) const {
        auto& weapon = *game->bootstrap->resources.Get<Product>("Product/Product.prefab");
        weapon.Initialize(Phase(), type, metal);
        return weapon;
    }

    Vector3 Miner() const { return World().Player->Transform().WorldPosition(); }

    void Play(float seconds) {
        PlayUntil(seconds, [] { return false; });
    }
    template <class Condition> bool PlayUntil(float seconds, Condition isTrue) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) {
            game->Frame(1 / 60.0f);
            ++frames;
            AfterFrame();
            if (isTrue()) return true;
        }
        return false;
    }

    // Pushes the stick towards a place until he is there, or something else has happened.
    template <class Condition> bool WalkTo(Vector3 place, float seconds, Condition isTrue) {
        WaitForCamera();
        game->fingers.Begin(0, thumb);
        const bool isThere = PlayUntil(seconds, [&] {
            PushTowards(place);
            return isTrue() || IsAt(place);
        });
        game->fingers.End(0, thumb);
        game->Frame(1 / 60.0f);
        return isThere;
    }
    bool WalkTo(Vector3 place, float seconds = 20) {
        return WalkTo(place, seconds, [] { return false; });
    }

    bool IsIn(PlaygroundType playground) const { return Phase().CurrentPlaygroundType() == playground; }

    // Into a cave and out of the other one.
    bool GoThrough(const TeleportCave& cave, PlaygroundType target) {
        WalkTo(cave.Out().WorldPosition());
        WalkTo(cave.Beacon().Object().WorldPosition(), 10, [&] { return IsIn(target); });
        return PlayUntil(10, [&] { return IsIn(target); }) && (Play(3), true);
    }

    // Taps where the button is seen, whatever may lie over it.
    void Tap(const Button& button) {
        TapAt(game->ui.ScreenPlaceOf(*button.Object().Find<Widget>()).Center() * game->ui.PixelsPerUnit());
    }
    void TapAt(Vector2 place) {
        game->fingers.Begin(0, place);
        Play(0.1f);
        game->fingers.End(0, place);
        Play(0.5f);
    }

    // Watches the film that covers the screen, or leaves it as soon as he may. False: there is none.
    bool WatchFilm(bool toItsEnd = true) {
        const Ref<FakeRVUI> film = game->ui.Root().FindFirst<FakeRVUI>();
        if (!film) return false;
        PlayUntil(20, [&] { return toItsEnd ? film->RewardSecured() : film->CanBeSkipped(); });
        Tap(*film->ActionButton);
        Play(0.2f);
        return !film;
    }

    // Has the tutorial's hand point at a button, and presses that.
    void FollowHand(UICommandType command, int slot = -1) {
        Phase().RequestInGameCommand(std::make_shared<UICommand>(command, slot));
        Play(0.5f);
        ASSERT_TRUE(game->bootstrap->ui.IsOpen(UIType::TutorialGuideUI)) << ToText(command);
        const SceneObject& guide = game->bootstrap->ui.Get<UIPresenterBase>(UIType::TutorialGuideUI)->Object();
        const auto button = guide.Need<DimOverlayView>().TargetPlace();
        ASSERT_TRUE(button) << ToText(command) << " can't be seen";
        TapAt(button->Center() * game->ui.PixelsPerUnit());
        Phase().RequestInGameCommand(std::make_shared<UICommand>(UICommandType::CloseTutorialGuide));
    }

    // While the camera is away, nobody can steer.
    void WaitForCamera() {
        const auto& ui = game->scene.services.Get<UIService>();
        const auto isBack = [&] { return !Phase().IsSequenceRunning() && !ui.IsOpen(UIType::TouchBlockerUI); };
        if (!isBack()) PlayUntil(20, isBack);
    }

    // Through the town, round whatever stands there, as near as he gets.
    void GoTo(Vector3 place) {
        WaitForCamera();
        auto& map = game->scene.services.Get<WalkMap>();
        Vector3 corner = Miner();
        Vector3 before{INFINITY, 0, 0};
        int frame = 0;
        game->fingers.Begin(0, thumb);
        PlayUntil(30, [&] {
            const bool looksUp = frame++ % 30 == 0;
            if (looksUp && (Miner() - std::exchange(before, Miner())).Length() < 0.1f) return true;
            if (looksUp || IsAt(corner)) {
                const std::vector<Vector3>& way = map.Find(Miner(), place);
                const auto next = std::ranges::find_if(way, [&](Vector3 turn) { return !IsAt(turn); });
                corner = way.end() - next > 1 ? *next : place;
            }
            PushTowards(corner);
            return IsAt(place);
        });
        game->fingers.End(0, thumb);
        game->Frame(1 / 60.0f);
    }

    virtual void AfterFrame() {}  // at any moment of what he does

    float MinutesPlayed() const { return static_cast<float>(frames) / 3600; }

    bool isDeveloper = false;  // these two count from the next start on
    SystemInfoRecommendationInput machine;
    TempFolder folder;
    std::unique_ptr<Game> game;

private:
    bool IsAt(Vector3 place) const { return std::hypot(place.x - Miner().x, place.z - Miner().z) < 0.15f; }

    void PushTowards(Vector3 place) {
        const Vector3 way = place - Miner();
        const Placement& lens = game->visuals.camera.placement;
        const auto along = [&](Vector3 axis) { return Dot(way, Normalized({axis.x, 0, axis.z})); };
        const Vector2 push{along(lens.right), along(lens.forward)};
        game->fingers.Move(0, thumb + push * (200 / std::max(0.01f, push.Length())));
    }

    static constexpr Vector2 thumb{540, 600};
    int frames = 0;
};
