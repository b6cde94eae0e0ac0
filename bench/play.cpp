// Measures how fast the whole game can be played without a picture, and how often it asks for memory meanwhile.
#include "Bench.h"
#include "Fingerprint.h"
#include "app/Game.h"
#include "data/names/ContentsUnlockType.h"

// Walks about, and stands still now and then to dig.
static void PlayFrame(Game& game, int number) {
    const Vector2 thumb{540, 1200};
    if (number % 120 == 0) game.fingers.Begin(0, thumb);
    game.fingers.Move(0, thumb + Vector2{std::cos(number / 90.0f), std::sin(number / 70.0f)} * 200);
    if (number % 120 == 60) game.fingers.End(0, thumb);
    game.Frame(1 / 60.0f);
}

void MeasurePlay(Figures& figures) {
    constexpr int minute = 60 * 60;  // frames
    Game game({.data = {}, .begins = true});
    game.scene.log = [](const std::string&) {};
    game.ui.SetScreen({1080, 1920});
    game.bootstrap->userCache.SetContentsUnlocked(ContentsUnlockType::Mining, true);  // he begins in the mine
    int asking = 0;
    const double tenMinutes = BestMicroseconds(1, [&] {
        for (int i = 0; i < 10 * minute; ++i) {
            const long before = MemoryRequests();
            PlayFrame(game, i);
            if (i >= minute && MemoryRequests() != before) ++asking;  // by then, all that he needs has been made once
        }
    });
    figures.Add("ten minutes of play", tenMinutes / 1e6, "s", 0.5);
    figures.AddFingerprint("fingerprint of the world after them", FingerprintOf(game));
    // A blow on a rock or a door that opens may ask; walking doesn't.
    figures.Add("frames of them that ask for memory", asking * 100.0 / (9 * minute), "%", 2);
}
