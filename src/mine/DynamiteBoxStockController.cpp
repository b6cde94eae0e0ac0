/*
 * Turns elapsed time into sticks, one interval at a time. The count is kept per mine in the user
 * cache; only the time towards the next stick lives here.
 */
#include "mine/DynamiteBoxStockController.h"

#include <algorithm>
#include <cmath>

#include "data/names/DynamiteUpgradeType.h"
#include "save/UserCacheService.h"

void DynamiteBoxStockController::Tick(float deltaTime) {
    const float interval = GetProductionInterval();
    // Without a positive interval nothing is made, and the loop below would not use up any time.
    if (interval <= 0) return;
    // With an interval of 10 s, 8 s elapsed and a step of 15 s, two sticks are made and 3 s
    // remain.
    elapsedTime += deltaTime;
    while (elapsedTime >= interval && TryProduce()) elapsedTime -= interval;
    // Time isn't saved up while full: the next stick starts from zero.
    if (IsFull()) elapsedTime = 0;
}

bool DynamiteBoxStockController::TryProduce() {
    if (IsFull()) return false;
    user.SetDynamiteBoxStock(mineType, CurrentStock() + 1);
    return true;
}

void DynamiteBoxStockController::Consume() {
    if (CurrentStock() > 0) user.SetDynamiteBoxStock(mineType, CurrentStock() - 1);
}

int DynamiteBoxStockController::CurrentStock() const { return user.GetDynamiteBoxStock(mineType); }

int DynamiteBoxStockController::GetStockCapacity() const {
    return static_cast<int>(user.GetDynamiteUpgradeValue(DynamiteUpgradeType::StockCapacity));
}

float DynamiteBoxStockController::GetProductionInterval() const {
    return user.GetDynamiteUpgradeValue(DynamiteUpgradeType::ProductionInterval);
}

float DynamiteBoxStockController::GetProgress() const {
    const float interval = GetProductionInterval();
    return interval > 0 ? std::clamp(elapsedTime / interval, 0.0f, 1.0f) : 0;
}

int DynamiteBoxStockController::GetRemainSeconds() const {
    return static_cast<int>(std::ceil(std::max(GetProductionInterval() - elapsedTime, 0.0f)));
}
