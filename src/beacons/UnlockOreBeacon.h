#pragma once
#include "beacons/UnlockBeaconBase.h"

// A pad in a mine that takes ore of one kind out of the miner's backpack, piece by piece. One sees each of them fly.
class UnlockOreBeacon final : public UnlockBeaconBase {
public:
    void Authored(Fields& field) override;

private:
    void OnBeginTrade(IBeaconInteractor& player) override;
    void OnBeaconUpdate(float seconds) override;
    void OnPaid() override { ThrowOntoPad(GetResourceKey(Payment().GetOreType())); }

    float transferInterval = 0.1f;  // s
};
