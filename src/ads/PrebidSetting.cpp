/*
 * Registers the settings and ties each field, from the platforms down to the slot ids, to the name
 * under which Fields finds it.
 */
#include "ads/PrebidSetting.h"

static const Registered<PrebidSetting> registeredPrebidSetting;

void PrebidSetting::Authored(Fields& field) {
    field("Android", Android);
    field("IOS", IOS);
}

void PrebidSetting::PlatformInfo::Authored(Fields& field) {
    field("Id", Id);
    field("SlotIds", SlotIds);
}

void PrebidSetting::SlotIds::Authored(Fields& field) {
    field("Banner", Banner);
    field("Interstitial", Interstitial);
    field("RewardedVideo", RewardedVideo);
}
