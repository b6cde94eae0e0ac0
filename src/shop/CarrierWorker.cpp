#include "shop/CarrierWorker.h"

#include "engine/graphics/Animator.h"
#include "engine/physics/WalkAgent.h"
#include "ingame/contract/IObject.h"

static constexpr float arriveThreshold = 0.8f;  // m of his way

void CarrierWorker::Authored(Fields& field) {
    WorkerBase::Authored(field);
    field("carryAnchor", carryAnchor, Required);
    field("carrySpacing", carrySpacing);
    field("transferMoveDuration", transferMoveDuration);
    field("transferJumpPower", transferJumpPower);
}

void CarrierWorker::CleanUp() {
    for (Carried& carried : std::exchange(hand, {})) {
        carried.flight.Stop();
        if (carried.object) carried.goods->Release();
    }
    WorkerBase::CleanUp();
}

void CarrierWorker::ApplyState(int newState) {
    Object().SetActive(newState > 0);
    if (newState <= 0) return;
    ApplyUpgradeState();
    PlayHireSmoke();
    Hold();
    ShowWalk();
}

bool CarrierWorker::RestoreCarry(IObject& goods) {
    if (!Object().IsActive() || IsFull()) return false;
    SceneObject& object = goods.Transform();
    object.SetParent(*carryAnchor);
    object.SetPosition(NextPlace());
    object.SetRotation({});
    hand.push_back({&goods, object, {}});
    OnCarryRestored();
    ShowWalk();
    return true;
}

void CarrierWorker::Take(IObject& goods, Vector3 spin, std::function<void()> onArrived) {
    SceneObject& object = goods.Transform();
    hand.push_back({&goods, object,
                    AttachTo(object, *carryAnchor,
                             {.offset = NextPlace(),
                              .duration = transferMoveDuration,
                              .jumpPower = transferJumpPower,
                              .spin = spin,
                              .onArrived = std::move(onArrived)})});
}

// What is still on its way to him can't be given yet.
bool CarrierWorker::Offer(IObjectHolder& stand) {
    if (hand.empty() || hand.back().flight.IsRunning() || !stand.TryTake(*hand.back().goods, this)) return false;
    hand.pop_back();
    return true;
}

IObject& CarrierWorker::Pop() {
    Carried top = std::move(hand.back());
    hand.pop_back();
    top.flight.Stop();
    return *top.goods;
}

void CarrierWorker::GoTo(Vector3 place) { mover->GoTo(place); }
bool CarrierWorker::IsNear() const { return !mover->IsOnHisWay() || mover->RemainingDistance() <= arriveThreshold; }

void CarrierWorker::ShowWalk() {
    if (mover->IsOnHisWay()) {
        PlayAnimation(HasGoods() ? "CarryMove" : "Move");
    } else {
        PlayAnimation(HasGoods() ? "CarryIdle" : "Idle");
    }
}
