#pragma once
#include "data/names/OreType.h"

// One ore that a special customer asks for. The rows of one `ID` are one order.
struct SpecialOreOrderData {
    int ID = 0;
    int UnlockLevel = 0;  // of the miner; that of the first row counts
    ::OreType OreType = ::OreType::None;
    int Quantity = 0;
    int Price = 0;  // gold for all of it
    int BonusMultiplier = 0;
    int AdMultiplier = 0;

    int Key() const { return ID; }
    void Columns(auto& column) {
        column("ID", ID);
        column("UnlockLevel", UnlockLevel);
        column("OreType", OreType);
        column("Quantity", Quantity);
        column("Price", Price);
        column("BonusMultiplier", BonusMultiplier);
        column("AdMultiplier", AdMultiplier);
    }
};
