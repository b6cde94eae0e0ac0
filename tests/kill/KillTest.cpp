#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/ptrace.h>
#include <sys/syscall.h>
#include <sys/wait.h>

#include <atomic>
#include <random>

#include "Nobody.h"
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

// Whatever a start finds must be one whole moment.
static void ExpectWhole(UserDataRuntime& found) {
    EXPECT_EQ(found.sessionIndex, found.exp);
    EXPECT_EQ(found.beaconGold_CashCounter, found.exp);
    EXPECT_EQ((found.rocksByRoom[{MineType::Bronze, 0}][0].currentHp), found.exp);
    EXPECT_EQ((found.droppedOres[{MineType::Bronze, 0, 0}].oreType), static_cast<OreType>(found.exp));
}

static std::atomic<int>* NewSharedNumber() {
    return static_cast<std::atomic<int>*>(
        mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
}

// Kills a real process that saves without pause, again and again. No start finds a moment before the last one that was
// known to be written.
TEST(Saving, SurvivesAKillAtAnyMoment) {
    const TempFolder temp;
    const SimpleDefaults defaults;
    const SaveSetup setup{temp.path / "saves", [](const std::string& line) { ADD_FAILURE() << line; }};
    auto* const written = NewSharedNumber();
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
        ExpectWhole(found);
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
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(setup.folder))
        if (entry.is_regular_file()) files.push_back(fs::relative(entry.path(), setup.folder));
    std::mt19937 random(1);
    for (int damage = 0; damage < 300; ++damage) {
        fs::remove_all(setup.folder);
        fs::copy(temp.path / "whole", setup.folder, recursively);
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

static bool ChangesTheDisk(std::uint64_t systemCall) {
    constexpr std::uint64_t all[] = {SYS_write,  SYS_fsync,  SYS_unlinkat, SYS_renameat2,
#ifdef SYS_rename
                                     SYS_rename, SYS_unlink, SYS_mkdir};
#else  // not on every machine
                                     SYS_renameat, SYS_mkdirat};
#endif
    return std::ranges::count(all, systemCall) > 0;
}

// Runs `play` in a process of its own, and cuts its power before the `step`th time that it changes something on the
// disk. Returns whether it came so far.
static bool CutAt(int step, const std::function<void()>& play) {
    const pid_t child = fork();
    if (child == 0) {
        if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(1);
        raise(SIGSTOP);
        play();
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    if (!WIFSTOPPED(status)) return false;
    ptrace(PTRACE_SETOPTIONS, child, nullptr, PTRACE_O_TRACESYSGOOD | PTRACE_O_TRACECLONE | PTRACE_O_EXITKILL);
    ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
    for (;;) {
        const pid_t thread = waitpid(-1, &status, __WALL);
        if (thread == child && (WIFEXITED(status) || WIFSIGNALED(status))) return WIFSIGNALED(status);
        if (!WIFSTOPPED(status)) continue;
        const int signal = WSTOPSIG(status);
        const bool isCall = signal == (SIGTRAP | 0x80);
        __ptrace_syscall_info call{};
        if (isCall) ptrace(PTRACE_GET_SYSCALL_INFO, thread, sizeof call, &call);
        if (call.op == PTRACE_SYSCALL_INFO_ENTRY && ChangesTheDisk(call.entry.nr) && step-- == 0)
            ::kill(child, SIGKILL);
        const bool isOwn = isCall || signal == SIGTRAP || signal == SIGSTOP;
        ptrace(PTRACE_SYSCALL, thread, nullptr, isOwn ? 0 : signal);
    }
}

// While the game saves, one of its two places begins to refuse; or it has done so since before the first save. Whenever
// the game is cut off, each later start finds the last moment: with that place as it is then, with the other one
// refusing in its stead, and with both.
TEST(Saving, SurvivesACutAtEveryStepWhileAPlaceRefuses) {
    const Nobody nobody;
    const SimpleDefaults defaults;
    auto* const written = NewSharedNumber();
    std::mt19937 random(1);
    constexpr int stride = 29;  // to try all of them takes ten minutes
    int cuts = 0;
    for (const char* place : {"", "copy"})
        for (const int rights : {0700, 0500, 0300, 0100, 0000})
            for (const bool isFirst : {false, true})
                for (int step = random() % stride;; step += stride) {
                    if (rights == 0 && (isFirst || *place == '\0')) break;  // then nobody knows what is there
                    const TempFolder temp;
                    const SaveSetup setup{temp.path / "saves", [](const std::string&) {}};
                    const fs::path refusing = setup.folder / place;
                    const auto save = [&](UserDataStore& store, int moment) {
                        Set(store, moment);
                        store.Flush(true);
                        ASSERT_TRUE(store.WaitUntilWritten());
                        *written = moment;
                    };
                    *written = 0;
                    if (isFirst) {
                        fs::create_directories(setup.folder / "copy");
                        fs::permissions(refusing, fs::perms(rights));
                    } else {
                        UserDataStore store(defaults, setup);
                        save(store, 1);
                    }
                    if (!isFirst && step % 2 == 0)  // as an earlier version left it
                        for (const char* state : {"state.save", "copy/state.save"}) fs::remove(setup.folder / state);
                    const bool isCut = CutAt(step, [&] {
                        UserDataStore store(defaults, setup);
                        save(store, *written + 1);
                        fs::permissions(refusing, fs::perms(rights));
                        save(store, *written + 1);
                        save(store, *written + 1);
                    });
                    SCOPED_TRACE("saves/" + std::string(place) + ", rights " + std::to_string(rights) + ", step " +
                                 std::to_string(step) + (isFirst ? ", first" : ""));
                    const auto start = [&] {
                        UserDataStore store(defaults, setup);
                        if (store.Data().exp > 0) ExpectWhole(store.Data());
                        EXPECT_GE(store.Data().exp, *written);
                        EXPECT_LE(store.Data().exp, *written + 1);
                        save(store, store.Data().exp + 1);
                    };
                    start();
                    start();
                    fs::permissions(refusing, fs::perms::owner_all);
                    const fs::path other = setup.folder / (*place ? "" : "copy");
                    fs::permissions(other, fs::perms(*place ? 0500 : rights));
                    start();
                    fs::permissions(other, fs::perms::owner_all);
                    start();
                    AllowAll(temp.path);
                    if (testing::Test::HasFailure()) return;
                    if (!isCut) break;
                    ++cuts;
                }
    EXPECT_GT(cuts, 50) << "or no program may watch another here";
    munmap(written, sizeof(std::atomic<int>));
}

// Of what a place was being given when the power failed, the disk may have kept any part.
TEST(Saving, SurvivesAPowerCutThatKeepsAnyPartOfWhatWasJustWritten) {
    const TempFolder temp;
    const SimpleDefaults defaults;
    const SaveSetup setup{temp.path / "saves", [](const std::string& line) { ADD_FAILURE() << line; }};
    const auto save = [&](int moment) {
        UserDataStore store(defaults, setup);
        Set(store, moment);
        store.Flush(true);
    };
    const auto copy = [](const fs::path& from, const fs::path& to) {
        fs::remove_all(to);
        fs::copy(from, to, fs::copy_options::recursive);
    };
    save(7);
    copy(setup.folder, temp.path / "before");
    save(8);
    copy(setup.folder, temp.path / "after");
    std::mt19937 random(1);
    for (int cut = 0; cut < 1000; ++cut) {
        const bool areCopiesWritten = random() % 2;
        copy(temp.path / (areCopiesWritten ? "after" : "before"), setup.folder);
        const char* place = areCopiesWritten ? "" : "copy";
        for (const auto& file : fs::directory_iterator(setup.folder / place))
            if (file.is_regular_file())
                fs::copy_file(temp.path / (random() % 2 ? "after" : "before") / place / file.path().filename(), file,
                              fs::copy_options::overwrite_existing);
        UserDataStore store(defaults, setup);
        ExpectWhole(store.Data());
        if (testing::Test::HasFailure()) return;
    }
}
