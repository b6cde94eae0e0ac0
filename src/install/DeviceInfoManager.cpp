/*
 * Keeps what is known of the device in a file and asks a service for the country when it is still
 * unknown. Initialize comes first, as it loads the data that the setters change and save.
 */
#include "install/DeviceInfoManager.h"

#include <algorithm>

#include "engine/Device.h"
#include "engine/Web.h"
#include "kit/TextReading.h"

void DeviceInfoData::Members(RecordMembers& member) {
    member("countryCode", countryCode);
    member("deviceId", deviceId);
    member("operatingSystem", operatingSystem);
    member("advertisingId", advertisingId);
    member("altAttributionId", altAttributionId);
    member("attributionId", attributionId);
}

// Some page that has nothing to do with it may answer, too, and its text would stay for good.
static std::string CountryIn(const WebAnswer& answer) {
    const std::string_view code = Trimmed(answer.body);
    // Accepts exactly two capitals: "KR" passes, "kr" or a page of HTML does not.
    const bool isCountry =
        code.size() == 2 && std::ranges::all_of(code, [](char letter) { return letter >= 'A' && letter <= 'Z'; });
    return answer.error.empty() && isCountry ? std::string(code) : "Unknown";
}

Task<bool> DeviceInfoManager::Initialize() {
    file.Load(data);
    const Device device = Device::This();
    // A stored id wins over the one the device reports now.
    if (data.deviceId.empty()) data.deviceId = device.id;
    if (data.operatingSystem.empty()) data.operatingSystem = device.system;
    if (data.countryCode.empty()) data.countryCode = "Unknown";
    // Saved before the request, so the ids are kept even if no answer comes.
    file.Save(data);
    if (data.countryCode != "Unknown" || outside.addresses.country.empty()) co_return true;

    // After a failure "Unknown" is stored, so the next Initialize asks again.
    data.countryCode = CountryIn(co_await Ask({.url = outside.addresses.country + "/country"}));
    file.Save(data);
    co_return data.countryCode != "Unknown";
}

void DeviceInfoManager::SetAdvertisingId(const std::string& id) {
    data.advertisingId = id;
    file.Save(data);
}

void DeviceInfoManager::SetAttributionId(const std::string& id) {
    // An empty id must not wipe out a known one.
    if (id.empty()) return;
    data.attributionId = id;
    file.Save(data);
}

void DeviceInfoManager::ForgetIds() {
    // The device's own id and the country stay.
    data.advertisingId = data.altAttributionId = data.attributionId = "";
    file.Save(data);
}
