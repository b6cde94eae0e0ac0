/*
 * Checks, takes and gives whatever an ItemOrder describes. Its type chooses the branch, Value1
 * names the row in the design data, and Value2 is the amount or, for context gold, a share in
 * permille. The Can methods only look, while the Try methods change the player's state and say how
 * it went; both turn down an invalid order first. Context gold is worked out from the pads and the
 * onboarding step at the moment of asking. Player experience goes through the player object while
 * there is one, and straight into the save otherwise.
 */
#include "ingame/TradeOrders.h"

#include "beacons/UnlockGoldBeacon.h"
#include "contract/InGameOrder.h"
#include "data/DesignData.h"
#include "data/PermilleUtility.h"
#include "data/tables/ConsumeData.h"
#include "data/tables/ContextGoldData.h"
#include "data/tables/CurrencyData.h"
#include "data/tables/ExpData.h"
#include "data/tables/HandProductData.h"
#include "data/tables/OnboardingStepGoldData.h"
#include "data/tables/PointData.h"
#include "data/tables/ReceiveData.h"
#include "data/tables/TimePassData.h"
#include "data/tables/TokenData.h"
#include "goods/Product.h"
#include "ingame/BrannicManager.h"
#include "offers/BuffManager.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"

using enum TradableOperationResult;

// Rows of both tables can be passed as a TradedItem, so one conversion serves prices and rewards.
static ItemOrder OrderOf(const TradedItem* row) {
    return row ? ItemOrder{row->ItemType, row->Value1, row->Value2} : ItemOrder{};
}

ItemOrder TradeOrders::ConsumeOrder(int consumeID) const { return OrderOf(parts.design.GetConsumeData(consumeID)); }

ItemOrder TradeOrders::ReceiveOrder(int receiveID) const { return OrderOf(parts.design.GetReceiveData(receiveID)); }

// Only tokens and currencies can be paid with. Other types are simply false here, where TryConsume
// tells them apart as UnsupportedItemType.
bool TradeOrders::CanConsume(const ItemOrder& order) const {
    if (!order.IsValid()) return false;
    switch (order.ItemType) {
        case TradableItemType::Token:
            return parts.user.CanConsumeToken(parts.design.GetTokenData(order.Value1), order.Value2);
        case TradableItemType::Currency:
            return parts.user.CanSpendCurrency(parts.design.GetCurrencyData(order.Value1), order.Value2);
        default: return false;
    }
}

TradableOperationResult TradeOrders::TryConsume(const ItemOrder& order) {
    if (!order.IsValid()) return InvalidData;
    if (order.ItemType == TradableItemType::Currency) {
        const CurrencyData* currency = parts.design.GetCurrencyData(order.Value1);
        if (!currency) return InvalidData;
        return parts.user.TrySpendCurrency(currency, order.Value2) ? Success : InsufficientAmount;
    }
    if (order.ItemType != TradableItemType::Token) return UnsupportedItemType;

    const TokenData* token = parts.design.GetTokenData(order.Value1);
    if (!token) return InvalidData;
    if (parts.user.TryConsumeToken(token, order.Value2)) return Success;
    // The attempt has failed, and this finds out why. A negative available amount counts as
    // enough. With a price of 2, 5 available and 30 seconds left, the answer is Cooldown; with 1
    // available it is InsufficientAmount, even if the cooldown is still running.
    const int available = parts.user.GetTokenAvailableAmount(token->ID);
    const bool isThereEnough = available < 0 || available >= order.Value2;
    return isThereEnough && parts.user.GetTokenCooldownRemainingSeconds(token->ID) > 0 ? Cooldown : InsufficientAmount;
}

// The loop only collects. An invalid order, one that is not a currency or one without a row ends
// it before anything has been spent, and then all the spends go to the save in one call.
bool TradeOrders::TrySpendCurrencyOrders(std::span<const ItemOrder> orders) {
    std::vector<UserCurrencySpend> spends;
    for (const ItemOrder& order : orders) {
        if (!order.IsValid() || order.ItemType != TradableItemType::Currency) return false;
        if (!parts.design.GetCurrencyData(order.Value1)) return false;
        spends.push_back({order.Value1, order.Value2});
    }
    return parts.user.TrySpendCurrencies(spends);
}

bool TradeOrders::CanReceive(const ItemOrder& order) const {
    if (!order.IsValid()) return false;
    switch (order.ItemType) {
        case TradableItemType::Currency: return parts.design.GetCurrencyData(order.Value1);
        case TradableItemType::Token: {
            const TokenData* token = parts.design.GetTokenData(order.Value1);
            return token && token->Cycle != TokenCycle::None;
        }
        // BuffOf gives 0 for a missing pass and for one that is not an instant buff, so neither
        // can be received.
        case TradableItemType::TimePass: return BuffOf(order) > 0;
        case TradableItemType::Point: return IsPlayerExp(order);
        case TradableItemType::ContextGold:
            return ResolveContextGold(order) && parts.design.GetCurrencyData(CurrencyType::Gold);
        case TradableItemType::HandProduct: return parts.world.Player && parts.design.GetHandProductData(order.Value1);
        default: return false;
    }
}

TradableOperationResult TradeOrders::TryReceive(const ItemOrder& order) {
    if (!order.IsValid()) return InvalidData;
    // When the save refuses to take something in, the caller sees InvalidData, as with a broken
    // order.
    const auto successIf = [](bool isDone) { return isDone ? Success : InvalidData; };
    switch (order.ItemType) {
        case TradableItemType::Currency:
            return successIf(parts.user.TryReceiveCurrency(parts.design.GetCurrencyData(order.Value1), order.Value2));
        case TradableItemType::Token:
            return successIf(parts.user.TryReceiveToken(parts.design.GetTokenData(order.Value1), order.Value2));
        case TradableItemType::TimePass:
            if (BuffOf(order) <= 0) return InvalidData;
            buffs.ActivateBuff(BuffOf(order), order.Value2);
            return Success;
        case TradableItemType::Point: return TryReceivePoint(order);
        case TradableItemType::ContextGold: {
            // It is worked out anew here, so the amount can differ from an earlier preview if the
            // player has moved or another pad has become the nearest.
            const std::optional<int> gold = ResolveContextGold(order);
            return successIf(gold &&
                             parts.user.TryReceiveCurrency(parts.design.GetCurrencyData(CurrencyType::Gold), *gold));
        }
        case TradableItemType::HandProduct: return TryReceiveHandProduct(order);
        default: return UnsupportedItemType;
    }
}

// For context gold, Value2 is a share and must be turned into gold before it can be shown; the
// result is empty if that fails. For other types Value2 is returned without looking for the row.
std::optional<int> TradeOrders::PreviewAmount(const ItemOrder& order) const {
    if (!order.IsValid()) return {};
    return order.ItemType == TradableItemType::ContextGold ? ResolveContextGold(order) : order.Value2;
}

// The one that a time pass switches on; 0: none.
int TradeOrders::BuffOf(const ItemOrder& order) const {
    const TimePassData* pass = parts.design.GetTimePassData(order.Value1);
    return pass && pass->Type == TimePassType::InstantBuff ? pass->Value : 0;
}

// Takes two steps: the order names a point, and a point of type Exp names the experience row,
// which must be the player's. A missing row on the way gives false.
bool TradeOrders::IsPlayerExp(const ItemOrder& order) const {
    const PointData* point = parts.design.GetPointData(order.Value1);
    const ExpData* exp = point && point->Type == PointType::Exp ? parts.design.GetExpData(point->Value) : nullptr;
    return exp && exp->Type == ExpType::Player;
}

// The order of the checks decides the answer. A missing point, or an Exp point without its
// experience row, is InvalidData; a point that exists but is not player experience is
// UnsupportedItemType.
TradableOperationResult TradeOrders::TryReceivePoint(const ItemOrder& order) {
    const PointData* point = parts.design.GetPointData(order.Value1);
    if (!point) return InvalidData;
    if (point->Type == PointType::Exp && !parts.design.GetExpData(point->Value)) return InvalidData;
    if (!IsPlayerExp(order)) return UnsupportedItemType;
    ApplyPlayerExp(order.Value2, {});
    return Success;
}

TradableOperationResult TradeOrders::TryReceiveHandProduct(const ItemOrder& order) {
    const HandProductData* row = parts.design.GetHandProductData(order.Value1);
    if (!row || !parts.world.Player) return InvalidData;
    std::vector<Product*> products;
    // All the products are taken before one is initialized or handed over. If the third of five
    // can't be had, the two already taken are released and the player gets none.
    for (int i = 0; i < order.Value2; ++i) {
        auto* product = parts.resources.Get<Product>("Product/Product.prefab");
        if (!product) {
            for (Product* taken : products) parts.resources.Release(taken);
            return InvalidData;
        }
        products.push_back(product);
    }
    for (Product* product : products) product->Initialize(parts.order, row->ProductType, row->OreType);
    parts.world.Player->ReceiveHandProducts(products);
    return Success;
}

// A share of what the player is saving for.
std::optional<int> TradeOrders::ResolveContextGold(const ItemOrder& order) const {
    // The share is in thousandths: with a price of 2000 and a Value2 of 250 it comes to 500 gold.
    // The result is empty without a row, for type None, or when the calculation fails. Types other
    // than BeaconGold use the step's gold.
    const ContextGoldData* row = parts.design.GetContextGoldData(order.Value1);
    if (!row || row->Type == ContextGoldType::None) return {};
    const int whole = row->Type == ContextGoldType::BeaconGold ? BeaconGold() : StepGold();
    int gold = 0;
    return PermilleUtility::TryCalculateRoundedValue(whole, order.Value2, gold) ? std::optional(gold) : std::nullopt;
}

// The price of the nearest pad that takes gold from anybody: one that waits for a level can cost a hundred times as
// much as he has. While there is none, it is that of the step.
int TradeOrders::BeaconGold() const {
    const UnlockBeaconBase* nearest = nullptr;
    const auto distance = [&](const UnlockBeaconBase& pad) {
        return (pad.Object().WorldPosition() - parts.order.GetPlayerPosition()).Length();
    };
    // Distances need a player, so without one no pad is looked at. Of two pads equally far away,
    // the first one found stays. If the nearest has nothing left to pay, the step's gold is used,
    // not the next pad.
    if (parts.world.Player)
        for (const auto& [id, pad] : parts.world.GetUnlockBeacons())
            if (pad->Object().IsActive() && dynamic_cast<const UnlockGoldBeacon*>(pad.Get()) &&
                (!nearest || distance(*pad) < distance(*nearest)))
                nearest = pad.Get();
    return nearest && nearest->RequiredPaymentAmount() > 0 ? nearest->RequiredPaymentAmount() : StepGold();
}

// Picks the row with the highest start that the player has reached, so the rows need not be
// sorted. With starts at 1, 5 and 9, a player at step 6 gets the row of 5. Before the first start
// the result is 0.
int TradeOrders::StepGold() const {
    const OnboardingStepGoldData* reached = nullptr;
    for (const OnboardingStepGoldData& row : parts.design.GetOnboardingStepGoldDataList())
        if (row.StartMainOnboardingStep <= parts.user.GetOnboardingMainStep() &&
            (!reached || row.StartMainOnboardingStep > reached->StartMainOnboardingStep))
            reached = &row;
    return reached ? reached->Gold : 0;
}

// Without the row for player experience, or with an amount of 0 or less, nothing happens and the
// caller is not told.
void TradeOrders::GiveExpToPlayer(int amount, std::optional<Vector3> from) {
    if (parts.design.GetExpPointData(ExpType::Player) && amount > 0) ApplyPlayerExp(amount, from);
}

// Exactly one branch takes the amount. With a player present, this method leaves the save alone
// and hands the amount to PlayExpGain; the starting point matters only there.
void TradeOrders::ApplyPlayerExp(int amount, std::optional<Vector3> from) {
    if (parts.world.Player) {
        parts.world.Player->PlayExpGain(amount, from);
    } else {
        parts.user.AddExp(amount);
    }
}
