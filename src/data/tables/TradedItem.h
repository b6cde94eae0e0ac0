#pragma once
#include "data/names/TradableItemType.h"
#include "engine/FieldNeeds.h"

// With its three values it makes an `ItemOrder`.
struct TradedItem {
    int ID = 0;
    TradableItemType ItemType = TradableItemType::None;
    int Value1 = 0;
    int Value2 = 0;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("ItemType", ItemType);
        column("Value1", Value1);
        column("Value2", Value2, MoreThan(0));
    }
};
