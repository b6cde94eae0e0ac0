#include <gtest/gtest.h>

#include "data/names/OreType.h"
#include "data/names/PlaceType.h"
#include "save/LargeGame.h"
#include "save/SaveFile.h"
#include "save/UserDataPersistence.h"

TEST(SaveFile, KeepsEachValueWithItsType) {
    SaveFile file;
    file.Save("gold", 40);
    file.Save("names", std::vector<std::string>{"sword", "칼", ""});
    file = SaveFile::FromBytes(file.ToBytes());
    int gold = 0;
    std::vector<std::string> names;
    file.Load("gold", gold);
    file.Load("names", names);
    file.Load("nothing", gold);
    EXPECT_EQ(gold, 40);
    EXPECT_EQ(names, (std::vector<std::string>{"sword", "칼", ""}));

    std::int64_t wider = 0;
    float broken = 0;
    EXPECT_THROW(file.Load("gold", wider), std::runtime_error);
    EXPECT_THROW(file.Load("gold", broken), std::runtime_error);
    EXPECT_THROW(file.Load("names", gold), std::runtime_error);
}

TEST(SaveFile, RefusesDamagedBytes) {
    SaveFile file;
    UserDataPersistence::WriteProgression(file, LargeGame());
    const std::string bytes = file.ToBytes();
    for (std::size_t size = 0; size < bytes.size(); size += 1 + size / 50)
        EXPECT_THROW(SaveFile::FromBytes(bytes.substr(0, size)), std::runtime_error) << size;
    EXPECT_THROW(SaveFile::FromBytes(bytes + "x"), std::runtime_error);
}

TEST(UserDataPersistence, NamesTheFileOfEachRoom) {
    EXPECT_EQ(UserDataPersistence::RoomFile({MineType::Silver, 3}), "userRocks_m1_r3");
    EXPECT_EQ(UserDataPersistence::RoomOf("userRocks_m1_r3"), (UserRockRoomKey{MineType::Silver, 3}));
    for (const char* other : {"userRocks_m1_r", "userRocks_m1_r3x", "userRocks_mx_r3", "xuserRocks_m1_r3",
                              "userRocks_m1", "userRocks_m99999999999_r1", "userProgression"})
        EXPECT_FALSE(UserDataPersistence::RoomOf(other)) << other;
}

TEST(UserDataPersistence, KeepsDropsToTheCentimetreAndCountsThemAnew) {
    UserDataRuntime data;
    const auto drop = [&](int room, std::int64_t uid, float x) {
        data.droppedOres[{MineType::Silver, room, uid}] = {OreType::Gold, {x, 0}};
    };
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

TEST(UserDataPersistence, ReadsOlderVersionsWithoutTheLevelsOfWorkers) {
    UserDataRuntime data;
    data.exp = 70;
    data.workerUpgradeByPlace[PlaceType::Worker_Sword] = 3;
    OrderedMap<std::string, SaveFile> files;
    UserDataPersistence::WriteProgression(files[UserDataPersistence::progressionFile], data);
    const auto read = [&](int version) {
        files[UserDataPersistence::headerFile].Save("version", version);
        return UserDataPersistence::ReadRuntime(files);
    };
    EXPECT_EQ(read(15), data);
    data.workerUpgradeByPlace.Clear();
    EXPECT_EQ(read(14), data);
    EXPECT_EQ(read(10), data);
    for (const int version : {0, 9, 16}) EXPECT_THROW(read(version), std::runtime_error) << version;
}
