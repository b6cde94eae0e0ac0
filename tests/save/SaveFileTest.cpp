/*
 * Checks the save format from single values up to whole games. A SaveFile keeps typed values under
 * names and turns into bytes and back; UserDataPersistence spreads a UserDataRuntime over such
 * files and joins them again; UserDataMigration can write a game as an older version did and bring
 * it up to the current one. Most tests make the round trip and compare. Bytes, types, lists or
 * versions that do not fit must end in a std::runtime_error.
 */
#include <gtest/gtest.h>

#include "data/DesignData.h"
#include "data/names/OreType.h"
#include "data/names/PlaceType.h"
#include "data/names/UserProgressRecordType.h"
#include "save/LargeGame.h"
#include "save/SaveFile.h"
#include "save/SavedRecords.h"
#include "save/UserDataMigration.h"
#include "save/UserDataPersistence.h"

TEST(SaveFile, KeepsEachValueWithItsType) {
    SaveFile file;
    file.Save("gold", 40);
    file.Save("names", std::vector<std::string>{"sword", "칼", ""});
    const QueuedCustomerSnapshotEntry customer{ProductType{1}, OreType::Gold, 2, 3};
    file.Save("queue", std::vector{customer});
    // The detour over the bytes makes sure that the loads below see what was written.
    file = SaveFile::FromBytes(file.ToBytes());
    int gold = 0;
    std::vector<std::string> names;
    file.Load("gold", gold);
    file.Load("names", names);
    // A name that is not there leaves the variable alone, so gold is still 40 below.
    file.Load("nothing", gold);
    std::vector<QueuedCustomerSnapshotEntry> queue;
    file.Load("queue", queue);
    EXPECT_EQ(queue, std::vector{customer});
    EXPECT_EQ(gold, 40);
    EXPECT_EQ(names, (std::vector<std::string>{"sword", "칼", ""}));

    std::int64_t wider = 0;
    float broken = 0;
    // The type must be the very one that was saved: an int is neither widened to 64 bits nor
    // turned into a float.
    EXPECT_THROW(file.Load("gold", wider), std::runtime_error);
    EXPECT_THROW(file.Load("gold", broken), std::runtime_error);
    EXPECT_THROW(file.Load("names", gold), std::runtime_error);
}

TEST(SaveFile, RefusesDamagedBytes) {
    SaveFile file;
    UserDataPersistence::WriteProgression(file, LargeGame());
    const std::string bytes = file.ToBytes();
    // Below 50 bytes each length is tried, then the steps grow by a fiftieth of the size: 100 is
    // followed by 103. So a large save is cut at many places without trying them all.
    for (std::size_t size = 0; size < bytes.size(); size += 1 + size / 50)
        EXPECT_THROW(SaveFile::FromBytes(bytes.substr(0, size)), std::runtime_error) << size;
    EXPECT_THROW(SaveFile::FromBytes(bytes + "x"), std::runtime_error);
}

TEST(UserDataPersistence, KnowsItsFilesByTheirNames) {
    EXPECT_EQ(UserDataPersistence::RoomFile({MineType::Silver, 3}), "userRocks_m1_r3");
    // Folder and ending do not matter, but the rest of the name must fit as a whole. A missing
    // room number, something in front or a small letter in place of a capital makes it an
    // EditorSnapshot.
    const std::pair<const char*, UserDataFileKind> cases[] = {
        {"/anywhere/userMineDrops.save", UserDataFileKind::MineDrops},
        {"userRocks_m1_r3.save", UserDataFileKind::RockRoom},
        {"userRocks_m1_r.save", UserDataFileKind::EditorSnapshot},
        {"my userRocks_m1_r3.save", UserDataFileKind::EditorSnapshot},
        {"userprogression.save", UserDataFileKind::EditorSnapshot},
    };
    for (const auto& [file, kind] : cases) EXPECT_EQ(UserDataPersistence::GetKind(file), kind) << file;
}

TEST(UserDataPersistence, KeepsDropsToTheCentimetreAndCountsThemAnew) {
    UserDataRuntime data;
    const auto drop = [&](int room, std::int64_t uid, float x) {
        data.droppedOres[{MineType::Silver, room, uid}] = {OreType::Gold, {x, 0}};
    };
    // Room 4 comes before room 0 and its numbers fall from 57 to 12, so sorting by room or by
    // number would show.
    drop(4, 57, 0.125f);
    drop(0, 3, 0.375f);
    drop(4, 12, -0.125f);
    SaveFile header;
    SaveFile drops;
    UserDataPersistence::WriteHeader(header, data);
    UserDataPersistence::WriteMineDrops(drops, data);
    OrderedMap<std::string, SaveFile> files{{UserDataPersistence::headerFile, header},
                                            {UserDataPersistence::progressionFile, {}},
                                            {UserDataPersistence::mineDropsFile, drops}};
    // In room 4 the drop 57 becomes 0 and 12 becomes 1, as they were put in, and room 0 counts
    // from 0 again. The positions lie exactly halfway between two centimetres and go to the even
    // one: 12.5 becomes 12, but 37.5 becomes 38.
    const OrderedMap<UserOreKey, UserPersistedOreEntry> expected{
        {{MineType::Silver, 4, 0}, {OreType::Gold, {0.12f, 0}}},
        {{MineType::Silver, 4, 1}, {OreType::Gold, {-0.12f, 0}}},
        {{MineType::Silver, 0, 0}, {OreType::Gold, {0.38f, 0}}},
    };
    EXPECT_EQ(UserDataPersistence::ReadRuntime(files).droppedOres, expected);

    // Lists that don't agree.
    files["userMineDrops"].Save("mdOreCounts", std::vector<int>{2, 2});
    EXPECT_THROW(UserDataPersistence::ReadRuntime(files), std::runtime_error);
}

// What the last version before each change has no key for begins anew; nothing else is lost.
TEST(UserDataMigration, BringsOlderSavesOver) {
    const DesignData design("content/journey", [](const std::string& line) { ADD_FAILURE() << line; });
    UserDataRuntime now = LargeGame();
    // Leaves only the record that versions 12 to 10 can carry too, so their expected state can
    // simply take it back from here.
    now.userProgressRecords = {{UserProgressRecordType::SpecialOreMinedAmount, 40}};
    now.workerUpgradeByPlace = {
        {PlaceType::Worker_Sword, 3}, {PlaceType::Worker_Axe, 3}, {PlaceType::Worker_Hammer, 3}};

    const UserDataRuntime empty;
    UserDataRuntime expected = now;
    // Resets the named members of the expected game to those of an empty one. The loop runs from
    // new to old and the losses add up: what version 13 lacks stays lost in 12, 11 and 10 unless
    // it is set again.
    const auto lacks = [&](auto... parts) { ((expected.*parts = empty.*parts), ...); };
    // Version 15 comes first and must lose nothing.
    for (int version = 15; version >= 10; --version) {
        using Data = UserDataRuntime;
        // The tools do not become empty as the other losses do: the player has tool 1, and holds
        // it.
        if (version == 14) {
            expected.equippedMineToolID = 1;
            expected.unlockedMineToolIDs = {1};
        }
        if (version == 13) lacks(&Data::rockDestroyedCountsByIdAndCause, &Data::userProgressRecords);
        if (version == 12) {
            lacks(&Data::tokenUsages);
            expected.userProgressRecords = now.userProgressRecords;  // it had a key for minerals
        }
        if (version == 10)
            lacks(&Data::specialCustomer, &Data::specialCustomerForOre, &Data::sinceLifeTime,
                  &Data::mainOnboardingStepCompleteLifeTimeInMine);
        SaveFile file;
        UserDataMigration::WriteRuntime(file, now, version, design);
        // Source and target are the same file, so the migration must not destroy what it has yet
        // to read.
        UserDataMigration::MigrateToCurrent(file, file, design);
        EXPECT_EQ(UserDataPersistence::ReadRuntime(file), expected) << version;
    }
    // 9 and 16 lie just outside the range that can be brought over.
    for (const int version : {0, 9, 16}) {
        SaveFile file;
        file.Save("version", version);
        EXPECT_THROW(UserDataMigration::MigrateToCurrent(file, file, design), std::runtime_error) << version;
    }
}
