#pragma once
#include "shop/CarrierWorker.h"

class CraftOutputStand;
class DisplayStand;
class Product;

// Brings finished weapons from the forges to the shelves, first of the kind whose shelves are the emptiest. If he holds
// some for which there is no room, he takes them back after a while and serves another kind. Learning, he walks faster.
class DisplayWorker final : public CarrierWorker {
public:
    void Tick(float deltaTime) override;
    void CleanUp() override;
    void ApplyUpgradeState() override;

    void Interaction(IObjectHolder& holder) override;
    int Capacity() const override { return 2; }

private:
    enum class State { MoveToHold, MoveToTake, MoveToGive, MoveToReturnCarry };

    void ChangeState(State newState, Vector3 place);
    void Hold() override;
    void Wait(float deltaTime);
    void Give(float deltaTime);
    bool TryFetch();
    bool TryDeliver();
    bool TrySwapCarry();  // for a kind that can be sold
    void ReturnCarryToOutputStand();

    bool TryAssignDisplayStandTarget();
    void ReleaseTargets();
    Product& TopProduct() const;

    State state = State::MoveToHold;
    float timer = 0;                // s in this state: without a use for what he holds, or at a stand
    float swapCarryCheckTimer = 0;  // s
    Ref<CraftOutputStand> targetOutputStand;
    Ref<CraftOutputStand> returnOutputStand;
    Ref<DisplayStand> targetDisplayStand;
};
