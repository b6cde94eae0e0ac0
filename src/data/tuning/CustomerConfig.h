#pragma once
#include "data/names/ProductType.h"
#include "engine/Fields.h"

// "Data/CustomerConfig.asset": what customers and big buyers want, and how long they wait. Times are in seconds.
struct CustomerConfig {
    int openTheBronze = 7;  // customers at a time once this mine is open
    int openTheSilver = 8;
    int openTheGold = 9;
    int openTheSwordCraft = 1;  // weapons that one may want once this one can be forged
    int openTheAxeCraft = 2;
    int openTheHammerCraft = 3;
    bool isRequestQuantityVariable = true;  // else everybody wants one

    Vector3 defaultScale = {1, 1, 0.65f};  // of weapons that are carried as one
    std::vector<Vector3> mergeScales = {{1, 1, 0.7f}, {1, 1, 0.75f}, {1, 1, 0.8f}};
    float mergeScaleDuration = 0.3f;
    Ease mergeScaleEase = OutBack;

    float spawnCooltimeForProduct = 10;  // s, from one big buyer to the next
    bool isSpecialCustomerForOreEnabled = true;
    float spawnCooltimeForOre = 10;
    int specialCustomerTriggerCount = 15;
    int specialCustomerQuantity = 30;
    float waitTime = 60;
    float bonusMultiplier = 0.2f;
    int bigBuyerRewardedAdTokenID = 1;
    int bigBuyerRewardedAdRewardMultiplier = 5;
    std::string bigBuyerRewardedAdPlacement = "BigBuyerRewardedAds";
    float waitingForSpawnDuration = 5;
    float arrivalDuration = 5;

    float trainingCenterFrontWaitAngryTime = 10;
    bool isDummyBrokenLeaveImmediately = true;
    int swordAttackComboCount = 2;
    int axeAttackComboCount = 4;
    int hammerAttackComboCount = 2;

    void Authored(Fields& field);

    // Of so many weapons that became one; a level without an entry looks like a single weapon.
    Vector3 GetMergeScale(int mergeLevel) const;
    int GetAttackComboCount(ProductType productType) const;
    // A reward that doesn't grow is no reward for a video.
    int BigBuyerRewardedAdRewardMultiplier() const {
        return bigBuyerRewardedAdRewardMultiplier < 2 ? 1 : bigBuyerRewardedAdRewardMultiplier;
    }
};
