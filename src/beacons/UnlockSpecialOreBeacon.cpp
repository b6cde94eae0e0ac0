#include "beacons/UnlockBeaconBase.h"
#include "data/ResourceKey.h"

// A pad in a mine that takes star ore. With each step, one flies from the miner onto the pad.
class UnlockSpecialOreBeacon final : public UnlockBeaconBase {
private:
    void OnBeaconUpdate(float seconds) override;
    void OnPaid() override;
};

static const Registered<UnlockSpecialOreBeacon> registeredUnlockSpecialOreBeacon;

void UnlockSpecialOreBeacon::OnBeaconUpdate(float seconds) {
    if (tradingPlayer) PayMoney(seconds);
}

void UnlockSpecialOreBeacon::OnPaid() { ThrowOntoPad(ResourceKey::MINERAL_MINERAL); }
