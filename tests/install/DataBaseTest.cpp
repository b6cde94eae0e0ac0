/*
 * Parses small tables from JSON text and reads them back by id and by key. The first object of a
 * table only names its columns, and the rows follow. What the database logs is collected in told,
 * so the tests can also check that it stays silent.
 */
#include <gtest/gtest.h>

#include "install/DataBase.h"
#include "kit/TimeUtil.h"

struct DataBaseTest : testing::Test {
    DataBaseTest() {
        log = [this](const std::string& line) { told.push_back(line); };
    }
    Log log;
    std::vector<std::string> told;
    DataBase data{log};
};

TEST_F(DataBaseTest, RowsAreFoundByWhatTheHeaderNames) {
    // The header has no id, so nothing is found by id, and the row that is a bare 7 is passed
    // over. Both other rows have the key a, which leaves one entry with the later, empty value.
    data.Parse<RemoteConfig>(
        R"([{"key": ""}, {"id": 1, "key": "a", "value": 60}, 7, {"id": "2", "key": "a", "value": null}])");
    EXPECT_EQ(data.GetCount<RemoteConfig>(), 0);
    EXPECT_EQ(data.GetValues<RemoteConfig>(DataBase::TYPE_BY::KEY).size(), 1u);
    EXPECT_EQ(data.RemoteConfigAsString("a"), "") << "the later one wins";
    data.Parse<AnalyticsV3Config>(
        R"([{"id": 0, "key": ""}, {"id": "4", "enable": "1"}, {"id": 0, "key": "b", "enable": 2}])");
    EXPECT_EQ(data.Get<AnalyticsV3Config>(4)->enable, 1);
    EXPECT_EQ(data.Get<AnalyticsV3Config>("b")->enable, 2);
    EXPECT_EQ(data.Get<AnalyticsV3Config>(0), nullptr);
    EXPECT_EQ(told.size(), 0u);
    data.Parse<Locale>(R"([{"id": 0}])");
    EXPECT_EQ(told, std::vector<std::string>{"Static - Locale이 비어있습니다."});
}

TEST_F(DataBaseTest, AValueFromADistanceGoesIntoItsRowOrApart) {
    data.Parse<RemoteConfig>(
        R"([{"key": ""}, {"key": "IS_INTERVAL", "value": "60"}, {"key": "WHEN", "value": "2026/01/31/18/00"}])");
    data.UpdateRemoteConfig("IS_INTERVAL", "90");
    data.UpdateRemoteConfig("TESTLAB_ENABLED", "1");
    // This neither overwrites the 90 set before nor drops WHEN, which it doesn't mention.
    data.Parse<RemoteConfig>(R"([{"key": ""}, {"key": "IS_INTERVAL", "value": "70"}])");  // of a slow server
    EXPECT_EQ(data.RemoteConfigAsInt("IS_INTERVAL"), 90);
    // A key without a row is kept apart, and only GetRemoteConfigValue finds it.
    EXPECT_EQ(data.RemoteConfigAsInt("TESTLAB_ENABLED"), 0);
    EXPECT_EQ(*data.GetRemoteConfigValue("TESTLAB_ENABLED"), "1");
    EXPECT_EQ(DateTimeToString(data.RemoteConfigAsDateTime("WHEN")), "2026/01/31 18:00:00");
    EXPECT_EQ(data.RemoteConfigAsDateTime("IS_INTERVAL"), 0);
    EXPECT_EQ(told.size(), 1u);
}
