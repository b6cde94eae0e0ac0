/*
 * Tests how a device is sorted into tiers, by a remote table of models and by its hardware. Sort
 * makes up a device and has a new DeviceTierConfig judge it, so remote values must be set before
 * the call.
 */
#include "TestGame.h"
#include "ads/DeviceTierConfig.h"
#include "launch/Framework.h"

struct DeviceTierConfigTest : TestGame {
    DeviceTierConfig& Sort(const std::string& model, int memory = 0, int graphicsMemory = 0, int processors = 1) {
        Device device;
        device.model = model;
        device.memory = memory;
        device.graphicsMemory = graphicsMemory;
        device.processors = processors;
        auto& tier = scene.Root().AddChild("Tier").Add<DeviceTierConfig>();
        tier.Initialize(device);
        return tier;
    }
};

TEST_F(DeviceTierConfigTest, ATableSaysWhatAdsOnADevicePay) {
    framework->dataBase.UpdateRemoteConfig("DEVICE_TIER_BANNER_INTERVAL", "9");
    framework->dataBase.UpdateRemoteConfig("DEVICE_TIER_ECPM_DATA", R"({"version": 3, "android": {
        "Samsung|SM-S918": "P", "Samsung|SM-S918U": "H", "AT&T|Radiant": "M", "Pixel|Pixel": "X"}, "ios": {}})");
    // Upper and lower case don't matter, nor does the & in AT&T. SM-S918B has no entry and falls
    // under SM-S918, while SM-S918U has its own, which beats the shorter one. The letter X is no
    // tier, and another brand doesn't match.
    for (const auto& [model, tier] :
         {std::pair("samsung SM-S918B", DeviceTier::Premium), std::pair("SAMSUNG sm-s918u", DeviceTier::High),
          std::pair("att Radiant Max", DeviceTier::Mid), std::pair("Pixel", DeviceTier::Unknown),
          std::pair("google SM-S918", DeviceTier::Unknown)})
        EXPECT_EQ(Sort(model).CurrentEcpmTier, tier) << model;
    std::string warnings;
    const auto reading = scene.log.written.Subscribe([&](LogLevel level, const std::string& line) {
        if (level == LogLevel::Warning) warnings += line;
    });
    // The 9 set above isn't accepted and counts as not found; 10, further down, is.
    EXPECT_EQ(Sort("").BannerInterval, -1);
    EXPECT_EQ(warnings, "[DeviceTier] Banner interval Remote Config not found, using default: -1");

    framework->dataBase.UpdateRemoteConfig("DEVICE_TIER_BANNER_INTERVAL", "10");
    // Not a table, so the local one is used and a warning says so.
    framework->dataBase.UpdateRemoteConfig("DEVICE_TIER_ECPM_DATA", "0");
    EXPECT_EQ(Sort("Standard PC").CurrentEcpmTier, DeviceTier::Low) << "the table that came with the game";
    EXPECT_EQ(Sort("").BannerInterval, 10);
    EXPECT_TRUE(warnings.ends_with("fallback to local asset: DEVICE_TIER_ECPM_DATA"));
}

TEST_F(DeviceTierConfigTest, ItsPartsSayWhatADeviceCanDo) {
    const DeviceTierConfig& tier = Sort("", 8000, 0, 8);
    EXPECT_EQ(tier.CurrentDeviceTier, DeviceTier::High);
    // The points alone add up to 4, so total:6 also pins down how they are combined.
    EXPECT_EQ(tier.DeviceTierReport, "ram:8000(2) gpuMem:0(1) shader:40(0) cores:8(1) total:6 tier:High");
    EXPECT_EQ(Sort("", 16000, 4000, 16).CurrentDeviceTier, DeviceTier::Premium);
    EXPECT_EQ(Sort("", 2000, 500, 2).CurrentDeviceTier, DeviceTier::Low);
}
