#pragma once
#include <gtest/gtest.h>

#include "TempFolder.h"
#include "app/Game.h"
#include "engine/ui/Button.h"
#include "ingame/InGamePhase.h"

// The whole game without a picture, and a thumb that steers the miner. Every error fails the test.
class PlayTest : public testing::Test {
protected:
    PlayTest() { Start(); }

    // Starts the program, and waits until the title has gone.
    void Start() {
        game.reset();
        game = std::make_unique<Game>(GameSetup{.data = folder.path, .begins = true});
        game->scene.log = [](const std::string& error) { ADD_FAILURE() << error; };
        game->ui.SetScreen({1080, 1920});
        ASSERT_TRUE(PlayUntil(20, [&] { return Phase().World().Player != nullptr; })) << "the game does not begin";
    }
    void Quit() {
        game->Quit();
        game.reset();
    }

    InGamePhase& Phase() const { return static_cast<InGamePhase&>(game->scene.services.Get<InGameOrder>()); }
    const BrannicManager& World() const { return Phase().World(); }
    UserCacheService& User() const { return game->bootstrap->userCache; }
    Vector3 Miner() const { return World().Player->Transform().WorldPosition(); }

    void Play(float seconds) {
        PlayUntil(seconds, [] { return false; });
    }
    template <class Condition> bool PlayUntil(float seconds, Condition isTrue) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) {
            game->Frame(1 / 60.0f);
            if (isTrue()) return true;
        }
        return false;
    }

    // Pushes the stick towards a place until he is there, or something else has happened.
    template <class Condition> bool WalkTo(Vector3 place, float seconds, Condition isTrue) {
        const Vector2 thumb{540, 600};
        game->fingers.Begin(0, thumb);
        const bool isThere = PlayUntil(seconds, [&] {
            const Vector3 way = place - Miner();
            const Placement& lens = game->visuals.camera.placement;
            const auto along = [&](Vector3 axis) { return Dot(way, Normalized({axis.x, 0, axis.z})); };
            const Vector2 push{along(lens.right), along(lens.forward)};
            game->fingers.Move(0, thumb + push * (200 / std::max(0.01f, push.Length())));
            return isTrue() || Vector2{way.x, way.z}.Length() < 0.15f;
        });
        game->fingers.End(0, thumb);
        game->Frame(1 / 60.0f);
        return isThere;
    }
    bool WalkTo(Vector3 place, float seconds = 20) {
        return WalkTo(place, seconds, [] { return false; });
    }

    // Taps where the button is seen, whatever may lie over it.
    void Tap(const Button& button) {
        const Vector2 place = button.Object().Find<Widget>()->Place().Center() * game->ui.PixelsPerUnit();
        game->fingers.Begin(0, place);
        Play(0.1f);
        game->fingers.End(0, place);
        Play(0.5f);
    }

    TempFolder folder;
    std::unique_ptr<Game> game;
};
