#pragma once
#include "engine/Fields.h"

NAMED_ENUM(EFirstOpenStyle, Unknown = 0, App = 1, Shop = 2, Shop_RewardedVideo = 3);
NAMED_ENUM(ESpecificValueStyle, Unknown = 0, Level = 10, User_Level = 11, AdImpression_All = 20,
           AdImpression_Interstitial = 21, AdImpression_RewardedVideo = 22, AdImpression_Banner = 23);

// When something is told: at its start, at its end, or always.
NAMED_ENUM(ESpecificActionStyle, Unknown = 0, Start = 1, End = 2, Allways = 3);

// By which tokens the other attribution service knows what players reach.
struct AltAttributionEventSettings {
    void Authored(Fields& field);

    // Empty if there is none. Of two for the same, the later one counts.
    std::string TryGetFirstOpenEventToken(EFirstOpenStyle style) const;
    std::string TryGetSpecificEventToken(ESpecificValueStyle valueStyle, ESpecificActionStyle actionStyle,
                                         int value) const;

    struct FirstOpenEventInfo {
        void Authored(Fields& field);
        EFirstOpenStyle FirstOpenStyleEnum = EFirstOpenStyle::Unknown;
        std::string EventToken;
    };
    struct SpecificValueEventInfo {
        void Authored(Fields& field);
        ESpecificValueStyle ValueStyleEnum = ESpecificValueStyle::Unknown;
        ESpecificActionStyle ActionStyleEnum = ESpecificActionStyle::Unknown;
        int Value = 0;
        std::string EventToken;
    };
    std::vector<FirstOpenEventInfo> _firstOpenEventInfos;
    std::vector<SpecificValueEventInfo> _specificValueEventInfos;
};
