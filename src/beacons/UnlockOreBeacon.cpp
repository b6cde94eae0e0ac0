#include "beacons/UnlockOreBeacon.h"

static const Registered<UnlockOreBeacon> registeredUnlockOreBeacon;

void UnlockOreBeacon::Authored(Fields& field) {
    UnlockBeaconBase::Authored(field);
    field("transferInterval", transferInterval, ARound);
}

void UnlockOreBeacon::OnBeginTrade(IBeaconInteractor& player) {
    const bool isNew = tradingPlayer.Get() != &player;
    UnlockBeaconBase::OnBeginTrade(player);
    if (isNew) stepTimer = transferInterval;  // the first ore goes in at once
}

void UnlockOreBeacon::OnBeaconUpdate(float seconds) {
    if (tradingPlayer) PayOre(seconds, transferInterval);
}
