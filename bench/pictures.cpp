/*
 * Measures how many pictures a second can be drawn off screen. PicturesPerSecond fills one picture
 * after another, hands each to a drawing thread and times every round. OfScene feeds it with a
 * scene read from a file, while the town benchmark calls it with a running game.
 */
#include "Bench.h"
#include "app/Game.h"
#include "engine/gl/DrawThread.h"
#include "engine/gl/GameRenderer.h"
#include "engine/gl/OffScreen.h"
#include "pictures/Stage.h"

static constexpr int width = 540, height = 960;

double PicturesPerSecond(const PictureQuality& quality, const std::function<void(WorldPicture&, int)>& fill) {
    constexpr int pictures = 600;
    DrawThread thread([] {
        struct Drawing {
            // Declared before the renderer, so it is made first and destroyed last.
            OffScreen screen{width, height};
            GameRenderer renderer;
        };
        return [drawing = std::make_shared<Drawing>()](GamePicture& picture) {
            drawing->renderer.Draw(picture, width, height);
            drawing->screen.Finish();
        };
    });
    std::vector<double> durations;  // us, until the next picture could begin
    for (int i = 0; i < pictures; ++i)
        durations.push_back(BestMicroseconds(1, [&] {
            WorldPicture& world = thread.Next().world;
            world.quality = quality;
            fill(world, i);
            thread.Show();
        }));
    thread.Finish();
    std::ranges::sort(durations);
    // Takes the 61st shortest of 600 rounds, so slow outliers don't count. A duration of 10,000 us
    // gives 100 pictures/s.
    return 1e6 / durations[pictures / 10];  // while the machine was free
}

// A crowded town and a mine in medium quality.
static double OfScene(const std::string& scene) {
    Game game;
    game.bootstrap->graphicsQuality.SetPreset(GraphicsQualityPreset::Medium);
    Stage stage("bench/scenes/" + scene + ".txt", {game.looks, game.clips, game.effects, game.palette}, "");
    return PicturesPerSecond(game.visuals.quality, [&](WorldPicture& world, int i) {
        // The scene's time moves by 1/60 s per picture, however long drawing takes. Without the
        // cast, 540 / 960 would be 0 instead of 0.5625.
        stage.Show(world, i / 60.0f, static_cast<float>(width) / height);
    });
}

void MeasurePictures(Figures& figures) {
    figures.Add("the town in software, 540 x 960", OfScene("town"), "pictures/s", 100, Figures::Better::High);
    figures.Add("a mine in software, 540 x 960", OfScene("mine"), "pictures/s", 80, Figures::Better::High);
}
