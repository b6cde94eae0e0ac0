#pragma once
#include "engine/Fields.h"

enum class FieldRewardOfferRewardValueType;

// "Data/FieldRewardOfferObjectConfig.asset": how gifts look in the world, and how they come and go.
struct FieldRewardOfferObjectConfig {
    void Authored(Fields& field);
    const std::string& GetRewardValueColor(FieldRewardOfferRewardValueType type) const;

    float showDuration = 0.25f;  // s
    float hideDuration = 0.2f;
    Ease showEase = OutBack;
    Ease hideEase = InBack;
    float mineModelRotationY = 40;  // degrees: the camera looks from elsewhere there
    float mineModelScale = 1.2f;
    std::string multiplierRewardValueColor = "#2E9E4A";
    std::string amountRewardValueColor = "#E0A32E";
    std::string unlimitedRewardValueColor = "#6B5BC4";
};
