/*
 * Looks up the token for an event in two authored lists, one for first openings and one for values
 * reached. Both searches run through the whole list instead of stopping at a match, which is how a
 * later entry overrides an earlier one.
 */
#include "reports/AltAttributionEventSettings.h"

static const Registered<AltAttributionEventSettings> registeredAltAttributionEventSettings;

void AltAttributionEventSettings::Authored(Fields& field) {
    field("_firstOpenEventInfos", _firstOpenEventInfos);
    field("_specificValueEventInfos", _specificValueEventInfos);
}

void AltAttributionEventSettings::FirstOpenEventInfo::Authored(Fields& field) {
    field("FirstOpenStyleEnum", FirstOpenStyleEnum);
    field("EventToken", EventToken);
}

void AltAttributionEventSettings::SpecificValueEventInfo::Authored(Fields& field) {
    field("ValueStyleEnum", ValueStyleEnum);
    field("ActionStyleEnum", ActionStyleEnum);
    field("Value", Value);
    field("EventToken", EventToken);
}

std::string AltAttributionEventSettings::TryGetFirstOpenEventToken(EFirstOpenStyle style) const {
    std::string token;
    for (const FirstOpenEventInfo& info : _firstOpenEventInfos)
        if (info.FirstOpenStyleEnum == style && style != EFirstOpenStyle::Unknown) token = info.EventToken;
    return token;
}

std::string AltAttributionEventSettings::TryGetSpecificEventToken(ESpecificValueStyle valueStyle,
                                                                  ESpecificActionStyle actionStyle, int value) const {
    // With either style Unknown nothing matches, not even an entry left at its defaults. The value
    // has to be equal, not just reached: an entry for 5 gives no token for 6.
    const bool isKnown = valueStyle != ESpecificValueStyle::Unknown && actionStyle != ESpecificActionStyle::Unknown;
    std::string token;
    for (const SpecificValueEventInfo& info : _specificValueEventInfos)
        if (isKnown && info.ValueStyleEnum == valueStyle && info.ActionStyleEnum == actionStyle && info.Value == value)
            token = info.EventToken;
    return token;
}
