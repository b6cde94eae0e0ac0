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

static std::unique_ptr<Game> Start(const TempFolder& folder) {
    auto game = std::make_unique<Game>(GameSetup{.data = folder.path, .begins = true});
    game->scene.log = [](const std::string&) {};
    game->ui.SetScreen({1080, 1920});
    for (int i = 0; i < 600; ++i) game->Frame(1 / 60.0f);
    return game;
}

void MeasureTown(Figures& figures) {
    const TempFolder folder;
    auto game = Start(folder);
    OwnEverything(game->bootstrap->userCache);
    game->Quit();
    game.reset();
    game = Start(folder);

    auto& order = game->scene.services.Get<InGameOrder>();
    const BrannicManager& world = static_cast<InGamePhase&>(order).World();
    constexpr std::pair<MineType, OreType> mines[] = {
        {MineType::Bronze, OreType::Bronze}, {MineType::Silver, OreType::Silver}, {MineType::Gold, OreType::Gold}};
    for (const auto& [mine, ore] : mines) {
        MineRoom& room = *world.GetMineLayout(mine)->GetRoom(1);
        for (int i = 0; i < 167; ++i) {
            const Vector3 impulse{game->random.Between(-1, 1), 1, game->random.Between(-1, 1)};
            room.Loot().DropOre(ore, room.ContainerCreatePoint() + Vector3{0, 1, 0}, impulse);
        }
    }
    const auto playMinute = [&](auto frame) {
        BringOre(order, 20);
        for (int i = 0; i < 3600; ++i) frame();
    };
    for (int i = 0; i < 5; ++i) playMinute([&] { game->Frame(1 / 60.0f); });  // until most things have been made once
    std::vector<double> frames;
    int asking = 0;
    playMinute([&] {
        const long before = MemoryRequests();
        const double passed = BestMicroseconds(1, [&] { game->Frame(1 / 60.0f); });
        asking += MemoryRequests() != before;
        frames.push_back(passed);
    });
    std::ranges::sort(frames);
    figures.Add("a frame of the full town, three mines, 500 ores: median", frames[1800] / 1000, "ms", 0.04);
    figures.Add("the slowest of a minute", frames.back() / 1000, "ms", 0.4);
    figures.Add("frames of it that ask for memory", asking / 36.0, "%", 5);
    game->bootstrap->graphicsQuality.SetPreset(GraphicsQualityPreset::Medium);
    game->ui.SetScreen({540, 960});
    const auto drawFrom = [&](const char* name, Vector3 place) {
        world.Player->TeleportTo(place, {});
        for (int i = 0; i < 300; ++i) game->Frame(1 / 60.0f);  // until the camera is there
        const double speed =
            PicturesPerSecond(game->visuals.quality, [&](WorldPicture& picture, int) { game->visuals.Show(picture); });
        figures.Add(name, speed, "pictures/s", 100, Figures::Better::High);
    };
    drawFrom("it is seen from the market", world.Town->GetPoint("ShopFocusPoint1")->WorldPosition());
    drawFrom("it is seen from the silver mine", world.Town->GetTeleport(MineType::Silver).Out().WorldPosition());
    const double hour = BestMicroseconds(1, [&] {
        for (int minute = 0; minute < 60; ++minute) playMinute([&] { game->Frame(1 / 60.0f); });
    });
    figures.Add("an hour of it", hour / 1e6, "s", 12);
    figures.AddFingerprint("fingerprint of the town after it", FingerprintOf(*game));
    game->Quit();
}
