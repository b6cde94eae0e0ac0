/*
 * Finds two independent tiers for a device and how many seconds lie between banners. Initialize
 * does it all, once: it takes the interval and the table from remote values, falls back to the
 * table among the game's files, then lets ResolveEcpmTier look the model up in it and
 * ResolveDeviceTier add up points for the hardware. The results stay in public fields, which keep
 * their defaults until then.
 */
#include "ads/DeviceTierConfig.h"

#include <algorithm>

#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "install/DataBase.h"
#include "kit/CollectionExtensions.h"

// Only these capitals count. ResolveEcpmTier lowers the device's name but not its code, so "p" in
// a table gives Unknown.
static DeviceTier ParseTier(std::string_view code) {
    return code == "P"   ? DeviceTier::Premium
           : code == "H" ? DeviceTier::High
           : code == "M" ? DeviceTier::Mid
           : code == "L" ? DeviceTier::Low
                         : DeviceTier::Unknown;
}

namespace {

// The table that is there from the start. Whoever sends another one later is not bound to it.
struct DeviceTierMap {
    void Authored(Fields& field) {
        const std::pair<const char*, Devices*> all[] = {{"android", &android}, {"ios", &ios}, {"ios_name", &iosName}};
        for (const auto& [system, devices] : all) {
            field(system, *devices, Required);
            for (const auto& [device, code] : *devices)
                field.Need(ParseTier(code) != DeviceTier::Unknown, "there is no tier " + code, "." + device);
        }
    }
    using Devices = OrderedMap<std::string, std::string>;
    Devices android, ios, iosName;
};

}  // namespace

static const Registered<DeviceTierMap> registeredDeviceTierMap;

static constexpr int leastBannerInterval = 10;  // s
static constexpr int shaderLevel = 40;          // of what the game draws with on a desktop

void DeviceTierConfig::Initialize(const Device& device) {
    if (std::exchange(isInitialized, true)) return;
    // Has to be set before ResolveEcpmTier runs, which reads the name from here and not from the
    // device.
    DetectedDevice = device.model;
    const auto valueOf = [&](const char* key) {
        const std::string* value = Service<DataBase>().GetRemoteConfigValue(key);
        return value ? *value : "";
    };
    const int interval = IntValue(valueOf("DEVICE_TIER_BANNER_INTERVAL"), 0);
    const Log& log = Object().scene.log;
    // Anything below 10 leaves BannerInterval as it was: a remote 5 keeps the -1 it starts with,
    // while 10 is taken.
    if (interval >= leastBannerInterval)
        BannerInterval = interval;
    else
        log.Warn("[DeviceTier] Banner interval Remote Config not found, using default: " +
                 std::to_string(BannerInterval));

    std::string table = valueOf("DEVICE_TIER_ECPM_DATA");
    // A remote "0" counts as no table, just like an empty one. If the file is missing too, the
    // lookup goes on with an empty text and the tier stays Unknown.
    if (IsNullOrEmpty(table) || table == "0") {
        log.Warn("[DeviceTier] Remote Config value not found, fallback to local asset: DEVICE_TIER_ECPM_DATA");
        const auto local = ReadFile("content/journey/assets/DeviceTier/device_tier_map.json");
        if (!local) log.Warn("[DeviceTier] device_tier_map.json not found in Resources/DeviceTier/");
        table = local.value_or("");
    }
    CurrentEcpmTier = ResolveEcpmTier(table);
    CurrentDeviceTier = ResolveDeviceTier(device);
    log.Info(Format("[DeviceTier] '{0}' → eCPM:{1} / Device:{2}",
                    {DetectedDevice, ToText(CurrentEcpmTier), ToText(CurrentDeviceTier)}));
}

// Trimming matters for the model, which ResolveEcpmTier cuts out with the space still in front.
// The letter is unsigned because tolower is undefined for negative values.
static std::string Lower(std::string_view text) {
    std::string lower(Trimmed(text));
    std::ranges::transform(lower, lower.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return lower;
}

// The table knows devices as "Samsung|SM-S918": an exact one counts first, then the first of the same maker whose model
// is a part of ours, or ours of it.
DeviceTier DeviceTierConfig::ResolveEcpmTier(std::string_view table) const {
    // "samsung SM-S918B" becomes maker "samsung" and model "sm-s918b". A name without a space
    // serves as both maker and model.
    const std::size_t space = DetectedDevice.find(' ');
    const bool hasMaker = space != DetectedDevice.npos && space > 0;
    std::string maker = Lower(DetectedDevice.substr(0, hasMaker ? space : DetectedDevice.size()));
    if (maker == "att") maker = "at&t";
    const std::string model = Lower(hasMaker ? DetectedDevice.substr(space) : DetectedDevice);

    const auto sections = MembersIn(table);
    const auto devices = MembersIn(sections ? sections->GetOr("android", "") : "");
    if (!devices) return DeviceTier::Unknown;
    const std::string* similar = nullptr;
    for (const auto& [device, code] : *devices) {
        const std::vector<std::string> parts = ToStringList(Lower(device), '|');
        if (parts.size() != 2 || parts[0] != maker) continue;
        // An exact match ends the search even if a similar one came earlier, and even if its code
        // is Unknown.
        if (parts[1] == model) return ParseTier(code);
        // "sm-s918" is part of "sm-s918b", so that entry is remembered, but the loop goes on
        // because an exact one may still follow. The pointer leads into devices, which must
        // outlive it.
        if (!similar && (parts[1].find(model) != model.npos || model.find(parts[1]) != model.npos)) similar = &code;
    }
    return similar ? ParseTier(*similar) : DeviceTier::Unknown;
}

DeviceTier DeviceTierConfig::ResolveDeviceTier(const Device& device) {
    const int ram = device.memory, gpu = device.graphicsMemory;
    // Each threshold reached adds a point: 8000 gives 2, and 3000 gives 0.
    const int ramScore = (ram >= 11000) + (ram >= 7000) + (ram >= 3500);
    // Graphics memory that isn't known gets the middle score of 1, whereas a known 1000 gets 0.
    const int gpuScore = gpu <= 0 ? 1 : (gpu >= 4000) + (gpu >= 2000);
    const int shaderScore = shaderLevel >= 50;
    const int coreScore = device.processors >= 8;
    // Memory counts double. With ram 8000, graphics memory 2000 and 8 processors the total is 1 +
    // 4 + 0 + 1 = 6, which is High; with ram 12000 it is 8, which is Premium.
    const int total = gpuScore + 2 * ramScore + shaderScore + coreScore;
    const DeviceTier tier = total > 6   ? DeviceTier::Premium
                            : total > 4 ? DeviceTier::High
                            : total > 2 ? DeviceTier::Mid
                                        : DeviceTier::Low;
    DeviceTierReport =
        Format("ram:{0}({1}) gpuMem:{2}({3}) ", {ram, ramScore, gpu, gpuScore}) +
        Format("shader:{0}({1}) cores:{2}({3}) ", {shaderLevel, shaderScore, device.processors, coreScore}) +
        Format("total:{0} tier:{1}", {total, ToText(tier)});
    return tier;
}
