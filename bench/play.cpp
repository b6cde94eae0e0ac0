// Measures how fast the whole game can be played without a picture.
#include "Bench.h"
#include "app/Game.h"
#include "data/ContentsUnlockType.h"

void MeasurePlay(Figures& figures) {
    Game game({.data = {}, .begins = true});
    game.scene.log = [](const std::string&) {};
    game.ui.SetScreen({1080, 1920});
    game.bootstrap->userCache.SetContentsUnlocked(ContentsUnlockType::Mining, true);  // he begins in the mine
    const double tenMinutes = BestMicroseconds(1, [&] {
        const Vector2 thumb{540, 1200};
        for (int i = 0; i < 600 * 60; ++i) {
            if (i % 120 == 0) game.fingers.Begin(0, thumb);
            game.fingers.Move(0, thumb + Vector2{std::cos(i / 90.0f), std::sin(i / 70.0f)} * 200);
            if (i % 120 == 60) game.fingers.End(0, thumb);  // stands still, and digs
            game.Frame(1 / 60.0f);
        }
    });
    figures.Add("ten minutes of play", tenMinutes / 1e6, "s", 5);
}
