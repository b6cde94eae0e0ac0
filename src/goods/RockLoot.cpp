/*
 * Moves a piece of loot through its states. In flight the physics body carries it; at rest the
 * body is off and only the look turns and bobs. Prepare has to supply the look before the loot can
 * drop, lie or idle, and Retire takes it away again. Changes between the working states go through
 * Settle, so that each begins from the same ground, and Tick ends a flight by time. The pick-up
 * trigger follows two flags, in reach and buried, which are kept apart.
 */
#include "goods/RockLoot.h"

#include "contract/InGameOrder.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "goods/OrePhysicsConfig.h"
#include "kit/SceneUtilities.h"
#include "services/NeedSettings.h"
#include "services/RuntimePerformancePolicy.h"

void RockLoot::Authored(Fields& field) { field("physicsConfig", physicsKey, Required, AnAsset); }

void RockLoot::OnCreate() {
    physicsConfig = &NeedSettings<OrePhysicsConfig>(Service<ResourceService>(), physicsKey);
    liesStill = Service<RuntimePerformancePolicy>().IsLowPerformanceDevice();
    body = &Object().Need<Body>();
    body->gravityFactor = physicsConfig->gravityScale;
    body->SetEnabled(false);
    pickUpTrigger = &Object().Need<Collider>();
    pickUpTrigger->SetEnabled(false);
}

void RockLoot::Prepare(InGameOrder& inGameOrder, std::int64_t id, SceneObject* shown) {
    order = &inGameOrder;
    uid = id;
    look = shown;
    isMiningDrop = false;
    Object().SetScale({1, 1, 1});
}

void RockLoot::Retire() {
    // Has to come before the look is cleared, because uncovering buried loot switches its look on
    // again.
    SetBuried(false);
    order = nullptr;
    uid = 0;
    look = nullptr;
    state = State::None;
    body->SetEnabled(false);
    SetMineInteractionEnabled(false);
}

void RockLoot::Drop(Vector3 spawnPosition, Vector3 impulse) {
    RequireLook("Falling");
    SnapTo(Object(), Object().scene.Root(), spawnPosition);
    auto& random = Service<Random>();
    const float force = Config().impulseForceRange.RandomValue(random);
    FlyOff(State::Falling, impulse * force, random.InBall() * Config().torqueRange.RandomValue(random));
}

void RockLoot::Restore(Vector3 worldPosition) {
    RequireLook("Dropped");
    SnapTo(Object(), Object().scene.Root(), worldPosition, Service<Random>().Rotation());
    isMiningDrop = false;
    ToDropped();
}

Vector3 RockLoot::RestingPlaceNear(Vector3 ground) const { return body->RestingPlaceNear(ground); }

void RockLoot::FlyOff(State newState, Vector3 impulse, Vector3 torque) {
    isMiningDrop = newState == State::Falling;
    // Settle turns the body off, so the body can be turned on only after it.
    Settle(newState);
    body->SetEnabled(true);
    // Starts from rest, so that nothing of an earlier flight is left in this one.
    body->velocity = {};
    body->Push(impulse);
    constexpr float spinPerTorque = 40;  // degrees/s
    body->spin = torque * spinPerTorque;
}

void RockLoot::ToIdle() {
    RequireLook("Idle");
    // Raised before the state changes, so listeners still find the loot lying there. Loot that is
    // taken in flight raises nothing.
    if (state == State::Dropped) OnDroppedExit.Raise(*this);
    Settle(State::Idle);
    SetMineInteractionEnabled(false);
    look->SetRotation({});
}

void RockLoot::ToDropped() {
    RequireLook("Dropped");
    Settle(State::Dropped);
    SetMineInteractionEnabled(true);
    // It came to lie anyhow; from now on only its look is turned, so that it bobs straight up.
    look->SetRotation(Object().Rotation());
    // The look has taken over the rotation by now; the other way round it would be lost.
    Object().SetRotation({});
    restingPlace = Object().WorldPosition();
    // Comes last, so that a listener can bury the loot without Settle undoing it.
    OnDroppedEnter.Raise(*this);
}

void RockLoot::SetBuried(bool isBuriedNow) {
    // Without a change the look isn't touched, so Retire can run on loot that has none.
    if (std::exchange(isBuried, isBuriedNow) == isBuriedNow) return;
    look->SetActive(!isBuried);
    ApplyReach();
}

// Needs a look. The time starts again at 0 because it serves both as the clock of a flight and as
// the angle of the bobbing.
void RockLoot::Settle(State newState) {
    SetBuried(false);
    state = newState;
    stateTime = 0;
    body->SetEnabled(false);
    look->SetPosition({});
}

void RockLoot::Tick(float deltaTime) {
    switch (state) {
        case State::Falling:
        case State::Kicked:
            stateTime += deltaTime;
            // Time alone ends a flight: ToDropped stops the body wherever it is by then.
            if (stateTime > (state == State::Kicked ? Config().kickDuration : Config().pickUpDelay)) ToDropped();
            break;
        case State::Dropped: Bob(deltaTime); break;
        default: break;
    }
}

void RockLoot::Bob(float deltaTime) {
    if (liesStill || isBuried) return;
    constexpr float reach = 10;  // m, from the miner; what lies further away rests
    const Vector3 way = restingPlace - order->GetPlayerPosition();
    if (Dot(way, way) > reach * reach) return;
    // Time stands still while the miner is away, so the bobbing goes on from where it stopped.
    stateTime += deltaTime;
    look->SetRotation(look->Rotation() + Vector3{0, Config().droppedRotateSpeed * deltaTime, 0});
    // Goes from 0 to 1 and back. It is 0 at time 0, so the loot rises from its resting place
    // without a jump, and 1 when the angle reaches pi.
    const float share = (1 - std::cos(stateTime * Config().droppedFloatSpeed)) / 2;
    look->SetPosition({0, Config().droppedFloatAmplitude * share, 0});
}

void RockLoot::SetMineInteractionEnabled(bool enable) {
    isInReach = enable;
    ApplyReach();
}

void RockLoot::ApplyReach() {
    // Burying leaves isInReach as it is, so loot that is uncovered can be found again if it could
    // be before.
    const bool isFound = isInReach && !isBuried;
    if (pickUpTrigger->IsEnabled() != isFound) pickUpTrigger->SetEnabled(isFound);
}

void RockLoot::RequireLook(const char* wantedState) const {
    if (!look) throw std::logic_error(MissingStateText() + wantedState + "State");
}
