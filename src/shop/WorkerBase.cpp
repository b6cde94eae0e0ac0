#include "shop/WorkerBase.h"

#include <cmath>

#include "engine/graphics/Animator.h"
#include "engine/physics/WalkAgent.h"
#include "ingame/contract/InGameOrder.h"
#include "shell/EffectService.h"

void WorkerBase::Authored(Fields& field) { field("upgradeFx", upgradeFx); }

void WorkerBase::OnCreate() {
    animator = Object().Find<Animator>();
    mover = Object().Find<WalkAgent>();
}

void WorkerBase::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    order = &inGameOrder;
    placeType = place;
}

void WorkerBase::PlayHireSmoke() {
    Service<EffectService>().PlayEffect(
        {.Key = "SmokeEffect", .Position = Object().WorldPosition(), .Offset = {0, 1, 0}, .Duration = 1});
}

void WorkerBase::PlayUpgradeFx() {
    if (!upgradeFx) return;
    upgradeFx->SetActive(false);
    upgradeFx->SetActive(true);
}

void WorkerBase::LookAt(Vector3 place) {
    const Vector3 way = place - Object().WorldPosition();
    if (way.x * way.x + way.z * way.z > 1e-4f) Object().SetRotation({0, Degrees(std::atan2(way.x, way.z)), 0});
}

void WorkerBase::PlayAnimation(const std::string& state) {
    if (animator) animator->Keep(state, 0.1f);
}

float WorkerBase::UpgradeValue() const { return order->GetWorkerUpgradeValue(placeType); }
float WorkerBase::UpgradeBaseValue() const { return order->GetWorkerUpgradeBaseValue(placeType); }

float WorkerBase::SpeedUp() const {
    const float time = UpgradeValue();
    return time > 0 ? UpgradeBaseValue() / time : 1;
}
