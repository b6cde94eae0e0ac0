#pragma once
#include "data/OreType.h"
#include "data/ProductType.h"

// A weapon that a reward puts into the miner's hands.
struct HandProductData {
    int ID = 0;
    ::ProductType ProductType = ::ProductType::None;
    ::OreType OreType = ::OreType::None;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("ProductType", ProductType);
        column("OreType", OreType);
    }
};
