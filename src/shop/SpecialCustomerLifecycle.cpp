/*
 * Runs the visits of one big buyer as a state machine: idle until the cooldown is over, then
 * approaching, serving, leaving and idle again. Tick drives the waiting and the arrival, while the
 * customer himself announces through two subscriptions that he leaves or wants to be removed. He
 * is created before the state leaves Idle and let go before it returns there, because ChangeState
 * asks him for his intent in the other states.
 */
#include "shop/SpecialCustomerLifecycle.h"

#include "contract/InGameOrder.h"
#include "contract/TradeEvents.h"
#include "data/names/PlaygroundType.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/Scene.h"
#include "reports/AnalyticsService.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/SpecialCustomerVisual.h"

void SpecialCustomerLifecycle::ChangeState(State next) {
    state = next;
    elapsedTime = 0;
    if (state == State::Idle) return;
    // Read before the event, since a listener may despawn the customer and leave nobody to ask.
    const bool isForOre = customer->Intent().IsForOre();
    OnStateChanged.Raise(state);
    if (!isForOre) order.SendInGameEvent(SpecialCustomerEvent(state));
}

void SpecialCustomerLifecycle::Tick(float deltaTime) {
    if (state == State::Idle) return WaitForNext(deltaTime);
    elapsedTime += deltaTime;
    customer->Tick(deltaTime);
    // The customer's Tick can end in Despawn; the state is then Idle, and the empty customer is
    // not touched.
    if (state == State::Approaching && customer->CanBeServed()) ChangeState(State::Serving);
}

// His time does not pass while the miner is in a mine.
void SpecialCustomerLifecycle::WaitForNext(float deltaTime) {
    constexpr float triggerCheckInterval = 5;  // s
    if (order.CurrentPlaygroundType() != PlaygroundType::OnGround) return;
    elapsedTime += deltaTime;
    // When nobody can come, the clock goes back 5 s: with a cooldown of 60 it returns to 55, so
    // makeIntent is asked about every 5 s and not every tick. A successful spawn has already set
    // it to 0.
    if (elapsedTime >= spawnCooltime && !TrySpawn(makeIntent())) elapsedTime -= triggerCheckInterval;
}

bool SpecialCustomerLifecycle::TrySpawn(Intent intent) {
    if (state != State::Idle || !intent) return false;
    Send(std::move(intent));
    // The intent was moved into the customer, so it is read from there. Restore does not pass
    // through here, so a visit from a save is not counted again.
    if (const auto* wanted = dynamic_cast<const SpecialCustomerIntentForProduct*>(&customer->Intent()))
        scene.services.Get<AnalyticsService>().TrackSpecialCustomerSpawned(wanted->Product, wanted->RequiredQuantity);
    scene.services.Get<UserCacheService>().AddUserProgressRecord(UserProgressRecordType::SpecialCustomerSpawnedCount,
                                                                 1);
    return true;
}

void SpecialCustomerLifecycle::Send(Intent intent) {
    Create(std::move(intent)).ComeFrom(*order.GetCustomerSpawnPoint());
    ChangeState(State::Approaching);
}

SpecialCustomerEntity& SpecialCustomerLifecycle::Create(Intent intent) {
    auto& resources = scene.services.Get<ResourceService>();
    customer = resources.Get<SpecialCustomerEntity>("Customer/SpecialCustomer.prefab");
    const Ref body =
        resources.Get<SpecialCustomerVisual>("Human/Special/SpecialHuman1.prefab", customer->Object(), Vector3{});
    customer->Initialize(order, *body, std::move(intent));
    leaving = customer->OnLeaveStarted.Subscribe([this] { ChangeState(State::Leaving); });
    leaveHome = customer->OnRequestDespawn.Subscribe([this] { Despawn(); });
    return *customer;
}

void SpecialCustomerLifecycle::Despawn() {
    if (customer) {
        // The subscriptions end and customer is emptied first, so that nothing CleanUp sets off
        // can come back here and release him twice.
        leaving.End();
        leaveHome.End();
        SpecialCustomerEntity& gone = *std::exchange(customer, {});
        gone.CleanUp();
        scene.services.Get<ResourceService>().Release(&gone);
    }
    ChangeState(State::Idle);
}

void SpecialCustomerLifecycle::SendAway() {
    // Going Idle raises no event, so Leaving is announced first, while the customer still exists.
    if (state == State::Approaching || state == State::Serving) ChangeState(State::Leaving);
    Despawn();
}

float SpecialCustomerLifecycle::RemainingTime() const {
    if (state == State::Approaching) {
        const CustomerConfig& config = *scene.services.Get<ResourceService>().GetCustomerConfig();
        return std::max(0.0f, config.waitingForSpawnDuration + config.arrivalDuration - elapsedTime);
    }
    // Serving goes by the customer's own clock, which is the one a save keeps; elapsedTime begins
    // at 0 again after Restore.
    return state == State::Serving ? std::max(0.0f, customer->Intent().WaitTime - customer->ElapsedTime()) : -1;
}

void SpecialCustomerLifecycle::Restore(Saved saved, IWorldSnapshotRestoreContext& context) {
    if (saved.intent && saved.state == State::Approaching) {
        Send(std::move(saved.intent));
        // Set after Send, which zeroes it. With 2 s of waiting and 6 s of arrival, RemainingTime
        // then starts at 6 and not at 8.
        elapsedTime = scene.services.Get<ResourceService>().GetCustomerConfig()->waitingForSpawnDuration;
    } else if (saved.intent && saved.state == State::Serving) {
        Create(std::move(saved.intent)).Restore(saved.received, saved.waited, context);
        ChangeState(State::Serving);
    } else {
        elapsedTime = saved.spawnTimer;
    }
}
