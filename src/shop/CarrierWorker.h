#pragma once
#include "contract/IObjectHolder.h"
#include "shop/Landing.h"
#include "shop/WorkerBase.h"

class IObject;

// A worker who carries goods from stand to stand, one on the other on his arms. Where the town has put him he waits
// when there is nothing to do. A stand that he goes to knows of him, so that nobody else comes for the same goods or
// the same room.
class CarrierWorker : public WorkerBase, public IObjectTransporter {
public:
    void Authored(Fields& field) override;
    void CleanUp() override;

    void InteractionEnter(IObjectHolder&) override {}

    virtual int Capacity() const = 0;
    int HandCount() const { return static_cast<int>(hand.size()); }
    bool HasGoods() const { return !hand.empty(); }
    bool IsFull() const { return HandCount() >= Capacity(); }

    // Goods that he had when the game was saved. False: he can't take them.
    bool RestoreCarry(IObject& goods);

protected:
    void OnHired() override;
    virtual void Hold() = 0;  // he has nothing to do
    virtual void OnCarryRestored() { Hold(); }

    // From a stand onto his arms, where it lies turned like this.
    void Take(IObject& goods, Vector3 degrees);
    // The uppermost, to a stand that may refuse it.
    bool Offer(IObjectHolder& stand);
    IObject* Top() const { return hand.empty() ? nullptr : hand.back().good.Get(); }
    IObject& Pop();

    void GoTo(Vector3 place);
    bool IsNear() const;         // where he was sent
    void StepUp(Vector3 place);  // again, if he waits there in vain: others may have kept him out of reach
    void ShowWalk();

private:
    Vector3 NextPlace() const { return {0, carrySpacing * static_cast<float>(hand.size()), 0}; }

    Ref<SceneObject> carryAnchor;
    float carrySpacing = 0.15f;  // m
    Landing landing{.moveDuration = 0.24f, .jumpPower = 0.45f};

    std::vector<Stacked<IObject>> hand;  // from the bottom up
    double lastBusy = 0;                 // s of game time, when he last walked, took or gave
};
