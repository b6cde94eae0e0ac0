/*
 * Times how long a frame is held up by saving a large game completely, and then how long loading
 * it takes from the same folder.
 */
#include "Bench.h"
#include "TempFolder.h"
#include "save/LargeGame.h"
#include "save/UserDataStore.h"

// What a player who has played for months notices of his saves.
void MeasureSaving(Figures& figures) {
    const TempFolder temp;
    SimpleDefaults defaults;
    defaults.data = LargeGame();
    const SaveSetup setup{temp.path / "saves", [](const std::string& problem) { std::puts(problem.c_str()); }};
    {
        UserDataStore store(defaults, setup);
        double best = 1e9;
        for (int run = 0; run < 30; ++run) {
            // An earlier run's writing must be over, or it would overlap with the next
            // measurement.
            store.WaitUntilWritten();
            store.MarkProgressionDirty();
            store.MarkShopStateDirty();
            store.MarkDropsDirty();
            store.MarkAnalyticsDirty();
            for (const auto& room : store.Data().usedMineRooms) store.MarkRoomDirty(room.mineType, room.roomIndex);
            // Only Flush is on the clock; the waiting and marking above aren't.
            best = std::min(best, BestMicroseconds(1, [&] { store.Flush(true); }));
        }
        figures.Add("saving all of a large game: what the frame pays", best / 1000, "ms", 4);
    }
    // The temporary store is destroyed within each run, so its end is timed along with the
    // loading.
    const double load = BestMicroseconds(30, [&] { UserDataStore(defaults, setup); });
    figures.Add("loading a large game", load / 1000, "ms", 50);
}
