#pragma once
#include "data/names/OreType.h"
#include "data/names/UnlockBeacon.h"
#include "engine/Fields.h"

NAMED_ENUM(UnlockPaymentType, Gold = 0, SpecialOre = 1, BronzeOre = 2, SilverOre = 3, GoldOre = 4);

// What a pad asks for.
struct UnlockPayment {
    void Authored(Fields& field);

    // Ore is paid out of the backpack, one by one. `None`: it is money.
    OreType GetOreType() const;

    // In the town, only gold is of use.
    bool IsAllowedFor(UnlockBeacon beacon) const;

    UnlockPaymentType type = UnlockPaymentType::Gold;
    int amount = 0;
};
