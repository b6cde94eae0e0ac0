#pragma once
#include "beacons/UnlockBeaconBase.h"

// A pad that can be seen early, and tells whoever steps on it which level he needs. From then on it takes money or ore.
// One without a price fills by itself once somebody has stepped on it, also if he goes away.
class UnlockLevelBeacon final : public UnlockBeaconBase {
public:
    void SetTarget(UnlockBeacon target, int newRequiredLevel, const UnlockPayment& payment);
    int RequireLevel() const override { return requiredLevel; }

private:
    void OnSetPayment() override;
    void OnBeginTrade(IBeaconInteractor& player) override;
    void OnEndTrade(IBeaconInteractor& player) override { ShowBubble(player, false); }
    void OnBeaconUpdate(float seconds) override;
    void ShowPayment(bool instantly) override;

    void LookAtLevel();
    void ShowBubble(IBeaconInteractor& player, bool show);

    int requiredLevel = 1;
    bool isConditionMet = false;  // he has reached it
    bool hasBubble = false;
};
