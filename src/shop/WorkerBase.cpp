#include "shop/WorkerBase.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Animator.h"
#include "engine/physics/WalkAgent.h"
#include "ingame/contract/InGameOrder.h"
#include "shell/EffectService.h"
#include "shell/SceneUtilities.h"

static constexpr float lookSpeed = 720;  // degrees/s

void WorkerBase::Authored(Fields& field) { field("upgradeFx", upgradeFx); }

void WorkerBase::OnCreate() {
    animator = Object().Find<Animator>();
    mover = Object().Find<WalkAgent>();
}

void WorkerBase::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    order = &inGameOrder;
    placeType = place;
    holdPoint = Object().WorldPosition();
    holdYaw = Object().Rotation().y;
}

void WorkerBase::PlayHireSmoke() {
    Service<EffectService>().PlayEffect(
        {.Key = "SmokeEffect", .Position = Object().WorldPosition(), .Offset = {0, 1, 0}, .Duration = 1});
}

void WorkerBase::PlayUpgradeFx() {
    if (!upgradeFx || !Object().IsActive()) return;
    upgradeFx->SetActive(false);
    upgradeFx->SetActive(true);
}

void WorkerBase::LookAt(Vector3 place) { TurnTo(Object(), place); }

void WorkerBase::GoToWait() { mover->GoTo(holdPoint); }
bool WorkerBase::IsWaiting() const { return !mover->IsOnHisWay(); }

void WorkerBase::LookAround(float deltaTime) {
    const Vector3 rotation = Object().Rotation();
    const float turn = std::remainder(holdYaw - rotation.y, 360.0f);
    if (turn == 0) return;
    const float most = lookSpeed * deltaTime;
    const float yaw = std::abs(turn) <= 0.1f ? holdYaw : rotation.y + std::clamp(turn, -most, most);
    Object().SetRotation({rotation.x, yaw, rotation.z});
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
