// Measures a player's game near the end of his journey: the town is full, everybody works, and three mines are open.
#include "Bench.h"
#include "Fingerprint.h"
#include "FullTown.h"
#include "TempFolder.h"
#include "data/names/MineType.h"
#include "ingame/InGamePhase.h"
#include "mine/MineLayout.h"
#include "mine/MineRoom.h"
#include "mine/TeleportCave.h"

namespace {

struct FullTown {
    FullTown() {
        Start();
        OwnEverything(game->bootstrap->userCache);
        game->Quit();
        Start();
        LitterMines();
        for (int i = 0; i < 5; ++i) PlayMinute([&] { PlayFrame(); });  // until most things have been made once
    }
    ~FullTown() { game->Quit(); }

    void PlayFrame() { game->Frame(1 / 60.0f); }
    void PlayMinute(auto playFrame) {
        BringOre(game->scene.services.Get<InGameOrder>(), 20);
        for (int i = 0; i < 3600; ++i) playFrame();
    }
    const BrannicManager& World() const {
        return static_cast<InGamePhase&>(game->scene.services.Get<InGameOrder>()).World();
    }

    const TempFolder folder;
    std::unique_ptr<Game> game;

private:
    void Start() {
        game.reset();
        game = std::make_unique<Game>(GameSetup{.data = folder.path, .begins = true});
        game->scene.log = [](const std::string&) {};
        game->ui.SetScreen({1080, 1920});
        for (int i = 0; i < 600; ++i) PlayFrame();
    }
    void LitterMines() {
        constexpr std::pair<MineType, OreType> mines[] = {
            {MineType::Bronze, OreType::Bronze}, {MineType::Silver, OreType::Silver}, {MineType::Gold, OreType::Gold}};
        for (const auto& [mine, ore] : mines) {
            MineRoom& room = *World().GetMineLayout(mine)->GetRoom(1);
            for (int i = 0; i < 167; ++i) {
                const Vector3 impulse{game->random.Between(-1, 1), 1, game->random.Between(-1, 1)};
                room.Loot().DropOre(ore, room.ContainerCreatePoint() + Vector3{0, 1, 0}, impulse);
            }
        }
    }
};

}  // namespace

void MeasureTown(Figures& figures) {
    // The same minute is played in three games, and the best of each frame counts.
    std::optional<FullTown> town;
    std::vector<double> frames(3600, INFINITY);
    int asking = 0;
    for (int run = 0; run < 3; ++run) {
        town.emplace();
        asking = 0;
        town->PlayMinute([&, frame = frames.begin()]() mutable {
            const long before = MemoryRequests();
            *frame = std::min(*frame, BestMicroseconds(1, [&] { town->PlayFrame(); }));
            ++frame;
            asking += MemoryRequests() != before;
        });
    }
    std::ranges::sort(frames);
    figures.Add("a frame of the full town, three mines, 500 ores: median", frames[1800] / 1000, "ms", 0.03);
    figures.Add("the slowest of a minute", frames.back() / 1000, "ms", 0.25);
    // Each second, one writes down how long he has played. In the others something begins, a wish or a sale: the more
    // customers buy, the more there are.
    figures.Add("frames of it that ask for memory", asking / 36.0, "%", 8);
    Game& game = *town->game;
    game.bootstrap->graphicsQuality.SetPreset(GraphicsQualityPreset::Medium);
    game.ui.SetScreen({540, 960});
    const auto drawFrom = [&](const char* name, Vector3 place) {
        town->World().Player->TeleportTo(place, {});
        for (int i = 0; i < 300; ++i) town->PlayFrame();  // until the camera is there
        const double speed =
            PicturesPerSecond(game.visuals.quality, [&](WorldPicture& picture, int) { game.visuals.Show(picture); });
        figures.Add(name, speed, "pictures/s", 100, Figures::Better::High);
    };
    drawFrom("it is seen from the market", town->World().Town->GetPoint("ShopFocusPoint1")->WorldPosition());
    drawFrom("it is seen from the silver mine",
             town->World().Town->GetTeleport(MineType::Silver).Out().WorldPosition());
    const double hour = BestMicroseconds(1, [&] {
        for (int minute = 0; minute < 60; ++minute) town->PlayMinute([&] { town->PlayFrame(); });
    });
    figures.Add("an hour of it", hour / 1e6, "s", 10);
    figures.AddFingerprint("fingerprint of the town after it", FingerprintOf(game));
}
