// Measures how much memory a game takes that is seen and heard, while somebody with everything digs for an hour, now in
// the town, now in one of the mines.
#include <cstdlib>

#include "Bench.h"
#include "FullTown.h"
#include "TempFolder.h"
#include "app/GameView.h"
#include "data/names/MineType.h"
#include "devtools/CheatActions.h"
#include "devtools/MemoryProfiler.h"
#include "engine/Files.h"
#include "engine/Speakers.h"
#include "engine/gl/DrawThread.h"
#include "engine/gl/GameRenderer.h"
#include "engine/gl/OffScreen.h"
#include "ingame/InGamePhase.h"
#include "mine/TeleportCave.h"

namespace {

constexpr int width = 540, height = 960;

// With a screen that nobody sees, and speakers that nobody hears.
class Show {
public:
    explicit Show(const TempFolder& folder) : game({.data = folder.path, .begins = true}) {
        game.scene.log = [](const std::string&) {};
        game.ui.SetScreen({width, height});
    }

    void Play(int seconds) {
        for (int i = 0; i < seconds * 60; ++i) {
            game.Frame(1 / 60.0f);
            speakers.Play(game.soundStage);
            if (i % 300) continue;
            view.Show(thread.Next());
            thread.Show();
        }
    }

    Game game;

private:
    GameView view{game};
    Speakers speakers{"content/sound"};
    DrawThread thread{[] {
        struct Drawing {
            OffScreen screen{width, height};
            GameRenderer renderer;
        };
        return [drawing = std::make_shared<Drawing>()](GamePicture& picture) {
            drawing->renderer.Draw(picture, width, height);
            drawing->screen.Finish();
        };
    }};
};

void Dig(Show& show, MineType mine, int minutes) {
    auto& phase = static_cast<InGamePhase&>(show.game.scene.services.Get<InGameOrder>());
    const auto goThrough = [&](const TeleportCave& cave) {
        phase.World().Player->TeleportTo(cave.Beacon().Object().WorldPosition(), {});
        show.Play(5);
    };
    if (mine != MineType::None) goThrough(phase.World().Town->GetTeleport(mine));
    for (int i = 0; i < minutes * 6; ++i) {
        BringOre(phase, 3);
        CheatActions(phase.Access()).Execute({.action = CheatAction::BreakCurrentMineRocks});
        show.Play(10);
    }
    if (mine != MineType::None) goThrough(*phase.World().GetMineLayout(mine)->GetTeleportExit(1));
}

}  // namespace

void MeasureMemory(Figures& figures) {
    setenv("ALSOFT_DRIVERS", "null", 1);
    const TempFolder folder;
    {
        Game game({.data = folder.path, .begins = true});
        game.scene.log = [](const std::string&) {};
        for (int i = 0; i < 600; ++i) game.Frame(1 / 60.0f);
        OwnEverything(game.bootstrap->userCache);
        game.Quit();
    }
    Show show(folder);
    show.Play(10);
    for (int round = 0; round < 3; ++round) {
        for (const MineType mine : {MineType::None, MineType::Bronze, MineType::Silver, MineType::Gold})
            Dig(show, mine, 5);
        // What lies in files, such as a renderer in software, the system can drop at any time.
        const std::string status = ReadFile("/proc/self/status").value();
        static constexpr const char* names[] = {"memory after 20 minutes of town and mines, seen and heard", "after 40",
                                                "after an hour"};
        // A quarter of it is ore: all rocks near him break at once, and nobody takes what falls out.
        figures.Add(names[round], MemoryProfiler::ReadRssMemory(status, "RssAnon"), "MB", 190);
        figures.Add("with all libraries", MemoryProfiler::ReadRssMemory(status), "MB");
    }
}
