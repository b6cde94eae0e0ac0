#pragma once
#include "install/RecordFile.h"
#include "outside/OutsideSettings.h"

struct DeviceInfoData {
    void Members(RecordMembers& member);

    std::string countryCode;  // "KR"; "Unknown" if nobody could say
    std::string deviceId;
    std::string operatingSystem;
    std::string advertisingId;  // never to be logged
    std::string altAttributionId;
    std::string attributionId;
};

// Whose machine this is, as services know it.
class DeviceInfoManager {
public:
    DeviceInfoManager(SmallFiles& files, const OutsideSettings& outside)
        : file(files, "device_info.json"), outside(outside) {}

    Task<bool> Initialize();  // ends when the country is known, or never will be

    const DeviceInfoData& Data() const { return data; }
    void SetAdvertisingId(const std::string& id);
    void SetAttributionId(const std::string& id);  // none changes nothing
    void ForgetIds();                              // by which services know him

private:
    RecordFile<DeviceInfoData> file;
    const OutsideSettings& outside;
    DeviceInfoData data;
};
