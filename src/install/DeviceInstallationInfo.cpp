/*
 * Keeps the record of this installation: its date, its first version, where the player came from
 * and the days of use. The constructor loads the file, fills what is missing and saves at once, so
 * the other methods find a complete record. RecordAccessDate and SetUserAcquisitionChannel save
 * again after they change it. The date is held twice, as text in the record and as ticks in
 * installed.
 */
#include "install/DeviceInstallationInfo.h"

#include <algorithm>

#include "kit/StringExtensions.h"
#include "kit/TextReading.h"
#include "kit/TimeUtil.h"

void DeviceInstallationInfoData::Members(RecordMembers& member) {
    member("userAcquisitionChannel", userAcquisitionChannel);
    member("userCampaign", userCampaign);
    member("installationDate", installationDate);
    member("firstInstallVersion", firstInstallVersion);
    member("accessedDates", accessedDates);
}

DeviceInstallationInfo::DeviceInstallationInfo(const Scene& scene, SmallFiles& files, const std::string& version)
    : scene(scene), file(files, "device_installation_info.json") {
    file.Load(data);
    const auto saved = ReadIsoText(data.installationDate);
    isFirstRun = !saved;
    installed = saved.value_or(scene.Time().utc);
    // A date that can't be read makes this a first run. Its text is UTC; later runs write the same
    // moment as local text, just as InstallationDate answers.
    data.installationDate = isFirstRun ? ToIsoText(installed) : ToLocalIsoText(installed);
    if (data.firstInstallVersion.empty() || data.firstInstallVersion == "0.0.0") data.firstInstallVersion = version;
    if (data.userCampaign.empty()) SplitChannel();
    file.Save(data);
}

// Older records have both in one text. The campaign begins with the first word that has a line inside: "Poster in
// summer_2025 east".
void DeviceInstallationInfo::SplitChannel() {
    const std::string both = data.userAcquisitionChannel;
    // The search begins at 1, so a blank at the very front can't leave the channel empty. In
    // "Poster in summer_2025 east", "in" is passed over, and the split gives "Poster in" and
    // "summer_2025 east".
    for (std::size_t blank = both.find(' ', 1); blank != both.npos; blank = both.find(' ', blank + 1)) {
        const std::string word = both.substr(blank + 1, both.find(' ', blank + 1) - blank - 1);
        // A word without a line gives npos, and one whose first line is its last letter, as in
        // "summer_", is passed over too.
        if (word.empty() || word.find('_') >= word.size() - 1) continue;
        data.userAcquisitionChannel = Trimmed(std::string_view(both).substr(0, blank));
        data.userCampaign = both.substr(blank + 1);
        return;
    }
}

void DeviceInstallationInfo::RecordAccessDate() {
    const std::string today = DateTimeToString(scene.Time().utc, "yyyy-MM-dd");
    if (std::ranges::count(data.accessedDates, today)) return;
    data.accessedDates.push_back(today);
    file.Save(data);
}

std::int64_t DeviceInstallationInfo::InstallationDate() const {
    return isFirstRun ? installed : ToLocalTime(installed);
}

int DeviceInstallationInfo::GetDaysSinceInstallation() const {
    // Both are cut to whole days before the subtraction, so midnights count and not hours: from
    // 23:00 to 01:00 is one day.
    const std::int64_t days = scene.Time().utc / ticksPerDay - InstallationDate() / ticksPerDay;
    return static_cast<int>(std::max<std::int64_t>(0, days));  // the clock may have been set back
}

void DeviceInstallationInfo::SetUserAcquisitionChannel(const std::string& channel, const std::string& campaign) {
    // Channel and campaign are judged apart, so a later call can still add a campaign to a channel
    // that stays.
    if (data.userAcquisitionChannel.empty() || data.userAcquisitionChannel == "Unknown")
        data.userAcquisitionChannel = channel;
    if (data.userCampaign.empty()) data.userCampaign = campaign;
    file.Save(data);
}

static constexpr std::size_t longestProperty = 36;

std::string DeviceInstallationInfo::UserAcquisitionCampaign1() const {
    return Letters(data.userCampaign, 0, longestProperty);
}
std::string DeviceInstallationInfo::UserAcquisitionCampaign2() const {
    return Letters(data.userCampaign, longestProperty, longestProperty);
}
