#include "mine/DynamiteBoxStockController.h"

#include <algorithm>
#include <cmath>

#include "data/names/DynamiteUpgradeType.h"
#include "goods/Dynamite.h"
#include "save/UserCacheService.h"

DynamiteBoxStockController::DynamiteBoxStockController(MineType mineType, UserCacheService& user)
    : mineType(mineType),
      user(user),
      changes{user.OnRocksChanged.Subscribe([this](MineType, int) { isOfUse.reset(); }),
              user.OnPlacesChanged.Subscribe([this](PlaceType, int, int) { isOfUse.reset(); })} {}

void DynamiteBoxStockController::Tick(float deltaTime) {
    const float interval = GetProductionInterval();
    if (interval <= 0) return;
    elapsedTime += deltaTime;
    while (elapsedTime >= interval && TryProduce()) elapsedTime -= interval;
    if (IsFull()) elapsedTime = 0;
}

bool DynamiteBoxStockController::TryProduce() {
    if (IsFull()) return false;
    user.SetDynamiteBoxStock(mineType, user.GetDynamiteBoxStock(mineType) + 1);
    return true;
}

void DynamiteBoxStockController::Lend(Dynamite& stick) {
    lent[&stick] = stick.OnLeftHand.Subscribe([this, &stick](bool isLit) {
        const int all = user.GetDynamiteBoxStock(mineType);
        if (isLit || all > GetStockCapacity()) user.SetDynamiteBoxStock(mineType, all - 1);
        lent.Remove(&stick);
    });
}

int DynamiteBoxStockController::CurrentStock() const {
    return std::max(user.GetDynamiteBoxStock(mineType) - static_cast<int>(lent.Size()), 0);
}

bool DynamiteBoxStockController::IsOfUse() const {
    if (isOfUse) return *isOfUse;
    int room = user.GetHighestUnlockedMineRoomNumber(mineType);
    while (room > 0 && user.GetValidRocksCount(mineType, room - 1) == 0) --room;
    return isOfUse.emplace(room > 0);
}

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
