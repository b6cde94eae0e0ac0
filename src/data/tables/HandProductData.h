#pragma once
#include "data/names/OreType.h"
#include "data/names/ProductType.h"
#include "engine/FieldNeeds.h"

// A weapon that a reward puts into the miner's hands.
struct HandProductData {
    int ID = 0;
    ::ProductType ProductType = ::ProductType::None;
    ::OreType OreType = ::OreType::None;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("ProductType", ProductType, Required);
        column("OreType", OreType);
    }
};
