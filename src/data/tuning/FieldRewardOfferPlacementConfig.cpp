#include "data/tuning/FieldRewardOfferPlacementConfig.h"

static const Registered<FieldRewardOfferPlacementConfig> registeredFieldRewardOfferPlacementConfig;

void FieldRewardOfferPlacementConfig::Authored(Fields& field) {
    field("samplePointSpacing", samplePointSpacing, From(0));
    if (samplePointSpacing > 0) field("samplePointSpacing", samplePointSpacing, MoreThan(0.1));  // else too many points
    field("minPlayerDistance", minPlayerDistance, From(0, 100));
    field("offerMinimumDistance", offerMinimumDistance, From(0, 100));
    field("specialCustomerTriggerDistance", specialCustomerTriggerDistance, From(0, 100));
    field("relocateCheckInterval", relocateCheckInterval, AWhile);
    field("relocateDistance", relocateDistance, From(0, 100));
    field("mineSidePadding", mineSidePadding, From(0, 100));
    field("mineEntrancePadding", mineEntrancePadding, From(0, 100));
    field("mineExitPadding", mineExitPadding, From(0, 100));
    field("rockMinimumDistance", rockMinimumDistance, From(0, 100));
    field("oreContainerMinimumDistance", oreContainerMinimumDistance, From(0, 100));
    field("bombBarrelMinimumDistance", bombBarrelMinimumDistance, From(0, 100));
    field("beaconMinimumDistance", beaconMinimumDistance, From(0, 100));
    field("dynamiteBoxMinimumDistance", dynamiteBoxMinimumDistance, From(0, 100));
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
