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
