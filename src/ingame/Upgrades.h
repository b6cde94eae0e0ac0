#pragma once
#include "ingame/InGameParts.h"

class TradeOrders;
enum class FacilityUpgradeType;
enum class PlaceType;
enum class PlayerUpgradeType;
enum class ProductType;

// What upgrades have made of the miner, his workers and his stands, and how he buys the next ones. Each try sends its
// event first, so that guidance sees it even if it fails; one that fails changes nothing.
class Upgrades {
public:
    Upgrades(const InGameParts& parts, TradeOrders& trade) : parts(parts), trade(trade) {}

    // These three throw if content lacks the upgrade or its level.
    float GetPlayerUpgradeValue(PlayerUpgradeType type) const;
    float GetWorkerUpgradeValue(PlaceType worker) const;
    float GetWorkerUpgradeBaseValue(PlaceType worker) const;
    int GetFacilityUpgradeValue(PlaceType place, FacilityUpgradeType type) const;
    int GetFacilityVisualState(PlaceType place) const;  // from 0; more levels make it finer
    float GetMakingTime(ProductType productType) const;

    // Whether the player could buy one now.
    bool HasAnyAvailablePlayerUpgrade() const;
    bool HasAnyAvailableWorkerUpgrade() const;
    bool HasAnyAvailableWeaponUpgrade() const;

    bool TryPlayerUpgrade(PlayerUpgradeType type);
    bool TryWeaponUpgrade(int weaponID);

private:
    bool TrySpend(int gold, int specialOre);
    bool CanPay(int gold, int specialOre) const;

    InGameParts parts;
    TradeOrders& trade;
};
