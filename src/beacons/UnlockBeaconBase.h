#pragma once
#include "beacons/BeaconBase.h"
#include "beacons/UnlockPayment.h"
#include "engine/physics/TouchListener.h"

class IBeaconInteractor;
class UnlockBeaconVisual;
class Visual;

// A pad that opens something: a stand, a worker, a room. Whoever stands on it pays little by little, and what is paid
// stays paid. Then the pad vanishes and says so; what it has opened is the business of others. Some pads wait until the
// player has reached a level.
class UnlockBeaconBase final : public BeaconBase, public TouchListener {
public:
    void Authored(Fields& field) override;
    void Initialize(InGameOrder& inGameOrder) override;
    void ApplyState(int state) override;
    void CleanUp() override;
    void OnFrame(float seconds) override;

    // Shows the pad for this target. Without a price it fills by itself while somebody stands on it.
    void SetTarget(UnlockBeacon target, const UnlockPayment& newPayment, int newRequiredLevel = 0);

    void BeginTrade(IBeaconInteractor& player);  // in every physics step in which he stands on it
    void EndTrade(IBeaconInteractor& player);

    UnlockBeacon UnlockTarget() const { return unlockTarget; }
    const UnlockPayment& Payment() const { return payment; }
    bool IsCompleted() const { return isCompleted; }
    int RequiredPaymentAmount() const { return payment.amount; }
    int RemainingAmount() const { return payment.amount - paid; }
    int RequireLevel() const { return requiredLevel; }

    void OnTouchEnter(Collider& other) override { OnTouchStay(other); }
    void OnTouchStay(Collider& other) override;
    void OnTouchExit(Collider& other) override;

private:
    bool IsLevelReached() const;
    bool IsFree() const { return payment.amount == 0; }
    int Wallet() const;
    bool Spend(int amount);
    void Pay(float seconds);
    void PayStep();
    void PayOre();
    void Receive(int amount);
    void Fill(float seconds);
    void ThrowCoin();
    void AskForHelp();
    void Complete();
    void PlayInsertSound();
    void ShowPayment();

    Ref<Visual> look;
    UnlockBeaconVisual* label = nullptr;

    UnlockBeacon unlockTarget = UnlockBeacon::None;
    UnlockPayment payment;
    int requiredLevel = 0;
    bool isCompleted = false;
    bool wasLevelReached = false;

    IBeaconInteractor* tradingPlayer = nullptr;
    int paid = 0;
    float stepTimer = 0;     // s
    float tradeElapsed = 0;  // s of paying, since the pad was shown
    float fillElapsed = 0;   // s that a free pad has filled
    int insertSounds = 0;    // in this visit; each is higher
    bool hasAskedForHelp = false;
};
