#include "data/tuning/CustomerConfig.h"

static const Registered<CustomerConfig> registeredCustomerConfig;

void CustomerConfig::Authored(Fields& field) {
    field("openTheBronze", openTheBronze, From(1));
    field("openTheSilver", openTheSilver, From(1));
    field("openTheGold", openTheGold, From(1));
    field("openTheSwordCraft", openTheSwordCraft, From(1));
    field("openTheAxeCraft", openTheAxeCraft, From(1));
    field("openTheHammerCraft", openTheHammerCraft, From(1));
    field("isRequestQuantityVariable", isRequestQuantityVariable);
    field("defaultScale", defaultScale, MoreThan(0));
    field("mergeScales", mergeScales, MoreThan(0));
    field("mergeScaleDuration", mergeScaleDuration, AMoment);
    field("mergeScaleEase", mergeScaleEase);
    field("spawnCooltimeForProduct", spawnCooltimeForProduct, AWhile);
    field("isSpecialCustomerForOreEnabled", isSpecialCustomerForOreEnabled);
    field("spawnCooltimeForOre", spawnCooltimeForOre, AWhile);
    field("specialCustomerTriggerCount", specialCustomerTriggerCount, From(1));
    field("specialCustomerQuantity", specialCustomerQuantity, From(1));
    field("waitTime", waitTime, AWhile);
    field("bonusMultiplier", bonusMultiplier, From(0));
    field("bigBuyerRewardedAdTokenID", bigBuyerRewardedAdTokenID, Noun{"TokenData"});
    field("bigBuyerRewardedAdRewardMultiplier", bigBuyerRewardedAdRewardMultiplier, From(1));
    field("bigBuyerRewardedAdPlacement", bigBuyerRewardedAdPlacement);
    field("waitingForSpawnDuration", waitingForSpawnDuration, AWhile);
    field("arrivalDuration", arrivalDuration, AWhile);
    field("trainingCenterFrontWaitAngryTime", trainingCenterFrontWaitAngryTime, AWhile);
    field("isDummyBrokenLeaveImmediately", isDummyBrokenLeaveImmediately);
    field("swordAttackComboCount", swordAttackComboCount, From(1));
    field("axeAttackComboCount", axeAttackComboCount, From(1));
    field("hammerAttackComboCount", hammerAttackComboCount, From(1));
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
