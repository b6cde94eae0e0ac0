#include "beacons/UnlockSpecialOreBeacon.h"

#include "data/ResourceKey.h"

static const Registered<UnlockSpecialOreBeacon> registeredUnlockSpecialOreBeacon;

void UnlockSpecialOreBeacon::OnBeaconUpdate(float seconds) {
    if (tradingPlayer) PayMoney(seconds);
}

void UnlockSpecialOreBeacon::OnPaid() { ThrowOntoPad(ResourceKey::MINERAL_MINERAL); }
