#pragma once
#include "beacons/GoldBeacon.h"
#include "services/EffectService.h"
#include "services/SoundParam.h"
#include "shop/CustomerEntity.h"
#include "shop/CustomerLine.h"
#include "shop/FadingView.h"
#include "shop/FurnitureBase.h"
#include "shop/Landing.h"
#include "shop/StayZone.h"

class ICashier;

class CashCounterProgressView final : public ProgressView {};

// Where customers pay. The first of the line lays down what he has, and whoever stands behind the counter wraps it up.
// If he leaves, it lies there until somebody goes on with it. Nobody is served while there is no room for more
// customers in the training center.
class CashCounter final : public FurnitureBase {
public:
    void Authored(Fields& field) override;
    void OnCreate() override;
    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void Tick(float deltaTime) override;
    void CleanUp() override;
    void ApplyState(int state) override;

    bool AcceptCustomer(CustomerEntity& customer);
    bool RestoreWaitingCustomer(CustomerEntity& customer) { return line->Restore(customer); }
    bool RestoreWaitingCustomerFront(CustomerEntity& customer) { return line->RestoreFront(customer); }
    void SetPosition(Vector3 place);  // the shop has grown

    bool TrySetup(ICashier& newCashier);
    void Unlink(ICashier& oldCashier);
    bool TryMarkProductBlock() { return !std::exchange(hasMarkedProductBlock, true); }  // once a visit

    bool HasCustomer() const { return line->HasCustomer(); }
    bool HasCasher() const { return cashier; }
    bool IsCheckoutInProgress() const { return bool(product); }
    Vector3 CashierPosition() const { return stayZone->Object().WorldPosition(); }
    Vector3 CashierRotation() const { return stayZone->Object().World().Rotation(); }
    SceneObject& CashierZone() const { return stayZone->Object(); }
    GoldBeacon& Gold() const { return *goldBeacon; }

private:
    struct CheckoutSound {
        void Authored(Fields& field);
        SoundEffectData sound;
        float delay = 0;  // s, after the one before
    };
    void OnStay(Collider& other);
    void OnExit(Collider& other);
    void TryServe(CustomerEntity& customer);
    void BeginCheckout(CustomerEntity& customer);
    void CompleteCheckout(CustomerEntity& customer);
    void Celebrate();
    PlayingEffect PlayAtCheckout(const EffectData& effect) const;
    void ShowWork();
    void HideWork();
    void PlaySounds(float deltaTime);
    float Progress() const;

    Ref<StayZone> stayZone;
    Ref<CustomerLine> line;
    Ref<SceneObject> checkoutPoint;
    Ref<GoldBeacon> goldBeacon;
    Landing landing;
    std::vector<CheckoutSound> checkoutSounds;
    SoundEffectData checkoutCompleteSound;
    EffectData checkoutBeginEffect;
    EffectData checkoutEffect;
    CashCounterProgressView* progressView = nullptr;
    Subscription staying;
    Subscription leaving;

    ICashier* cashier = nullptr;
    Ref<MergeProduct> product;  // on the counter, of the first in the line
    Running productMotion;
    PlayingEffect sparkle;
    float checkoutTimer = 0;  // s
    float soundTimer = 0;     // s
    std::size_t nextSound = 0;
    bool hasMarkedProductBlock = false;
};
