#pragma once
#include "beacons/GoldBeacon.h"
#include "shop/CustomerLine.h"
#include "shop/TrainingDummy.h"

class MergeProduct;
struct ActiveCustomerSnapshotEntry;

// The yard in which customers try what they have bought. The first of the line goes to the first dummy that is free.
class TrainingCenter final : public FurnitureBase {
public:
    void Authored(Fields& field) override;
    void Tick(float deltaTime) override;
    void CleanUp() override;
    void ApplyState(int newState) override;  // 0: closed; 1 to 3: ever finer

    // They stand in places of their own, so whoever builds the town names them, the first one first.
    void SetDummies(std::vector<Ref<TrainingDummy>> all) { dummies = std::move(all); }
    const std::vector<Ref<TrainingDummy>>& Dummies() const { return dummies; }

    void AcceptCustomer(CustomerEntity& customer);
    bool RestoreWaitingCustomer(CustomerEntity& customer);
    bool TryRestoreTrainingCustomer(CustomerEntity& customer, const ActiveCustomerSnapshotEntry& saved,
                                    MergeProduct* product);

    bool IsFirstDummyBuilt() const { return !dummies.empty() && dummies[0] && dummies[0]->Object().IsActive(); }
    bool IsFull() const { return line->IsFull(); }
    bool ShouldShowWaitingThinkingView() const { return state <= 0 || !IsFirstDummyBuilt(); }
    bool HasRepairAlertDummy() const;
    TrainingDummy* FindRepairableDummy() const;  // that nobody mends yet
    CustomerEntity* GetFirstDummyTrainingCustomer() const;
    GoldBeacon& Gold() const { return *goldBeacon; }

private:
    TrainingDummy* FindFreeDummy() const;
    void Watch(CustomerEntity* customer);

    Ref<Visual> visual;
    Ref<CustomerLine> line;
    Ref<GoldBeacon> goldBeacon;
    std::vector<Ref<TrainingDummy>> dummies;

    int state = 0;
    Ref<CustomerEntity> frontWaitingCustomer;
    float frontWaitTimer = 0;  // s since he stands there
    bool frontWaitAngryShown = false;
    bool wasWaitingThinkingAllowed = false;
};
