#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <atomic>
#include <random>

#include "TempFolder.h"
#include "engine/Files.h"
#include "save/LargeGame.h"
#include "save/UserDataStore.h"

namespace fs = std::filesystem;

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

// Cut off, changed, emptied or gone: whatever happens to one file, the next start finds all that was saved.
TEST(Saving, SurvivesAnyDamageToOneFile) {
    const TempFolder temp;
    const SimpleDefaults defaults;
    const SaveSetup setup{temp.path / "saves", [](const std::string&) {}};
    const auto recursively = fs::copy_options::recursive;
    {
        UserDataStore store(defaults, setup);
        Set(store, 7);
        store.Flush(true);
    }
    fs::copy(setup.folder, temp.path / "whole", recursively);
    const std::string key = ReadFile(temp.path / "saves.key").value();
    std::vector<fs::path> files{"../saves.key", "../saves.key.copy"};
    for (const auto& entry : fs::recursive_directory_iterator(setup.folder))
        if (entry.is_regular_file()) files.push_back(fs::relative(entry.path(), setup.folder));
    std::mt19937 random(1);
    for (int damage = 0; damage < 300; ++damage) {
        fs::remove_all(setup.folder);
        fs::copy(temp.path / "whole", setup.folder, recursively);
        for (const char* name : {"saves.key", "saves.key.copy"}) WriteFile(temp.path / name, key);
        const fs::path file = setup.folder / files[random() % files.size()];
        std::string bytes = ReadFile(file).value();
        const int kind = random() % 4;
        if (kind == 0) bytes.resize(random() % bytes.size());
        if (kind == 1) bytes[random() % bytes.size()] ^= 1 << random() % 8;
        if (kind == 2) std::fill_n(bytes.begin() + random() % (bytes.size() / 2), bytes.size() / 2, '\0');
        WriteFile(file, bytes);
        if (kind == 3) fs::remove(file);

        const UserDataStore store(defaults, setup);
        ASSERT_FALSE(store.HasLostSave()) << file << ", kind " << kind;
        ASSERT_EQ(store.Data().exp, 7) << file << ", kind " << kind;
        ASSERT_EQ(store.Data().beaconGold_CashCounter, 7) << file << ", kind " << kind;
        ASSERT_EQ(store.Data().droppedOres.Size(), 1u) << file << ", kind " << kind;
        ASSERT_EQ(store.Data().usedMineRooms.Size(), 1u) << file << ", kind " << kind;
    }
}
