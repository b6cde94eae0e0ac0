/*
 * Checks what the player's record keeps from one start of the game to the next. Start makes the
 * files and the user, hands the user to the test and destroys both, the user first, so a second
 * Start has nothing but the folder to go by. What is logged on the way gathers in told, and its
 * size shows whether a start had something to complain about.
 */
#include <fstream>

#include "TempFolder.h"
#include "TestGame.h"
#include "engine/Files.h"
#include "install/User.h"
#include "kit/StringExtensions.h"
#include "kit/TimeUtil.h"

// One start of the game after another, in the same folder.
struct UserTest : testing::Test {
    UserTest() {
        scene.log = [this](const std::string& line) { told.push_back(line); };
        scene.SetWallClock(*ToDateTime("2025/01/31/15/04"));
    }
    template <class Act> void Start(Act act) {
        SmallFiles files(scene.log, folder.path);
        User user(scene, files);
        act(user);
    }
    std::filesystem::path FileOf(const std::string& name) const { return folder.path / EncodeToBase64(name); }

    const TempFolder folder;
    Scene scene;
    std::vector<std::string> told;
};

TEST_F(UserTest, TheRecordOutlivesTheGameUnderItsCodedName) {
    Start([](User& user) {
        EXPECT_EQ(user.Data().country, "US");
        EXPECT_EQ(user.Data().color, -1);
        user.Change().totalIaaRev = 0.1f;
        // Comes back as 0: a balance does not go below zero. Below, the big one loses its leading
        // zeros, and of two analytics ids the first one stays.
        user.SetCoin(-5);
        user.SetBigCoin("000123456789012345678901234567890");
        user.SetAPP_ANALYTICS_UID("first");
        user.SetAPP_ANALYTICS_UID("second");
        user.SetSkinUnlocked(150);
        user.Save();
    });
    // FileOf would follow any change in the coding of names; this literal one holds it fast.
    EXPECT_TRUE(exists(folder.path / "VQBzAGUAcgBEAGEAdABhAA=="));
    const std::string json = DecodeFromBase64(*ReadFile(FileOf("UserData")));
    EXPECT_TRUE(json.starts_with(R"({"score": 0, "last_ranking": 0, "fb_id": "first", "color": -1,)")) << json;
    Start([&](User& user) {
        // Compared exactly, so the text must hold enough digits to give back the same float.
        EXPECT_EQ(user.Data().totalIaaRev, 0.1f);
        EXPECT_EQ(user.Data().coin, 0);
        EXPECT_EQ(user.BigCoin(), "123456789012345678901234567890");
        EXPECT_TRUE(user.IsSkinUnlocked(150));
        EXPECT_FALSE(user.IsSkinUnlocked(149));
        EXPECT_FALSE(user.IsSkinUnlocked(-1));
        EXPECT_EQ(user.LocalNow(), ToLocalTime(scene.Time().utc));
    });
    EXPECT_EQ(told.size(), 0u);
}

TEST_F(UserTest, ADamagedRecordIsKeptBesideTheNewOne) {
    Start([](User&) {});
    const std::string whole = *ReadFile(FileOf("UserData"));
    // Taken from the back: each damaged record gets a name of its own, and earlier ones are not
    // overwritten.
    std::vector<std::string> names{".unreadable-3", ".unreadable-2", ".unreadable"};
    for (const std::string& damaged :
         {std::string(), whole.substr(0, whole.size() / 2), std::string("\x01\xff noise")}) {
        told.clear();
        std::ofstream(FileOf("UserData")) << damaged;
        Start([](User& user) { EXPECT_EQ(user.Data().stage, 1); });
        EXPECT_EQ(ReadFile(FileOf("UserData").string() + names.back()), damaged);
        names.pop_back();
        EXPECT_EQ(told.size(), 1u) << damaged.size();
        // A second start adds no complaint, so the one before it must have written a sound record,
        // though nobody called Save.
        Start([](User&) {});
        EXPECT_EQ(told.size(), 1u) << "the new one is whole";
    }
}

TEST_F(UserTest, ABannerOfTheSameDayAMonthLaterCountsAnew) {
    Start([&](User& user) {
        user.IncreaseBannerCount(3);
        user.IncreaseBannerCount(3);
        user.IncreaseBannerCount(11);
        EXPECT_EQ(user.GetDailyBannerCount(3), 2);
        // Again a 31st at 15:04: comparing the day of the month alone would still give 2. The
        // total for 3 stays, and 11 is not counted at all.
        scene.SetWallClock(*ToDateTime("2025/03/31/15/04"));
        EXPECT_EQ(user.GetDailyBannerCount(3), 0);
        EXPECT_EQ(user.GetBannerCount(3), 2);
        EXPECT_EQ(user.GetBannerCount(11), 0);
    });
}

TEST_F(UserTest, BytesStayAsTheyAre) {
    SmallFiles small(scene.log, folder.path);
    FileSaveUtil files(small, scene.log);
    // The length is given because the zero byte would otherwise end the text at once.
    const std::string bytes("\0\xff=", 3);
    EXPECT_FALSE(files.LoadBytes("picture"));
    EXPECT_TRUE(files.SaveBytes("picture", bytes));
    // Read back before the wait below, so a load must not depend on the disk having caught up.
    EXPECT_EQ(files.LoadBytes("picture"), bytes);
    EXPECT_TRUE(small.WaitUntilWritten());
    // The name is coded, but the content is not, unlike that of the user's record.
    EXPECT_EQ(ReadFile(FileOf("picture")), bytes);
    EXPECT_FALSE(files.SaveBytes("", bytes));
    EXPECT_FALSE(files.LoadBytes(""));
    EXPECT_EQ(told.size(), 2u);
}
