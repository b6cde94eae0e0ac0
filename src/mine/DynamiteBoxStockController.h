#pragma once
#include "data/names/MineType.h"

class UserCacheService;

// The dynamite of a mine. All boxes there share it, and as long as one of them is open, more is made until they are
// full. How much they hold and how long a stick takes are upgrades, the same in all mines.
class DynamiteBoxStockController {
public:
    DynamiteBoxStockController(MineType mineType, UserCacheService& user) : mineType(mineType), user(user) {}

    void Tick(float deltaTime);  // only while a box is open
    bool TryProduce();           // false: full
    void Consume();              // the miner takes one

    int CurrentStock() const;
    int GetStockCapacity() const;
    bool IsFull() const { return CurrentStock() >= GetStockCapacity(); }

    // The stick that is being made
    float GetProgress() const;     // from 0 to 1
    int GetRemainSeconds() const;  // rounded up

private:
    float GetProductionInterval() const;  // s

    MineType mineType;
    UserCacheService& user;
    float elapsedTime = 0;  // s
};
