#pragma once
#include "beacons/UnlockBeaconBase.h"

// The usual pad. It takes gold, or fills by itself while somebody stands on it.
class UnlockGoldBeacon final : public UnlockBeaconBase {
private:
    void OnSetPayment() override;
    void OnBeaconUpdate(float seconds) override;
    void AskForHelp();

    bool isFieldRewardOfferRequested = false;
};
