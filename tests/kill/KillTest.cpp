#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <atomic>
#include <random>

#include "TempFolder.h"
#include "save/LargeGame.h"
#include "save/UserDataStore.h"

// One moment of a game, in every file.
static void Set(UserDataStore& store, int moment) {
    UserDataRuntime& data = store.Data();
    store.EnsureRoomMaterialized(MineType::Bronze, 0);
    data.exp = data.sessionIndex = data.beaconGold_CashCounter = moment;
    data.rocksByRoom[{MineType::Bronze, 0}][0].currentHp = moment;
    data.droppedOres[{MineType::Bronze, 0, 0}].oreType = static_cast<OreType>(moment);
    store.MarkProgressionDirty();
    store.MarkShopStateDirty();
    store.MarkDropsDirty();
    store.MarkAnalyticsDirty();
    store.MarkRoomDirty(MineType::Bronze, 0);
}

// Kills a real process that saves without pause, again and again. Whatever the next start finds must be one whole
// moment, and none before the last one that was known to be written.
TEST(Saving, SurvivesAKillAtAnyMoment) {
    const TempFolder temp;
    const SimpleDefaults defaults;
    const SaveSetup setup{temp.path / "saves", [](const std::string& line) { ADD_FAILURE() << line; }};
    auto* const written = static_cast<std::atomic<int>*>(
        mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    std::mt19937 random(1);
    int betweenTwo = 0;
    for (int kill = 0; kill < 250; ++kill) {
        const int writtenBefore = *written;
        const pid_t child = fork();
        if (child == 0) {
            UserDataStore store(defaults, setup);
            for (int moment = store.Data().exp + 1;; ++moment) {
                Set(store, moment);
                store.Flush(true);
                if (store.WaitUntilWritten()) *written = moment;
            }
        }
        while (*written == writtenBefore && waitpid(child, nullptr, WNOHANG) == 0) usleep(50);
        usleep(random() % 1'000);
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        UserDataStore store(defaults, setup);
        UserDataRuntime& found = store.Data();
        ASSERT_GE(found.exp, *written);
        ASSERT_LE(found.exp, *written + 1);
        ASSERT_EQ(found.sessionIndex, found.exp);
        ASSERT_EQ(found.beaconGold_CashCounter, found.exp);
        ASSERT_EQ((found.rocksByRoom[{MineType::Bronze, 0}][0].currentHp), found.exp);
        ASSERT_EQ((found.droppedOres[{MineType::Bronze, 0, 0}].oreType), static_cast<OreType>(found.exp));
        betweenTwo += found.exp > *written;
        *written = found.exp;
    }
    EXPECT_GT(betweenTwo, 0) << "no kill ever fell between the copies and the files";
    munmap(written, sizeof(std::atomic<int>));
}
