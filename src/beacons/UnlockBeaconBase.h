#pragma once
#include "beacons/BeaconBase.h"
#include "beacons/UnlockPayment.h"
#include "contract/IBeaconInteractor.h"
#include "engine/physics/TouchListener.h"

class UnlockBeaconTradeVisualController;
class UnlockBeaconVisual;
class Visual;

// A pad that opens something: a stand, a worker, a room. Whoever stands on it pays little by little, and what is paid
// stays paid. Then the pad vanishes and says so; what it has opened is the business of others. Each kind takes
// something else.
class UnlockBeaconBase : public BeaconBase, public StayListener {
public:
    void Authored(Fields& field) override;
    void Initialize(InGameOrder& inGameOrder) override;
    void ApplyState(int state) override;
    void OnFrame(float seconds) override;
    void OnDisable() override;

    // Shows the pad for this target.
    void SetTarget(UnlockBeacon target, const UnlockPayment& newPayment);

    void BeginTrade(IBeaconInteractor& player);  // in every physics step in which he stands on it
    void EndTrade(IBeaconInteractor& player);

    UnlockBeacon UnlockTarget() const { return unlockTarget; }
    const UnlockPayment& Payment() const { return payment; }
    bool IsCompleted() const { return isCompleted; }
    bool IsBeingPaid() const { return isFilling || sincePaid < 0.3f; }
    int RequiredPaymentAmount() const { return payment.amount; }
    int RemainingAmount() const { return payment.amount - paid; }
    virtual int RequireLevel() const { return 1; }  // of the player, before he can pay

    void OnTouchEnter(Collider& other) override { OnTouchStay(other); }
    void OnTouchStay(Collider& other) override;
    void OnTouchExit(Collider& other) override;

protected:
    virtual void OnSetPayment() {}
    virtual void OnBeginTrade(IBeaconInteractor& player);
    virtual void OnEndTrade(IBeaconInteractor& player);
    virtual void OnBeaconUpdate(float seconds) = 0;  // unless it is filling
    virtual void OnPaid() {}
    virtual void ShowPayment(bool instantly);

    bool IsFree() const { return payment.amount == 0; }
    bool IsPaid() const { return !IsFree() && paid >= payment.amount; }
    void ForgetProgress();

    // Money is paid in a second, a tenth of the price at a time; ore one by one.
    void PayMoney(float seconds);
    void PayOre(float seconds, float interval);
    int Wallet() const;

    void StartToFill();  // by itself, because it has no price

    void ShowCoinStream(bool flows);
    void ThrowOntoPad(const std::string& key);  // only to be looked at: it has been paid already

    static constexpr float tradeInterval = 0.1f;  // s, from step to step

    UnlockBeaconVisual* label = nullptr;  // may be missing
    Ref<IBeaconInteractor> tradingPlayer;
    float stepTimer = 0;  // s
    bool isFilling = false;

private:
    void Fill(float seconds);
    void PayStep();
    void Receive(int amount);
    void PlayInsertSound();
    void Complete();
    Task<> Appear();
    Task<> Vanish();

    Ref<Visual> look;
    Ref<SceneObject> paymentTarget;  // where all that is paid lands
    Ref<UnlockBeaconTradeVisualController> tradeVisual;
    std::string insertSoundKey = "Insert_Gold";
    float insertPitchStep = 0;  // by which each sound of a visit is higher than the last

    UnlockBeacon unlockTarget = UnlockBeacon::None;
    UnlockPayment payment;
    bool isCompleted = false;
    int paid = 0;
    float tradeElapsed = 0;      // s of paying, since the pad was shown
    float sincePaid = INFINITY;  // s
    float fillElapsed = 0;       // s
    int insertSounds = 0;        // in this visit
    Running motion;
};
