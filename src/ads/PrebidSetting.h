#pragma once
#include "engine/Fields.h"
#include "install/RuntimeEnvironment.h"

// By which ids the service knows us that asks others for their bids before an ad is loaded. Without ids, nobody is
// asked.
struct PrebidSetting {
    struct SlotIds {
        void Authored(Fields& field);
        std::string Banner, Interstitial, RewardedVideo;
    };
    struct PlatformInfo {
        void Authored(Fields& field);
        std::string Id;
        ::PrebidSetting::SlotIds SlotIds;
    };
    void Authored(Fields& field);

    PlatformInfo Android, IOS;
    const PlatformInfo& CurPlatform() const { return RuntimeEnvironment::IsAndroid ? Android : IOS; }
};
