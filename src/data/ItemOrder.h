#pragma once
#include "data/names/TradableItemType.h"

// So much of one thing, to pay or to receive. `Value1` is a row of the thing's own table: `CurrencyData`, `TokenData`,
// `TimePassData`, `PointData`, `ContextGoldData` or `HandProductData`. `Value2` is the amount; of a time pass, that is
// seconds, and of context gold a permille of the gold that the row stands for.
struct ItemOrder {
    TradableItemType ItemType = TradableItemType::None;
    int Value1 = 0;
    int Value2 = 0;

    // Whoever trades ignores the others.
    constexpr bool IsValid() const { return ItemType != TradableItemType::None && Value1 > 0 && Value2 > 0; }

    bool operator==(const ItemOrder&) const = default;
};
