// Measures a mine in which somebody has worked: half of the rocks are left, and 300 ores lie about.
#include "Bench.h"
#include "FakeInGameOrder.h"
#include "app/Game.h"
#include "data/ResourceKey.h"
#include "data/names/MineType.h"
#include "mine/MineLayout.h"

namespace {

// Is the game and its InGameOrder in one, so that the mine's questions about the player and its
// news of ores end up here, without an in-game phase.
struct WorkedMine : Game, FakeInGameOrder {
    WorkedMine() {
        // Comes before the mine is built, so that whatever looks for the order meanwhile finds it.
        scene.services.Register<InGameOrder>(*this);
        auto& resources = bootstrap->resources;
        mine = resources.Get<MineLayout>(ResourceKey::LAYOUT_MINE_MINELAYOUT);
        mine->Build(MineType::Bronze, *resources.GetMineLayoutDesignData(MineType::Bronze),
                    [](UnlockBeacon) { return UnlockPaymentType::Gold; });
        mine->Initialize(*this);
    }
    void PlayFrame() {
        mine->Tick(1 / 60.0f);
        // Goes by index and reads the size anew each time, since an ore that registers or
        // unregisters during a tick would invalidate iterators.
        for (std::size_t i = 0; i < ores.size(); ++i) ores[i]->Tick(1 / 60.0f);
        Frame(1 / 60.0f);
    }
    Vector3 GetMinePlayerPosition() override { return {6, 0, 9}; }
    void RegisterOre(Ore& ore) override { ores.push_back(&ore); }
    void UnRegisterOre(Ore& ore) override { std::erase(ores, &ore); }

    MineLayout* mine = nullptr;
    // Not owned; an ore is listed from RegisterOre until UnRegisterOre.
    std::vector<Ore*> ores;
};

}  // namespace

void MeasureMine(Figures& figures) {
    WorkedMine game;
    game.mine->SetFocusRoom(1);
    double slowest = 0;
    // The filling can't be repeated, so each frame is timed once and the worst is kept.
    for (int i = 0; i < 300; ++i) slowest = std::max(slowest, BestMicroseconds(1, [&] { game.PlayFrame(); }));
    figures.Add("slowest frame while the next room of a mine is filled", slowest / 1000, "ms", 16);

    // Adds to the ores that already lie there: 300 first, then 4,700 more make the 5,000 of the
    // last figure.
    const auto litter = [&](int ores) {
        auto& loot = game.mine->GetRoom(1)->Loot();
        const Vector3 middle = game.mine->GetRoom(1)->ContainerCreatePoint();
        for (int i = 0; i < ores; ++i)
            loot.DropOre(OreType::Bronze, middle + Vector3{0, 1, 0},
                         {game.random.Between(-1, 1), 1, game.random.Between(-1, 1)});
        // Five seconds off the clock, in which the ores can fall and settle.
        for (int i = 0; i < 300; ++i) game.PlayFrame();
        std::vector<double> frames;
        // With 1,001 frames, index 500 is the exact median, with 500 on either side.
        for (int i = 0; i < 1001; ++i) frames.push_back(BestMicroseconds(1, [&] { game.PlayFrame(); }));
        std::ranges::sort(frames);
        return std::pair(frames[500] / 1000, frames.back() / 1000);
    };
    const auto [median, longest] = litter(300);
    figures.Add("a frame in a mine with 300 ores about: median", median, "ms", 0.01);
    figures.Add("the slowest of a thousand", longest, "ms", 1);
    figures.Add("the same with 5,000 ores: median", litter(4700).first, "ms", 0.045);
}
