/*
 * Keeps the goods on a worker's arms as a stack whose top is the back of hand, and sends him about
 * through his mover. Goods enter by Take or RestoreCarry and leave by Offer or Pop.
 */
#include "shop/CarrierWorker.h"

#include "contract/IObject.h"
#include "engine/graphics/Animator.h"
#include "engine/physics/WalkAgent.h"
#include "kit/SceneUtilities.h"

static constexpr float arriveThreshold = 0.8f;  // m of his way

void CarrierWorker::Authored(Fields& field) {
    WorkerBase::Authored(field);
    field("carryAnchor", carryAnchor, Required);
    field("carrySpacing", carrySpacing);
    landing.Authored(field);
}

void CarrierWorker::CleanUp() {
    ReleaseAll(hand);
    WorkerBase::CleanUp();
}

void CarrierWorker::OnHired() {
    Hold();
    ShowWalk();
}

bool CarrierWorker::RestoreCarry(IObject& goods) {
    if (!Object().IsActive() || IsFull()) return false;
    SceneObject& object = goods.Transform();
    // NextPlace counts what is already in hand, so it must be asked before the push: with two
    // pieces and a spacing of 0.15 the third lies at 0.30.
    SnapTo(object, *carryAnchor, NextPlace());
    hand.push_back({goods, {}});
    OnCarryRestored();
    ShowWalk();
    return true;
}

void CarrierWorker::Take(IObject& goods, Vector3 degrees) {
    hand.push_back({goods, Run(landing.Play(goods.Transform(), carryAnchor, NextPlace(), degrees))});
    lastBusy = Time().now;
}

// What is still on its way to him can't be given yet.
bool CarrierWorker::Offer(IObjectHolder& stand) {
    // The stand is asked last, because once it accepts, the piece has to leave the hand.
    if (hand.empty() || hand.back().landing.IsRunning() || !stand.TryTake(*hand.back().good, this)) return false;
    hand.pop_back();
    lastBusy = Time().now;
    return true;
}

IObject& CarrierWorker::Pop() {
    // Moved out first, since pop_back destroys the entry. The hand must not be empty.
    auto [good, landing] = std::move(hand.back());
    hand.pop_back();
    landing.Stop();
    return *good;
}

void CarrierWorker::GoTo(Vector3 place) { mover->GoTo(place); }
// Standing still counts as near, even if he stopped short; StepUp then sends him again.
bool CarrierWorker::IsNear() const { return !mover->IsOnHisWay() || mover->RemainingDistance() <= arriveThreshold; }

void CarrierWorker::StepUp(Vector3 place) {
    constexpr float patience = 1.5f;  // s
    // ShowWalk renews lastBusy while he walks, so the patience runs from when he was last seen
    // walking, took or gave.
    if (!mover->IsOnHisWay() && Time().now > lastBusy + patience) GoTo(place);
}

void CarrierWorker::ShowWalk() {
    if (mover->IsOnHisWay()) {
        lastBusy = Time().now;
        PlayAnimation(HasGoods() ? "CarryMove" : "Move");
    } else {
        PlayAnimation(HasGoods() ? "CarryIdle" : "Idle");
    }
}
