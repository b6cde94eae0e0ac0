#pragma once
#include "contract/ICashier.h"
#include "shop/WorkerBase.h"

// Serves customers at the cash counter. After each one he steps back, so the miner may take over.
class CashierWorker final : public WorkerBase, public ICashier {
public:
    void ApplyUpgradeState() override;
    void SetPosition(Vector3 place) { Object().SetWorldPosition(place); }

    void Interaction(CashCounter& cashCounter) override;
    void Checkout(CashCounter&) override { PlayAnimation("Receipt"); }
    void CheckoutFinished(CashCounter& cashCounter) override;
    float CheckoutDuration() const override { return UpgradeValue(); }

private:
    void OnHired() override { PlayAnimation("Idle"); }
};
