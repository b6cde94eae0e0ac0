/*
 * Keeps what all hired workers share: their place, their pose at the start and the way they are
 * switched on. Initialize must come before the upgrade values are asked for, since these go
 * through `order`.
 */
#include "shop/WorkerBase.h"

#include "contract/InGameOrder.h"
#include "engine/graphics/Animator.h"
#include "engine/physics/WalkAgent.h"
#include "services/EffectService.h"

void WorkerBase::Authored(Fields& field) { field("upgradeFx", upgradeFx); }

void WorkerBase::OnCreate() {
    animator = Object().Find<Animator>();
    mover = &Object().Need<WalkAgent>();
}

void WorkerBase::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    order = &inGameOrder;
    placeType = place;
    holdPoint = Object().WorldPosition();
    // A point one unit ahead of him, kept in world space, so that it stays put when he walks and
    // turns.
    holdView = Object().World().Point({0, 0, 1});
    holdTurn = Object().Rotation();
}

// The next game finds him where the town has put him.
void WorkerBase::CleanUp() {
    // Without Initialize there is no pose to go back to; a second call does nothing.
    if (!order) return;
    Object().SetWorldPosition(holdPoint);
    Object().SetRotation(holdTurn);
    order = nullptr;
}

// He is switched on first, then learns his values, and OnHired comes last and can use them.
// Nothing is compared with the state before, so each call above 0 smokes again.
void WorkerBase::ApplyState(int state) {
    Object().SetActive(state > 0);
    if (state <= 0) return;
    ApplyUpgradeState();
    PlayHireSmoke();
    OnHired();
}

void WorkerBase::PlayHireSmoke() {
    Service<EffectService>().PlayEffect(
        {.Key = "SmokeEffect", .Position = Object().WorldPosition(), .Offset = {0, 1, 0}, .Duration = 1});
}

void WorkerBase::PlayUpgradeFx() {
    if (!upgradeFx || !Object().IsActive()) return;
    // Off and on again, so that an effect still playing starts anew.
    upgradeFx->SetActive(false);
    upgradeFx->SetActive(true);
}

void WorkerBase::GoToWait() {
    mover->GoTo(holdPoint);
    mover->LookAt(holdView);
}

void WorkerBase::PlayAnimation(const std::string& state) {
    if (animator) animator->Keep(state, 0.1f);
}

float WorkerBase::UpgradeValue() const { return order->GetWorkerUpgradeValue(placeType); }
float WorkerBase::UpgradeBaseValue() const { return order->GetWorkerUpgradeBaseValue(placeType); }

// A base time of 6 s and a present one of 4 s give 1.5. A time of 0 or less gives 1, the plain
// speed.
float WorkerBase::SpeedUp() const {
    const float time = UpgradeValue();
    return time > 0 ? UpgradeBaseValue() / time : 1;
}
