/*
 * Binds the settings for gifts to their names in the asset and picks the colour in which a
 * reward's value is written, by the type that FieldRewardOfferTexts gives to that value.
 */
#include "offers/FieldRewardOfferObjectConfig.h"

#include "offers/FieldRewardOfferTexts.h"

static const Registered<FieldRewardOfferObjectConfig> registeredFieldRewardOfferObjectConfig;

void FieldRewardOfferObjectConfig::Authored(Fields& field) {
    field("showDuration", showDuration, AMoment);
    field("hideDuration", hideDuration, AMoment);
    field("showEase", showEase);
    field("hideEase", hideEase);
    field("mineModelRotationY", mineModelRotationY);
    field("mineModelScale", mineModelScale, MoreThan(0));
    field("multiplierRewardValueColor", multiplierRewardValueColor, AnInk);
    field("amountRewardValueColor", amountRewardValueColor, AnInk);
    field("unlimitedRewardValueColor", unlimitedRewardValueColor, AnInk);
}

const std::string& FieldRewardOfferObjectConfig::GetRewardValueColor(FieldRewardOfferRewardValueType type) const {
    // None ends up here. The text is static because the function returns a reference, which would
    // dangle if it led to an ordinary local string.
    static const std::string white = "#FFFFFF";
    switch (type) {
        case FieldRewardOfferRewardValueType::Multiplier: return multiplierRewardValueColor;
        case FieldRewardOfferRewardValueType::Amount: return amountRewardValueColor;
        case FieldRewardOfferRewardValueType::Unlimited: return unlimitedRewardValueColor;
        default: return white;
    }
}
