#pragma once
#include <optional>
#include <span>

#include "data/ItemOrder.h"
#include "data/names/TradableOperationResult.h"
#include "engine/Vector3.h"
#include "ingame/InGameParts.h"

class BuffManager;

// Every price and every reward of the game: takes it from the player, or gives it to him.
class TradeOrders {
public:
    TradeOrders(const InGameParts& parts, BuffManager& buffs) : parts(parts), buffs(buffs) {}

    // The rows that name an order; without a row it is not valid.
    ItemOrder ConsumeOrder(int consumeID) const;
    ItemOrder ReceiveOrder(int receiveID) const;

    bool CanConsume(const ItemOrder& order) const;
    TradableOperationResult TryConsume(const ItemOrder& order);
    bool TrySpendCurrencyOrders(std::span<const ItemOrder> orders);  // all or nothing

    bool CanReceive(const ItemOrder& order) const;
    TradableOperationResult TryReceive(const ItemOrder& order);
    std::optional<int> PreviewAmount(const ItemOrder& order) const;

    void GiveExpToPlayer(int amount, std::optional<Vector3> from);

private:
    TradableOperationResult TryReceivePoint(const ItemOrder& order);
    TradableOperationResult TryReceiveHandProduct(const ItemOrder& order);
    bool IsPlayerExp(const ItemOrder& order) const;
    int BuffOf(const ItemOrder& order) const;
    std::optional<int> ResolveContextGold(const ItemOrder& order) const;
    int StepGold() const;
    int BeaconGold() const;
    void ApplyPlayerExp(int amount, std::optional<Vector3> from);

    InGameParts parts;
    BuffManager& buffs;
};
