#pragma once
#include "engine/Scene.h"
#include "install/RecordFile.h"

struct DeviceInstallationInfoData {
    void Members(RecordMembers& member);

    std::string userAcquisitionChannel;  // "poster"
    std::string userCampaign;            // "summer (12345)"
    std::string installationDate;        // see TimeUtil.h
    std::string firstInstallVersion;
    std::vector<std::string> accessedDates;  // "2025-01-02", in UTC; each day once
};

// When this installation was made, what brought it here, and on which days it was used.
class DeviceInstallationInfo {
public:
    DeviceInstallationInfo(const Scene& scene, SmallFiles& files, const std::string& version);

    void RecordAccessDate();
    int GetDaysSinceInstallation() const;
    int GetActiveDaysCount() const { return static_cast<int>(data.accessedDates.size()) - 1; }

    // What was known first stays.
    void SetUserAcquisitionChannel(const std::string& channel, const std::string& campaign);

    // Of the first run in UTC, later on a clock on the wall.
    std::int64_t InstallationDate() const;
    const std::string& FirstInstallVersion() const { return data.firstInstallVersion; }
    const std::string& UserAcquisitionChannel() const { return data.userAcquisitionChannel; }
    const std::string& UserAcquisitionCampaign() const { return data.userCampaign; }

    // Services take 36 letters at most; whatever comes after twice as many is lost.
    std::string UserAcquisitionCampaign1() const;
    std::string UserAcquisitionCampaign2() const;

private:
    void SplitChannel();

    const Scene& scene;
    RecordFile<DeviceInstallationInfoData> file;
    DeviceInstallationInfoData data;
    std::int64_t installed = 0;  // UTC
    bool isFirstRun = false;
};
