#pragma once
#include "data/names/OreType.h"
#include "engine/FieldNeeds.h"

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
        column("UnlockLevel", UnlockLevel, From(1));
        column("OreType", OreType, Required);
        column("Quantity", Quantity, MoreThan(0));
        column("Price", Price, MoreThan(0));
        column("BonusMultiplier", BonusMultiplier, From(1, 10));
        column("AdMultiplier", AdMultiplier, From(1, 10));
    }
};
