#include "data/tuning/FieldRewardOfferPlacementConfig.h"

static const Registered<FieldRewardOfferPlacementConfig> registeredFieldRewardOfferPlacementConfig;

void FieldRewardOfferPlacementConfig::Authored(Fields& field) {
    field("samplePointSpacing", samplePointSpacing);
    field("minPlayerDistance", minPlayerDistance);
    field("offerMinimumDistance", offerMinimumDistance);
    field("specialCustomerTriggerDistance", specialCustomerTriggerDistance);
    field("relocateCheckInterval", relocateCheckInterval);
    field("relocateDistance", relocateDistance);
    field("mineSidePadding", mineSidePadding);
    field("mineEntrancePadding", mineEntrancePadding);
    field("mineExitPadding", mineExitPadding);
    field("rockMinimumDistance", rockMinimumDistance);
    field("oreContainerMinimumDistance", oreContainerMinimumDistance);
    field("bombBarrelMinimumDistance", bombBarrelMinimumDistance);
    field("beaconMinimumDistance", beaconMinimumDistance);
    field("dynamiteBoxMinimumDistance", dynamiteBoxMinimumDistance);
}

float FieldRewardOfferPlacementConfig::GetMinimumDistance(FieldRewardOfferMineObstacleType type) const {
    switch (type) {
        case FieldRewardOfferMineObstacleType::Rock: return rockMinimumDistance;
        case FieldRewardOfferMineObstacleType::OreContainer: return oreContainerMinimumDistance;
        case FieldRewardOfferMineObstacleType::BombBarrel: return bombBarrelMinimumDistance;
        case FieldRewardOfferMineObstacleType::Beacon: return beaconMinimumDistance;
        case FieldRewardOfferMineObstacleType::DynamiteBox: return dynamiteBoxMinimumDistance;
    }
    return 0;
}
