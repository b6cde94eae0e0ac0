/*
 * Tells what a price is paid with, and whether a pad may ask for it.
 */
#include "beacons/UnlockPayment.h"

#include "data/names/MineUnlockBeaconResolver.h"
#include "kit/FieldLimits.h"

void UnlockPayment::Authored(Fields& field) {
    field("_type", type);
    AtLeast(field, "_amount", amount, 0);
}

OreType UnlockPayment::GetOreType() const {
    switch (type) {
        case UnlockPaymentType::BronzeOre: return OreType::Bronze;
        case UnlockPaymentType::SilverOre: return OreType::Silver;
        case UnlockPaymentType::GoldOre: return OreType::Gold;
        // Gold and SpecialOre end here: they come from the wallet, whereas GoldOre comes out of
        // the backpack.
        default: return OreType::None;
    }
}

bool UnlockPayment::IsAllowedFor(UnlockBeacon beacon) const {
    return type == UnlockPaymentType::Gold || MineUnlockBeaconResolver::IsMineUnlockTarget(beacon);
}
