/*
 * Runs UserDataStore against a real folder on disk and checks what a player would find after
 * quitting, crashing, damaging files, swapping folders or filling the disk. The usual path is to
 * start a store, change its Data, mark the part that changed, Flush, close the store, alter the
 * files, then start again and compare. Saved files lie in the folder itself and a second time in
 * its subfolder "copy", and many cases turn on which of the two counts. Only one store may be open
 * on a folder at a time, so the order of closing and starting matters throughout.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>

#include <fstream>
#include <thread>

#include "Nobody.h"
#include "TempFolder.h"
#include "engine/Cryptography.h"
#include "engine/Files.h"
#include "engine/Gzip.h"
#include "save/LargeGame.h"
#include "save/UserDataStore.h"

namespace fs = std::filesystem;

// Each Store is a start of the game.
class UserDataStoreTest : public testing::Test {
protected:
    // Begins with the defaults and the folder as they are at this moment, so a test can change
    // either between two starts. Throws if another store stays open on the folder.
    std::unique_ptr<UserDataStore> Start() { return std::make_unique<UserDataStore>(defaults, setup); }

    // What the game finds after it was quit and started again.
    UserDataRuntime AfterRestart(std::unique_ptr<UserDataStore> store) {
        // Closes the old store first, because a second one on the same folder would be refused
        // while the first is alive.
        store.reset();
        return Start()->Data();
    }

    // Flips the lowest bit of the middle byte, so the size stays the same and only the content is
    // wrong: in a file of 101 bytes it is the byte at offset 50. An empty file has no such byte,
    // so the write fails and the assertion reports it.
    static void Damage(const fs::path& file) {
        std::fstream bytes(file, std::ios::in | std::ios::out | std::ios::binary);
        bytes.seekp(static_cast<long>(fs::file_size(file)) / 2);
        // peek doesn't move the position, so the write below hits the byte that was just read.
        const char changed = static_cast<char>(bytes.peek() ^ 1);
        bytes.write(&changed, 1);
        ASSERT_TRUE(bytes) << file;
    }

    // As earlier versions did, with a pass phrase that they kept beside the folder.
    void LockWithOwnPhrase() {
        // Takes each file out of the present lock, locks it again with a random phrase, and
        // rebuilds state.save and the copies to match. The store must be closed, and its files
        // must be readable with the present phrase.
        const std::string phrase = ToBase64(RandomBytes(32));
        SecretBox own(phrase);
        PassPhrase now("");
        OrderedMap<std::string, std::string> sums;
        // Looks at the folder itself only; "copy" is no regular file and is skipped. The old
        // state.save is left out because its sums would no longer fit, and a new one is written
        // below.
        for (const auto& file : fs::directory_iterator(folder)) {
            if (!file.is_regular_file() || file.path().stem() == "state") continue;
            WriteFile(file, own.Lock(*now.Open(*ReadFile(file))));
            // The sum is taken from the locked bytes as they now lie on the disk, so it has to
            // come after the write. Its key is the name without extension, such as
            // "userProgression".
            sums[file.path().stem()] = Md5(*ReadFile(file));
        }
        SaveFile state;
        state.Save("sums", sums);
        WriteFile(folder / "state.save", own.Lock(Compress(state.ToBytes())));
        // Runs last, so that the copies are locked with the same phrase and include the new
        // state.save. Copies left in the old lock could still be opened without the key.
        for (const auto& file : fs::directory_iterator(folder))
            if (file.is_regular_file()) fs::copy(file, folder / "copy", fs::copy_options::overwrite_existing);
        WriteFile(folder.string() + ".key", phrase + phrase + phrase);
    }

    // Looks for a part of a line in all that was logged since the last log.clear().
    bool HasLogged(const std::string& text) const {
        return std::ranges::any_of(log, [&](const std::string& line) { return line.find(text) != std::string::npos; });
    }

    // Stands before folder and setup because members are initialized in the order of their
    // declaration and both depend on it.
    TempFolder temp;
    fs::path folder = temp.path / "saves";
    std::vector<std::string> log;
    // The function holds a pointer to the fixture, so every store made with it, or with setup.log
    // for another folder, writes to the same log.
    SaveSetup setup{folder, [this](const std::string& line) { log.push_back(line); }};
    // What a game has when nothing is saved. Tests that need to tell saved data from defaults
    // change this between two starts.
    SimpleDefaults defaults;
};

TEST_F(UserDataStoreTest, FindsAllThatWasSaved) {
    defaults.data = LargeGame();
    auto store = Start();
    store->MarkAllRockRoomsDirty();
    store->Flush(true);
    const UserDataRuntime saved = store->Data();
    // With empty defaults, the large game can only come from the files at the next start.
    defaults.data = {};
    EXPECT_EQ(AfterRestart(std::move(store)), saved);
    // front() on an empty log would be undefined, but the message is evaluated only when the
    // expectation fails, and then there is a line.
    EXPECT_TRUE(log.empty()) << log.front();
}

TEST_F(UserDataStoreTest, WritesAfter90SecondsWithSomethingUnsavedOrSoonerOnRequest) {
    const auto store = Start();
    EXPECT_FALSE(store->Tick(1000));  // nothing is unsaved, so no time passes
    store->MarkAnalyticsDirty();
    EXPECT_FALSE(store->Tick(1000));  // counters alone cause no write
    // From here time counts: 60 + 20 = 80 seconds stay below 90. The request then sets a wait of
    // 5, which 4 + 1 fills at 85 seconds in all, so the true below comes from the request and not
    // from the 90 seconds.
    store->MarkProgressionDirty();
    EXPECT_FALSE(store->Tick(60));
    EXPECT_FALSE(store->Tick(20));
    store->RequestFlushSoon(5);
    EXPECT_FALSE(store->Tick(4));
    store->RequestFlushSoon(5);  // does not begin anew
    EXPECT_TRUE(store->Tick(1));
    // Tick only tells that a write is due; it goes on saying so until Flush.
    EXPECT_TRUE(store->Tick(0));
    store->Flush(false);
    EXPECT_FALSE(store->Tick(1000));
}

TEST_F(UserDataStoreTest, FillsARoomOnceAndKeepsItsState) {
    auto store = Start();
    // Neither a mine of type None nor a negative room number may create a room.
    store->EnsureRoomMaterialized(MineType::None, 0);
    store->EnsureRoomMaterialized(MineType::Gold, -1);
    EXPECT_TRUE(store->Data().usedMineRooms.IsEmpty());
    store->EnsureRoomMaterialized(MineType::Gold, 3);
    // A fresh rock here has 10, so 4 shows whether the room was loaded or filled anew. The change
    // is made before the first Flush of the room and is saved with it, without a mark of its own.
    store->Data().rocksByRoom[{MineType::Gold, 3}][0].currentHp = 4;
    store->Flush(false);
    // The assignment below calls Start() before it lets go of the old store, so without this reset
    // two stores would be open at once and the new one would throw.
    store.reset();
    store = Start();
    store->EnsureRoomMaterialized(MineType::Gold, 3);
    // The inner parentheses are needed: the preprocessor would take the comma inside the braces
    // for one between the macro's arguments.
    EXPECT_EQ((store->Data().rocksByRoom[{MineType::Gold, 3}][0].currentHp), 4);
}

TEST_F(UserDataStoreTest, LearnsNewPlacesButKeepsTheStateOfKnownOnes) {
    defaults.data.places = {{PlaceType{1}, 0}};
    auto store = Start();
    store->Data().places[PlaceType{1}] = 2;
    store->MarkProgressionDirty();
    store->Flush(false);
    store.reset();
    // Place 1 is saved with 2 and keeps it against the default 0. Place 2 isn't in the save, so it
    // comes in with its default 1.
    defaults.data.places = {{PlaceType{1}, 0}, {PlaceType{2}, 1}};
    EXPECT_EQ(Start()->Data().places, (OrderedMap<PlaceType, int>{{PlaceType{1}, 2}, {PlaceType{2}, 1}}));
}

TEST_F(UserDataStoreTest, OneDamagedFileCostsNothing) {
    auto store = Start();
    store->Data().exp = 70;
    store->EnsureRoomMaterialized(MineType::Gold, 3);
    store->MarkProgressionDirty();
    store->Flush(true);
    store.reset();
    // The header, the progression and one room, which is room 3 of the gold mine. Only the file in
    // the folder is harmed and its copy stays whole, so each start has to take that one part from
    // the copy and name it in the log.
    for (const auto& file : {"userDataHeader", "userProgression", "userRocks_m2_r3"}) {
        log.clear();
        Damage(folder / (std::string(file) + ".save"));
        store = Start();
        EXPECT_EQ(store->Data().exp, 70);
        EXPECT_EQ(store->Data().usedMineRooms.Size(), 1);
        EXPECT_TRUE(HasLogged(file));
        store.reset();
        log.clear();
        // The start before has put the good copy back in place, so this one has nothing to report.
        store = Start();  // and it is whole again
        EXPECT_TRUE(log.empty());
        store.reset();
    }
}

TEST_F(UserDataStoreTest, ARoomThatIsLostBeginsAnewAndAllElseStays) {
    auto store = Start();
    store->Data().exp = 70;
    store->EnsureRoomMaterialized(MineType::Gold, 3);
    // Lowered to 0 so that the 10 found at the end proves the rock is new and not read from some
    // remaining file.
    store->Data().rocksByRoom[{MineType::Gold, 3}][0].currentHp = 0;
    store->MarkProgressionDirty();
    store->Flush(true);
    store.reset();
    // With the file and its copy both damaged there is no source left for this room. A room costs
    // only itself, unlike the progression, without which the whole save is put aside.
    Damage(folder / "userRocks_m2_r3.save");
    Damage(folder / "copy" / "userRocks_m2_r3.save");
    store = Start();
    EXPECT_EQ(store->Data().exp, 70);
    EXPECT_TRUE(store->HasLostPart());
    store->EnsureRoomMaterialized(MineType::Gold, 3);
    EXPECT_EQ((store->Data().rocksByRoom[{MineType::Gold, 3}][0].currentHp), 10);
    EXPECT_TRUE(fs::exists(folder / "userRocks_m2_r3.unreadable"));
}

TEST_F(UserDataStoreTest, KeepsWhatItCanNotUseAndSaysWhy) {
    const auto damageProgression = [&] {
        Damage(folder / "userProgression.save");
        Damage(folder / "copy" / "userProgression.save");
    };
    // Each case pairs a way to make the save unusable with the words the log must hold. The harm
    // is done to the copies as well, or the store would go on with them.
    const std::vector<std::pair<std::function<void()>, std::string>> cases{
        {damageProgression, "userProgression: it was changed from outside"},
        {[&] {
             LockWithOwnPhrase();
             // Without the key neither the files nor the copies can be opened, though their
             // content is undamaged.
             fs::remove(folder.string() + ".key");
         },
         "another game"},
        {[&] {
             for (const auto& file : {"userDataHeader.save", "copy/userDataHeader.save"})
                 fs::resize_file(folder / file, 1 << 25);
         },
         "too large"},
        {[&] {
             for (const auto& file : {"userDataHeader.save", "copy/userDataHeader.save"})
                 fs::resize_file(folder / file, 0);
         },
         "userDataHeader: it was changed from outside"},
        {[&] {
             SaveFile header;
             header.Save("version", 14);
             // Written through SaveFolder, so that lock and sums are right and the version is the
             // only thing to object to. A file put there by hand would be reported as changed from
             // outside.
             SaveFolder saved(setup);
             saved.Mend(saved.ReadAll());
             saved.Write({{"userDataHeader", header.ToBytes()}});
         },
         "version 14"},
    };
    // Runs on through the cases, as each leaves one more folder beside the saves:
    // saves-unreadable-1, saves-unreadable-2 and so on. An earlier one must never be replaced.
    int number = 0;
    for (const auto& [harm, reason] : cases) {
        auto store = Start();
        store->Data().exp = 70;
        store->MarkProgressionDirty();
        store->Flush(true);
        store.reset();
        harm();
        // Cleared after the harm, so that the one line expected below can only come from the start
        // that follows.
        log.clear();
        store = Start();
        EXPECT_EQ(store->Data().exp, 0);
        EXPECT_TRUE(HasLogged(reason)) << reason << " / " << testing::PrintToString(log);
        EXPECT_EQ(log.size(), 1u) << testing::PrintToString(log);
        EXPECT_TRUE(fs::exists(folder.string() + "-unreadable-" + std::to_string(++number)));
    }
}

TEST_F(UserDataStoreTest, GoesOnWithTheCopiesIfAllFilesAreGone) {
    auto store = Start();
    store->Data().exp = 70;
    store->MarkProgressionDirty();
    store->Flush(true);
    store.reset();
    // The names are gathered into a vector first, because it is unspecified whether a directory
    // iterator notices files removed during the walk. state.save goes too; only the folder "copy"
    // remains.
    for (const auto& file : std::vector(fs::directory_iterator(folder), fs::directory_iterator()))
        if (file.is_regular_file()) fs::remove(file);
    EXPECT_EQ(Start()->Data().exp, 70);
    // The copies aren't just read: the start has also written the files anew from them.
    EXPECT_TRUE(fs::exists(folder / "userProgression.save"));
}

TEST_F(UserDataStoreTest, WhatItCanNotReadReplacesNothingThatWasPutAsideBefore) {
    // Both rounds lose the same room. The first leaves its remains under the plain name, the
    // second finds that name taken and has to add "-2".
    for (const char* name : {"userRocks_m2_r3.unreadable", "userRocks_m2_r3.unreadable-2"}) {
        auto store = Start();
        store->EnsureRoomMaterialized(MineType::Gold, 3);
        store->Flush(true);
        store.reset();
        for (const fs::path& place : {folder, folder / "copy"}) Damage(place / "userRocks_m2_r3.save");
        Start();
        EXPECT_TRUE(fs::exists(folder / name)) << name;
    }
}

TEST_F(UserDataStoreTest, LeavesTheFilesOfOthersAlone) {
    Start();
    // It ends in .save like the store's own files, but has a name the store doesn't know. It must
    // be neither reported as damaged nor put aside.
    std::ofstream(folder / "persistentValue.save") << "not ours";
    Start();
    EXPECT_TRUE(log.empty()) << log.front();
    EXPECT_TRUE(fs::exists(folder / "persistentValue.save"));
}

// The game may be killed while it saves for the first time: some copies are there, and nothing else.
TEST_F(UserDataStoreTest, BeginsAnewWithoutAWordIfTheFirstSaveWasNotFinished) {
    Start();
    for (const char* file : {"userDataHeader", "userProgression", "userShopState", "userMineDrops", "userAnalytics"})
        fs::remove(folder / (std::string(file) + ".save"));
    // Without the header the other copies make no save, so there is nothing to mourn and nothing
    // to log. With the header's copy in place the store would go on with the copies instead.
    fs::remove(folder / "copy" / "userDataHeader.save");
    Start();
    EXPECT_TRUE(log.empty()) << log.front();
}

// Killed amid the copies, a save leaves some that don't count, and must not count with the next save either.
TEST_F(UserDataStoreTest, ASaveThatWasNotFinishedNeverComesBack) {
    // The store is closed when the function ends, so the folder can be copied or renamed right
    // after a call.
    const auto save = [&](int exp) {
        const auto store = Start();
        store->Data().exp = exp;
        store->MarkProgressionDirty();
        store->Flush(true);
    };
    const fs::path before = temp.path / "before", after = temp.path / "after";
    const auto replace = fs::copy_options::overwrite_existing;
    save(70);
    fs::copy(folder, before, fs::copy_options::recursive);
    save(80);
    fs::rename(folder, after);
    fs::copy(before, folder, fs::copy_options::recursive);
    // Now the folder holds the whole save of 70, and of the save of 80 just one copy, as if the
    // game had been killed after the first copy was written.
    fs::copy_file(after / "copy/userProgression.save", folder / "copy/userProgression.save", replace);

    auto store = Start();
    EXPECT_EQ(store->Data().exp, 70);
    // The next save changes the counter and leaves exp at 70. If the stray copy with 80 were taken
    // for a part of this save, it would show up after the cut below.
    store->Data().beaconGold_CashCounter = 5;
    store->MarkProgressionDirty();
    store->MarkShopStateDirty();
    store->Flush(true);
    store.reset();
    // The files are cut off but the copies are complete, so this time they do count: the counter
    // must be 5 from the copy and exp 70, not 80.
    fs::copy_file(before / "userShopState.save", folder / "userShopState.save", replace);  // killed amid the files

    store = Start();
    EXPECT_EQ(store->Data().exp, 70);
    EXPECT_EQ(store->Data().beaconGold_CashCounter, 5);
}

// An earlier version wrote no more than a mark that the copies count, until the files were written, too.
TEST_F(UserDataStoreTest, GoesOnWhereAnEarlierVersionWasKilled) {
    const auto save = [&](int exp) {
        const auto store = Start();
        store->Data().exp = store->Data().beaconGold_CashCounter = exp;
        store->MarkProgressionDirty();
        store->MarkShopStateDirty();
        store->Flush(true);
    };
    save(70);
    const std::string old = ReadFile(folder / "userShopState.save").value();
    save(80);
    // The progression is already that of 80 and the shop state still that of 70, so the files
    // alone would give a mix of two saves.
    WriteFile(folder / "userShopState.save", old);
    for (const char* state : {"state.save", "copy/state.save"}) fs::remove(folder / state);
    std::ofstream(folder / "copy/complete");
    // Two starts in a row: the first finishes the save that was cut off, the second reads what the
    // first has left.
    EXPECT_EQ(Start()->Data().exp, 80);
    EXPECT_EQ(Start()->Data().beaconGold_CashCounter, 80);
}

// While a folder refused, an earlier version wrote into a third one, too, and numbered what it wrote.
TEST_F(UserDataStoreTest, GoesOnWhereAFolderHasRefusedAnEarlierVersion) {
    const fs::path third = temp.path / "saves.spare";
    const auto save = [&](int exp) {
        const auto store = Start();
        store->Data().exp = store->Data().beaconGold_CashCounter = exp;
        store->MarkProgressionDirty();
        store->MarkShopStateDirty();
        store->Flush(true);
    };
    // Copies the files of one folder and rewrites state.save the way the earlier version kept it:
    // with a number and without the "before" entry. value() throws if the state can't be opened,
    // so the test can't go on with a broken setup.
    const auto copy = [&](const fs::path& from, const fs::path& to, int number) {
        fs::create_directory(to);
        for (const auto& file : fs::directory_iterator(from))
            if (file.is_regular_file()) fs::copy(file, to, fs::copy_options::overwrite_existing);
        PassPhrase phrase("");
        std::string why;
        SaveFile state = SaveFolder::Open(to / "state.save", phrase, why).value();
        state.DeleteKey("before");
        state.Save("number", std::int64_t{number});
        WriteFile(to / "state.save", phrase.Lock(Compress(state.ToBytes())));
    };
    // Builds three places: the folder with 70 and number 1, the copies and the third folder with
    // 80 and number 2. The folder must be overwritten last, since until then it is the source of
    // the 80.
    save(70);
    copy(folder, temp.path / "old", 1);
    save(80);
    copy(folder, third, 2);
    copy(folder, folder / "copy", 2);
    copy(temp.path / "old", folder, 1);
    // Now only the third folder has a sound progression of the newest number, so 80 has to come
    // from there.
    Damage(folder / "copy/userProgression.save");
    EXPECT_EQ(Start()->Data().exp, 80);
    // A new save must win against the third folder, although that one stays where it is and still
    // holds 80.
    save(90);
    EXPECT_EQ(Start()->Data().exp, 90);
    EXPECT_TRUE(fs::exists(third / "userProgression.save")) << "it may be the player's own";
}

// What stands in the place of a file: one that can be opened but not read, one that can't be opened, and a folder.
static void Replace(const fs::path& file, int how) {
    fs::remove_all(file);
    // The process's own memory can be opened as a file, but reading at its start fails, since
    // nothing is mapped there. That gives a real read error without a broken disk.
    if (how == 0) fs::create_symlink("/proc/self/mem", file);
    // A link to its own name leads round in a circle, so the system gives up when it is opened.
    if (how == 1) fs::create_symlink(file.filename(), file);
    if (how == 2) fs::create_directory(file);
}

TEST_F(UserDataStoreTest, OneFileThatCanNotBeReadCostsNothing) {
    int exp = 0;
    // exp rises with each call, so whatever an older save has left behind is told apart from the
    // last one.
    const auto save = [&](UserDataStore& store) {
        store.Data().exp = ++exp;
        store.Data().beaconGold_CashCounter = exp;
        store.MarkProgressionDirty();
        store.Flush(true);
        EXPECT_TRUE(store.WaitUntilWritten());
    };
    Start();
    for (const fs::path& place : {folder, folder / "copy"})
        for (const char* file : {"userProgression.save", "userShopState.save", "backup.save"})
            for (int how = 0; how < 3; ++how) {
                const auto when = place.string() + " " + file + " " + std::to_string(how);
                auto store = Start();
                save(*store);
                // The open store has to write past the obstacle, and save() expects it to succeed
                // at once. The second Replace hits the closed game, so that one is met by reading
                // instead.
                Replace(place / file, how);  // while the game runs
                save(*store);
                store.reset();
                Replace(place / file, how);  // and while it doesn't
                store = Start();
                EXPECT_EQ(store->Data().exp, exp) << when;
                save(*store);
                store.reset();
                EXPECT_EQ(Start()->Data().exp, exp) << when;
                fs::remove_all(place / "backup.save");
            }
}

TEST_F(UserDataStoreTest, DoesNotStartWhenTheDiskFailsToReadAFileAndItsCopy) {
    Start();
    // A read error isn't the same as wrong content. Damaged files are put aside and a new game
    // begins, but here the content may be fine, so the start ends with an exception instead of
    // beginning anew.
    for (const fs::path& place : {folder, folder / "copy"}) Replace(place / "userProgression.save", 0);
    EXPECT_THROW(Start(), std::system_error);
}

TEST_F(UserDataStoreTest, DoesNotStartIfASaveWasCutOffAndItsCopiesCanNotBeRead) {
    Start();
    const std::string before = ReadFile(folder / "userShopState.save").value();
    {
        const auto store = Start();
        store->Data().exp = store->Data().beaconGold_CashCounter = 70;
        store->MarkProgressionDirty();
        store->MarkShopStateDirty();
        store->Flush(true);
    }
    WriteFile(folder / "userShopState.save", before);  // killed amid the files
    fs::rename(folder / "copy", temp.path / "copy");
    // The link points to itself, so the folder can't be opened, while the real copies wait
    // elsewhere. The old shop state alone must not be accepted as the save.
    fs::create_symlink("copy", folder / "copy");
    EXPECT_THROW(Start(), std::system_error);
    fs::remove(folder / "copy");
    fs::rename(temp.path / "copy", folder / "copy");
    // The start that threw has spoiled nothing: with the copies back, the save that was cut off is
    // completed.
    EXPECT_EQ(Start()->Data().beaconGold_CashCounter, 70);
}

// One of the two places can't be written, or read, or neither.
TEST(RefusedFolderTest, MakesRoomForANewOneAndIsKept) {
    const Nobody nobody;
    const SimpleDefaults defaults;
    // The digits are the owner's rights: 0500 allows listing and entering but no writing, 0300
    // writing without listing, 0100 only entering, and 0000 nothing. With one pair skipped, that
    // makes 7 rounds.
    for (const char* place : {"", "copy"})
        for (const auto rights : {0500, 0300, 0100, 0000}) {
            if (rights == 0 && *place == '\0') continue;  // then there is no way to the copy either
            const TempFolder temp;
            const fs::path folder = temp.path / "saves";
            const SaveSetup setup{folder, [](const std::string&) {}};
            // to_string writes the rights in decimal, so 0500 appears in a failure message as 320
            // and 0300 as 192.
            const std::string when = std::string("saves/") + place + " " + std::to_string(rights);
            int moment = 0;
            const auto save = [&](UserDataStore& store) {
                store.Data().exp = store.Data().beaconGold_CashCounter = ++moment;
                if (moment % 2 == 0) store.Data().sessionIndex = moment;  // not every file has changed each time
                store.MarkProgressionDirty();
                store.MarkShopStateDirty();
                if (moment % 2 == 0) store.MarkAnalyticsDirty();
                store.Flush(true);
                EXPECT_TRUE(store.WaitUntilWritten()) << when;
            };
            auto store = std::make_unique<UserDataStore>(defaults, setup);
            const auto startAgain = [&] {
                store.reset();
                store = std::make_unique<UserDataStore>(defaults, setup);
                EXPECT_EQ(store->Data().exp, moment) << when;
                EXPECT_EQ(store->Data().beaconGold_CashCounter, moment) << when;
                // sessionIndex changes only with even saves. After 2 saves it is 2; after 5 the
                // integer division gives 5 / 2 * 2 = 4, which must still be found although the
                // last save didn't write it.
                EXPECT_EQ(store->Data().sessionIndex, moment / 2 * 2) << when;
            };
            save(*store);
            save(*store);
            std::ofstream(folder / "note.txt") << "mine";
            store.reset();
            if (rights == 0100)  // as an earlier version left it
                for (const char* state : {"state.save", "copy/state.save"}) fs::remove(folder / state);
            fs::permissions(folder / place, fs::perms(rights));
            startAgain();
            for (int i = 0; i < 3; ++i) save(*store);
            startAgain();
            AllowAll(temp.path);
            // The folder steps aside as a whole, with files that aren't the store's, even if only
            // "copy" inside it refuses. The second start finds the new folder in order, so there
            // is no second one.
            EXPECT_TRUE(fs::exists(temp.path / "saves-refused-1/note.txt")) << when;
            EXPECT_FALSE(fs::exists(temp.path / "saves-refused-2")) << when;
        }
}

// A player keeps his saves elsewhere, plays on, and puts them back: the whole folder, over the one that is there or in
// its place; or only the files in it, with the copies of the later ones or without. An earlier version left no
// state.save.
TEST_F(UserDataStoreTest, WhatSomebodyPutsBackCounts) {
    const fs::path backup = temp.path / "backup";
    const auto over = fs::copy_options::overwrite_existing;
    const auto save = [&](UserDataStore& store, int exp) {
        store.Data().exp = store.Data().beaconGold_CashCounter = exp;
        // The room has the number of the save, so after the saves 1 and 2 there are exactly 2
        // rooms. A file of room 3 or later that is still lying in the folder must not be counted.
        store.EnsureRoomMaterialized(MineType::Gold, exp);
        store.MarkProgressionDirty();
        store.MarkShopStateDirty();
        store.Flush(true);
        EXPECT_TRUE(store.WaitUntilWritten());
    };
    const auto expect = [&](int exp, const std::string& when) {
        const auto store = Start();
        EXPECT_EQ(store->Data().exp, exp) << when;
        EXPECT_EQ(store->Data().beaconGold_CashCounter, exp) << when;
        EXPECT_EQ(store->Data().usedMineRooms.Size(), exp) << when;
        // Saves once more, so that the next call shows whether the game goes on from what was put
        // back.
        save(*store, exp + 1);
    };
    // Five ways, each with and without state.save, after 1, 2 or 5 later saves: 30 rounds. The
    // backup holds 2 and the saves since then reach 3, 4 or 7.
    for (const char* way : {"whole, over", "whole, instead", "files", "files, no copies", "files, after a cut"})
        for (const bool isEarlier : {false, true})
            for (const int savesSince : {1, 2, 5}) {
                const std::string how = way,
                                  when = how + (isEarlier ? ", earlier, " : ", ") + std::to_string(savesSince);
                fs::remove_all(folder);
                fs::remove_all(backup);
                {
                    const auto store = Start();
                    save(*store, 1);
                    save(*store, 2);
                }
                fs::copy(folder, backup, fs::copy_options::recursive);
                if (isEarlier)
                    for (const char* state : {"state.save", "copy/state.save"}) fs::remove(backup / state);
                for (int i = 0; i < savesSince; ++i) save(*Start(), 3 + i);
                if (how == "files, after a cut") fs::copy(backup / "userShopState.save", folder, over);
                if (how == "whole, instead") fs::remove_all(folder);
                if (how == "files, no copies") fs::remove_all(folder / "copy");
                if (how.starts_with("whole")) fs::copy(backup, folder, over | fs::copy_options::recursive);
                // If the backup has no state.save, the one of the later saves can stay in the
                // folder and describe other files than those now beside it. The files that were
                // put back must win all the same.
                for (const auto& file : fs::directory_iterator(backup))
                    if (file.is_regular_file()) fs::copy(file, folder, over);
                expect(2, when);
                expect(3, when);
            }
    EXPECT_TRUE(log.empty()) << log.front();
}

TEST_F(UserDataStoreTest, ASaveWithAPhraseOfItsOwnGoesOnAndIsThenReadByEveryInstallation) {
    auto store = Start();
    store->Data().exp = 70;
    for (int room = 0; room < 3; ++room) store->EnsureRoomMaterialized(MineType::Gold, room);
    store->MarkProgressionDirty();
    store->Flush(true);
    store.reset();
    LockWithOwnPhrase();
    const auto key = ReadFile(folder.string() + ".key");
    // This start reads with the key and locks the save anew with the common phrase, which the copy
    // made below depends on.
    EXPECT_EQ(Start()->Data().exp, 70);
    EXPECT_EQ(ReadFile(folder.string() + ".key"), key) << "an older backup may still need it";

    const fs::path elsewhere = temp.path / "elsewhere";
    fs::copy(folder, elsewhere);  // without its copies
    // No key file lies beside this folder, so the files open only if the start above has locked
    // all of them anew, the three rooms included.
    const UserDataStore there(defaults, {elsewhere, setup.log});
    EXPECT_EQ(there.Data().exp, 70);
    EXPECT_EQ(there.Data().usedMineRooms.Size(), 3u);
    EXPECT_FALSE(there.HasLostPart());
    EXPECT_TRUE(log.empty()) << log.front();
}

// The disk that holds the saves comes late, or a backup is put back while the game runs.
TEST_F(UserDataStoreTest, AnotherGameThatComesWhileThisOneRunsStaysForTheNextStart) {
    const fs::path other = temp.path / "other", kept = temp.path / "saves-kept-1";
    const auto over = fs::copy_options::recursive | fs::copy_options::overwrite_existing;
    const auto save = [&](UserDataStore& store, int exp) {
        store.Data().exp = store.Data().beaconGold_CashCounter = exp;
        store.MarkProgressionDirty();
        store.MarkShopStateDirty();
        store.Flush(true);
        store.WaitUntilWritten();
    };
    for (const char* way : {"a late disk", "in its place", "over it", "of an earlier version", "of another player"}) {
        const std::string how = way;
        for (const fs::path& old : {folder, other, kept}) fs::remove_all(old);
        save(*Start(), 250);
        if (how == "of another player") LockWithOwnPhrase();
        if (how == "of an earlier version")
            for (const char* state : {"state.save", "copy/state.save"}) fs::remove(folder / state);
        // The key is taken away with its folder and put back before the last start. It is empty in
        // the rounds where the save has no phrase of its own.
        const std::string key = ReadFile(folder.string() + ".key").value_or("");
        fs::remove(folder.string() + ".key");
        fs::rename(folder, other);

        // The link leads to a folder that isn't there yet, so nothing can be written and the store
        // counts as refused until the disk arrives.
        if (how == "a late disk") fs::create_symlink("disk", folder);
        auto store = Start();
        save(*store, 1);
        EXPECT_EQ(store->IsRefused(), how == "a late disk");
        EXPECT_FALSE(store->HasMadeWay()) << way;
        if (how == "a late disk") {
            fs::copy(other, temp.path / "away", over);
            // Within one file system a rename takes effect in one step, so the running game sees
            // either no disk or the whole one, never half a copy.
            fs::rename(temp.path / "away", temp.path / "disk");  // all at once: the game may look at any time
        } else if (how == "over it") {
            fs::copy(other, folder, over);
        } else {
            fs::remove_all(folder);
            fs::copy(other, folder, over);
        }
        save(*store, 2);
        save(*store, 3);
        EXPECT_TRUE(store->HasMadeWay()) << way;
        store.reset();
        if (!key.empty()) WriteFile(folder.string() + ".key", key);
        // Neither game is lost: 250 stays in the usual place, and the game that was running is
        // found with its last save, 3, in the folder beside it.
        EXPECT_EQ(Start()->Data().exp, 250) << way;
        EXPECT_EQ(UserDataStore(defaults, {kept, setup.log}).Data().exp, 3) << way;
        fs::remove_all(temp.path / "disk");
    }
}

// Somebody copies the folder while the game saves, or a cloud hasn't brought all files yet.
TEST_F(UserDataStoreTest, FilesOfTwoSavesAreBetterThanNone) {
    const fs::path moments[] = {temp.path / "1", temp.path / "2", temp.path / "3"};
    for (int exp = 1; const fs::path& moment : moments) {
        const auto store = Start();
        store->Data().exp = store->Data().beaconGold_CashCounter = exp++;
        store->EnsureRoomMaterialized(MineType::Gold, 3);
        store->MarkProgressionDirty();
        store->MarkShopStateDirty();
        store->Flush(true);
        // The store is still open here, so the copy has to wait until the save is complete.
        store->WaitUntilWritten();
        fs::copy(folder, moment, fs::copy_options::recursive);
    }
    const std::string files[] = {"userProgression.save", "userShopState.save", "state.save"};
    // mix is read as three digits to base 4, one for each file: 0 to 2 name the moment the file
    // comes from, 3 means it is missing. 27 = 3 + 2 * 4 + 1 * 16, so the progression is missing,
    // the shop state is from the third moment and state.save from the second.
    for (int mix = 0; mix < 4 * 4 * 4; ++mix)
        for (const bool hasCopies : {false, true}) {
            SCOPED_TRACE(std::to_string(mix) + (hasCopies ? " with copies" : ""));
            fs::remove_all(folder);
            fs::copy(moments[1], folder, hasCopies ? fs::copy_options::recursive : fs::copy_options::none);
            bool isThere = true;
            for (int rest = mix; const std::string& file : files) {
                const int from = rest % 4;
                rest /= 4;
                // Removed first, since the copy below has no leave to overwrite and would throw on
                // an existing file.
                fs::remove(folder / file);
                if (from < 3) fs::copy(moments[from] / file, folder);
                // A missing file is a loss only if it has no copy. state.save may be missing in
                // any case, as the data can be read without it.
                if (from == 3 && !hasCopies && file != "state.save") isThere = false;
            }
            const auto store = Start();
            if (isThere) {
                EXPECT_FALSE(store->HasLostSave());
                EXPECT_GT(store->Data().exp, 0);
                EXPECT_GT(store->Data().beaconGold_CashCounter, 0);
                EXPECT_EQ(store->Data().usedMineRooms.Size(), 1u);
            } else
                EXPECT_TRUE(store->HasLostSave() || store->HasLostPart());
        }
}

TEST_F(UserDataStoreTest, WhateverIsDeletedWhileTheGameRunsComesBackWithTheNextSave) {
    defaults.data = LargeGame();
    auto store = Start();
    store->MarkAllRockRoomsDirty();
    store->Flush(true);
    for (const fs::path& deleted : {folder, folder / "copy", folder.parent_path()}) {
        // Waits for the save before, so that the deletion meets finished files and not a write
        // that is under way.
        ASSERT_TRUE(store->WaitUntilWritten());
        fs::remove_all(deleted);
        ++store->Data().exp;
        // Only the progression is marked, yet the rooms and the rest were deleted as well. The
        // store has to notice that and write everything from memory.
        store->MarkProgressionDirty();
        store->Flush(true);
    }
    const UserDataRuntime saved = store->Data();
    defaults.data = {};
    EXPECT_EQ(AfterRestart(std::move(store)), saved);
}

TEST_F(UserDataStoreTest, TellsTheTruthInTheEnd) {
    auto store = Start();
    ASSERT_TRUE(store->WaitUntilWritten());
    EXPECT_FALSE(store->IsRefused());
    const auto breakDisk = [&] {
        fs::rename(folder, temp.path / "gone");
        // A plain file in the place of the folder makes every write fail, whoever runs the test.
        std::ofstream(folder) << "no folder";
        store->Data().exp = 70;
        store->MarkProgressionDirty();
        store->Flush(true);
        EXPECT_FALSE(store->WaitUntilWritten());
        EXPECT_TRUE(store->IsRefused());
    };
    const auto mendDisk = [&] {
        // The file has to go first, because a folder can't be renamed onto it.
        fs::remove(folder);
        fs::rename(temp.path / "gone", folder);
    };
    breakDisk();
    // Finish is called while the disk is still broken and has to go on trying until this thread
    // mends it after 50 milliseconds.
    std::thread help([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        mendDisk();
    });
    EXPECT_TRUE(store->Finish()) << "it worked at last";
    help.join();
    EXPECT_EQ(AfterRestart(std::move(store)).exp, 70);

    store = Start();
    breakDisk();
    // Nobody mends the disk this time, so the answer is false. It is final: the 80 set below must
    // not reach the disk although it could be written again, and the 70 from the first half is
    // found.
    EXPECT_FALSE(store->Finish());
    mendDisk();
    store->Data().exp = 80;
    store->MarkProgressionDirty();
    store->Flush(true);
    EXPECT_EQ(AfterRestart(std::move(store)).exp, 70) << "and nothing is written after the answer";
}

TEST_F(UserDataStoreTest, IsPlayedByOneGameAtATime) {
    const auto store = Start();
    EXPECT_THROW(Start(), std::runtime_error);
}

TEST_F(UserDataStoreTest, WaitsForAGameThatIsJustEnding) {
    auto before = Start();
    // Start below begins while the old store is still open for about 100 milliseconds. It has to
    // wait for the end instead of throwing at once, as it does when the other game stays.
    std::thread end([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        before.reset();
    });
    EXPECT_NO_THROW(Start());
    end.join();
}

TEST_F(UserDataStoreTest, GoesOnTryingWhileTheDiskIsFull) {
    // A write beyond the file size limit sends this signal, which ends the process by default.
    // Ignored, it leaves the write to fail with an error, much as on a full disk.
    signal(SIGXFSZ, SIG_IGN);
    rlimit old{};
    getrlimit(RLIMIT_FSIZE, &old);
    defaults.data = LargeGame();
    auto store = Start();
    ASSERT_TRUE(store->WaitUntilWritten());

    // Small files still find room, large ones don't.
    store->Data().exp = 70;
    store->Data().sessionIndex = 70;
    store->MarkProgressionDirty();
    store->MarkAnalyticsDirty();
    // Files may grow to 300 bytes. The hard limit stays as it was, because without special rights
    // the soft one can be raised again only up to it.
    const rlimit full{300, old.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    store->Flush(true);
    // The results are kept and checked after the limit is lifted, since it holds for the whole
    // process, including test output that goes to a file.
    const bool isWritten = store->WaitUntilWritten();
    const auto justLinks = fs::copy_options::recursive | fs::copy_options::create_hard_links;  // take no room
    std::error_code error;
    // Takes a picture of the folder as a kill at this moment would leave it. If a file vanishes
    // during the walk, the picture is thrown away and begun anew.
    do {
        fs::remove_all(temp.path / "now");
        fs::copy(folder, temp.path / "now", justLinks, error);
    } while (error == std::errc::no_such_file_or_directory);  // the game tries again, and removes files
    setrlimit(RLIMIT_FSIZE, &old);
    const SaveSetup now{temp.path / "now", setup.log};
    const UserDataRuntime meanwhile = UserDataStore(defaults, now).Data();

    EXPECT_FALSE(isWritten);
    EXPECT_TRUE(HasLogged("can't be saved"));
    // The small analytics file had room, the large progression had not. Half a save must not
    // count, so both values are still the old ones.
    EXPECT_EQ(meanwhile.exp, defaults.data.exp);
    EXPECT_EQ(meanwhile.sessionIndex, 0);
    // No new Flush was called: the store has kept the failed save and written it by itself once
    // there was room.
    EXPECT_TRUE(store->WaitUntilWritten());
    EXPECT_TRUE(HasLogged("can be saved again"));
    const UserDataRuntime after = AfterRestart(std::move(store));
    EXPECT_EQ(after.exp, 70);
    EXPECT_EQ(after.sessionIndex, 70);
}
