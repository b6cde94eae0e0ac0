/*
 * Starts the installation record again and again on the same folder, each time with another date
 * or version, and checks what is remembered. Start stands for one launch of the game: it opens the
 * files, sets the clock and records the day. Write puts a record of its own in place before the
 * next launch.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "TempFolder.h"
#include "install/DeviceInstallationInfo.h"
#include "kit/TimeUtil.h"

struct DeviceInstallationInfoTest : testing::Test {
    DeviceInstallationInfo& Start(const char* utc, const std::string& version = "1.0.0") {
        files.emplace(scene.log, folder.path);
        // The clock must be right before the record is made, since a new one takes its date from
        // it.
        scene.SetWallClock(*ReadIsoText(utc));
        installation.emplace(scene, *files, version);
        installation->RecordAccessDate();
        return *installation;
    }
    void Write(const std::string& record) {
        files.reset();  // or it would still write its own
        std::ofstream(folder.path / "device_installation_info.json") << record;
    }

    const TempFolder folder;
    Scene scene;
    std::optional<SmallFiles> files;
    std::optional<DeviceInstallationInfo> installation;
};

TEST_F(DeviceInstallationInfoTest, RemembersWhenItBeganAndOnWhichDaysItWasUsed) {
    const std::int64_t first = Start("2025-03-01T12:00:00Z").InstallationDate();
    EXPECT_EQ(installation->GetActiveDaysCount(), 0);
    EXPECT_EQ(installation->GetDaysSinceInstallation(), 0);
    Start("2025-03-01T13:00:00Z");
    Start("2025-03-11T12:00:00Z");
    Start("2025-03-21T12:00:00Z", "1.1.0");
    // The first day doesn't count, not even when the game is started twice on it. That leaves the
    // 11th and the 21st, and from the 1st to the 21st it is 20 days.
    EXPECT_EQ(installation->GetActiveDaysCount(), 2);
    EXPECT_EQ(installation->GetDaysSinceInstallation(), 20);
    EXPECT_EQ(installation->FirstInstallVersion(), "1.0.0");
    EXPECT_EQ(installation->InstallationDate(), ToLocalTime(first));
    EXPECT_EQ(Start("2024-03-01T12:00:00Z").GetDaysSinceInstallation(), 0) << "the clock was set back";
}

TEST_F(DeviceInstallationInfoTest, TheFirstCampaignStays) {
    // Unknown doesn't count as a channel, so the next one may still take its place. After that,
    // poster stays and radio comes too late.
    Start("2025-03-01T12:00:00Z").SetUserAcquisitionChannel("Unknown", "");
    // A long campaign is cut into pieces of 36 characters. The first two hold 72 of the 81, so the
    // b at the end is in neither.
    installation->SetUserAcquisitionChannel("poster", std::string(80, 'a') + "b");
    installation->SetUserAcquisitionChannel("radio", "winter");
    Start("2025-03-01T12:00:00Z");
    EXPECT_EQ(installation->UserAcquisitionChannel(), "poster");
    EXPECT_EQ(installation->UserAcquisitionCampaign1(), std::string(36, 'a'));
    EXPECT_EQ(installation->UserAcquisitionCampaign2(), std::string(36, 'a'));
}

TEST_F(DeviceInstallationInfoTest, ReadsOlderRecordsAndWhatIsLeftOfBadOnes) {
    // This record has channel and campaign in one text. The campaign begins at the word with an
    // underscore. The date can't be read, but the other fields are still used.
    Write(R"({"userAcquisitionChannel": "Some Network summer_2025 east", "installationDate": "yesterday",
              "firstInstallVersion": "0.9.0", "accessedDates": ["2025-02-01"]})");
    Start("2025-03-01T12:00:00Z");
    EXPECT_EQ(installation->UserAcquisitionChannel(), "Some Network");
    EXPECT_EQ(installation->UserAcquisitionCampaign(), "summer_2025 east");
    EXPECT_EQ(installation->FirstInstallVersion(), "0.9.0");
    EXPECT_EQ(installation->GetActiveDaysCount(), 1);
    EXPECT_EQ(installation->GetDaysSinceInstallation(), 0);
    // These stay whole: in the first two the underscore is already in the first word, which leaves
    // nothing before it for a channel, and the third has none.
    for (const char* whole : {"Some_ Network", "summer_2025", "Unattributed"}) {
        Write(R"({"userAcquisitionChannel": ")" + std::string(whole) + "\"}");
        EXPECT_EQ(Start("2025-03-01T12:00:00Z").UserAcquisitionChannel(), whole);
    }
}
