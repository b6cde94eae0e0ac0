#include "data/tuning/CustomerConfig.h"

static const Registered<CustomerConfig> registeredCustomerConfig;

void CustomerConfig::Authored(Fields& field) {
    field("openTheBronze", openTheBronze);
    field("openTheSilver", openTheSilver);
    field("openTheGold", openTheGold);
    field("openTheSwordCraft", openTheSwordCraft);
    field("openTheAxeCraft", openTheAxeCraft);
    field("openTheHammerCraft", openTheHammerCraft);
    field("isRequestQuantityVariable", isRequestQuantityVariable);
    field("defaultScale", defaultScale);
    field("mergeScales", mergeScales);
    field("mergeScaleDuration", mergeScaleDuration);
    field("mergeScaleEase", mergeScaleEase);
    field("spawnCooltimeForProduct", spawnCooltimeForProduct);
    field("isSpecialCustomerForOreEnabled", isSpecialCustomerForOreEnabled);
    field("spawnCooltimeForOre", spawnCooltimeForOre);
    field("specialCustomerTriggerCount", specialCustomerTriggerCount);
    field("specialCustomerQuantity", specialCustomerQuantity);
    field("waitTime", waitTime);
    field("bonusMultiplier", bonusMultiplier);
    field("bigBuyerRewardedAdTokenID", bigBuyerRewardedAdTokenID);
    field("bigBuyerRewardedAdRewardMultiplier", bigBuyerRewardedAdRewardMultiplier);
    field("bigBuyerRewardedAdPlacement", bigBuyerRewardedAdPlacement);
    field("waitingForSpawnDuration", waitingForSpawnDuration);
    field("arrivalDuration", arrivalDuration);
    field("trainingCenterFrontWaitAngryTime", trainingCenterFrontWaitAngryTime);
    field("isDummyBrokenLeaveImmediately", isDummyBrokenLeaveImmediately);
    field("swordAttackComboCount", swordAttackComboCount);
    field("axeAttackComboCount", axeAttackComboCount);
    field("hammerAttackComboCount", hammerAttackComboCount);
}

Vector3 CustomerConfig::GetMergeScale(int mergeLevel) const {
    return mergeLevel >= 1 && mergeLevel <= std::ssize(mergeScales) ? mergeScales[mergeLevel - 1] : defaultScale;
}

int CustomerConfig::GetAttackComboCount(ProductType productType) const {
    switch (productType) {
        case ProductType::Sword: return swordAttackComboCount;
        case ProductType::Axe: return axeAttackComboCount;
        case ProductType::Hammer: return hammerAttackComboCount;
        default: return 0;
    }
}
