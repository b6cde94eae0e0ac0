#pragma once
#include <array>
#include <optional>

#include "data/names/MineType.h"
#include "engine/Event.h"
#include "engine/OrderedMap.h"

class Dynamite;
class UserCacheService;

// The dynamite of a mine. All boxes there share it, and as long as one of them is open, more is made until they are
// full. How much they hold and how long a stick takes are upgrades, the same in all mines.
class DynamiteBoxStockController {
public:
    DynamiteBoxStockController(MineType mineType, UserCacheService& user);
    DynamiteBoxStockController(const DynamiteBoxStockController&) = delete;

    void Tick(float deltaTime);  // only while a box is open
    bool TryProduce();           // false: full
    void Lend(Dynamite& stick);  // to the miner. Until it is lit it belongs to the stock, also in the save

    int CurrentStock() const;
    bool IsOfUse() const;  // without rocks in an open room, dynamite only keeps the miner from digging
    int GetStockCapacity() const;
    bool IsFull() const { return CurrentStock() >= GetStockCapacity(); }

    // The stick that is being made
    float GetProgress() const;     // from 0 to 1
    int GetRemainSeconds() const;  // rounded up

private:
    float GetProductionInterval() const;  // s

    MineType mineType;
    UserCacheService& user;
    OrderedMap<const Dynamite*, Subscription> lent;
    float elapsedTime = 0;                // s
    mutable std::optional<bool> isOfUse;  // until a rock breaks or a place opens
    std::array<Subscription, 2> changes;
};
