#pragma once
#include <optional>

#include "ingame/InGameParts.h"

class TradeOrders;
enum class DynamiteUpgradeType;
enum class FacilityUpgradeType;
enum class PlaceType;
enum class PlayerUpgradeType;
enum class ProductType;
struct PlayerUpgradeData;
struct WorkerUpgradeData;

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
    bool TryWorkerUpgrade(PlaceType worker);
    bool TryFacilityUpgrade(PlaceType place, FacilityUpgradeType type);
    bool TryWeaponUpgrade(int weaponID);
    bool TryUpgradeDiggingPower(int toolID);
    bool TryUpgradeDiggingSpeed(int toolID);
    bool TryUpgradeDynamite(DynamiteUpgradeType type);

    // As a gift: only the next level must exist.
    bool TryApplyWorkerUpgrade(PlaceType worker);
    bool TryApplyFacilityUpgrade(PlaceType place, FacilityUpgradeType type);

private:
    struct Price {
        int gold = 0;
        int specialOre = 0;
    };
    template <class Level> static std::optional<Price> StepPrice(const Level* now, const Level* next);

    // Of the next level; nothing if there is none, or it is not for sale yet.
    std::optional<Price> PlayerPrice(const PlayerUpgradeData& upgrade) const;
    std::optional<Price> WorkerPrice(const WorkerUpgradeData& upgrade) const;
    std::optional<Price> WeaponPrice(int weaponID) const;

    bool CanPay(const std::optional<Price>& price) const;
    bool TrySpend(const std::optional<Price>& price);  // tells the player if he has too little

    InGameParts parts;
    TradeOrders& trade;
};
