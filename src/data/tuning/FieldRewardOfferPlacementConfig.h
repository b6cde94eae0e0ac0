#pragma once
#include "engine/Fields.h"

NAMED_ENUM(FieldRewardOfferMineObstacleType, Rock = 0, OreContainer = 1, BombBarrel = 2, Beacon = 3, DynamiteBox = 4);

// "Data/FieldRewardOfferPlacementConfig.asset": where offers may stand. All in metres, but for the one interval.
struct FieldRewardOfferPlacementConfig {
    float samplePointSpacing = 0.5f;  // of the places that are tried
    float minPlayerDistance = 2;
    float offerMinimumDistance = 3;            // from one to the next
    float specialCustomerTriggerDistance = 3;  // at which the miner has reached his first big buyer
    float relocateCheckInterval = 0.5f;        // s; in a mine, offers follow the miner
    float relocateDistance = 10;
    float mineSidePadding = 1.5f;
    float mineEntrancePadding = 1.5f;
    float mineExitPadding = 1.5f;
    float rockMinimumDistance = 2;
    float oreContainerMinimumDistance = 2.5f;
    float bombBarrelMinimumDistance = 1.25f;
    float beaconMinimumDistance = 1.5f;
    float dynamiteBoxMinimumDistance = 2;

    void Authored(Fields& field);
    float GetMinimumDistance(FieldRewardOfferMineObstacleType type) const;
};
