// Measures what the player waits for: the first picture, and what is made ready behind the title.
#include "Bench.h"
#include "app/Game.h"

void MeasureStart(Figures& figures) {
    // Each run covers building the game, one frame, a walk over everything seen, and the game's
    // destruction. The walk does nothing with what it finds, so no drawing is included.
    const double start = BestMicroseconds(3, [] {
        Game game({.splash = true, .begins = true});
        game.ui.SetScreen({1080, 1920});
        game.Frame(1 / 60.0f);
        game.ui.ForEachSeen([](const Seen&) {});
    });
    figures.Add("from the start until the first picture", start / 1000, "ms", 75);

    Game game;
    double slowest = 0;
    int frames = 0;
    const Running filling =
        game.scene.Run(game.bootstrap->resources.EnsurePoolCapacityBatchAsync({{"Ore/Ore.prefab", 3000}}, 100));
    for (; filling.IsRunning(); ++frames)
        slowest = std::max(slowest, BestMicroseconds(1, [&] { game.Frame(1 / 60.0f); }));
    figures.Add("slowest frame while a pool of 3,000 ores fills", slowest / 1000, "ms", 16);
    // Counts game time, not real time: 90 frames make 1.5 s, however long they took.
    figures.Add("time until it is full", frames / 60.0, "s", 2);
}
