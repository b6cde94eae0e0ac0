#include "Bench.h"
#include "app/Game.h"
#include "engine/gl/DrawThread.h"
#include "engine/gl/GameRenderer.h"
#include "engine/gl/OffScreen.h"
#include "pictures/Stage.h"

// How many pictures of a crowded town and of a mine are drawn in a second in medium quality, while another thread fills
// them.

static double PicturesPerSecond(const std::string& scene) {
    constexpr int width = 540, height = 960, pictures = 600;
    Game game;
    game.bootstrap->graphicsQuality.SetPreset(GraphicsQualityPreset::Medium);
    Stage stage("bench/scenes/" + scene + ".txt", {game.looks, game.clips, game.effects, game.palette}, "");
    DrawThread thread([] {
        struct Drawing {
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
            world.quality = game.visuals.quality;
            stage.Show(world, i / 60.0f, static_cast<float>(width) / height);
            thread.Show();
        }));
    thread.Finish();
    std::ranges::sort(durations);
    return 1e6 / durations[pictures / 10];  // while the machine was free
}

void MeasurePictures(Figures& figures) {
    figures.Add("the town in software, 540 x 960", PicturesPerSecond("town"), "pictures/s", 60, Figures::Better::High);
    figures.Add("a mine in software, 540 x 960", PicturesPerSecond("mine"), "pictures/s", 60, Figures::Better::High);
}
