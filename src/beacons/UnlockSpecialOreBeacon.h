#pragma once
#include "beacons/UnlockBeaconBase.h"

// A pad in a mine that takes star ore. With each step, one flies from the miner onto the pad.
class UnlockSpecialOreBeacon final : public UnlockBeaconBase {
private:
    void OnBeaconUpdate(float seconds) override;
    void OnPaid() override;
};
