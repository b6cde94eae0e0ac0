/*
 * Runs short sequences as coroutines and keeps the miner asleep while at least one of them holds
 * him. A Play starts its sequence through Begin or BeginWithoutMiner, which put it into one shared
 * list. Tick takes out those that have ended, wakes the miner after the last holder and raises
 * OnIdle once the list is empty. It has to be called regularly, since an ended sequence counts as
 * running until then.
 */
#include "guide/InGameSequenceManager.h"

#include <algorithm>

#include "contract/GuidanceEvents.h"
#include "contract/InGameOrder.h"
#include "contract/MineCommands.h"
#include "contract/ScreenCommands.h"
#include "data/names/MineOf.h"
#include "engine/AtExit.h"
#include "engine/Scene.h"
#include "engine/Waits.h"
#include "mine/OreContainer.h"
#include "player/CameraFollow.h"
#include "shop/CustomerEntity.h"

static constexpr float startDelay = 0.5f;  // s, before the camera leaves the miner

void InGameSequenceManager::Begin(Task<> sequence) { sequences.push_back({scene.Run(std::move(sequence)), false}); }

void InGameSequenceManager::BeginWithoutMiner(Task<> sequence) {
    // Only the first holder sends him to sleep. With two overlapping flights the count goes from 0
    // to 2, and he wakes when it is back at 0.
    if (minerHolders++ == 0) order.SleepActivePlayable();
    sequences.push_back({scene.Run(std::move(sequence)), true});
}

void InGameSequenceManager::Tick() {
    // Without this, OnIdle would be raised at every tick while nothing runs.
    if (!IsRunning()) return;
    // Remembered before the sweep: only a count that falls to 0 in this tick wakes him, not one
    // that was 0 already, as when just a delay ends.
    const bool heldMiner = minerHolders > 0;
    std::erase_if(sequences, [this](const Sequence& sequence) {
        if (sequence.run.IsRunning()) return false;
        // True counts as 1, so a sequence that does not hold him leaves the count as it is.
        minerHolders -= sequence.holdsMiner;
        return true;
    });
    if (heldMiner && minerHolders == 0) order.WakeActivePlayable();
    // Comes last, when list and count are up to date, so a listener can start a new sequence from
    // here.
    if (!IsRunning()) OnIdle.Raise();
}

// Ends everything without waking the miner or raising OnIdle.
void InGameSequenceManager::CleanUp() {
    for (Sequence& sequence : sequences) sequence.run.Stop();
    sequences.clear();
    minerHolders = 0;
}

// ---- looking at places

void InGameSequenceManager::Play(const CameraFocusCommand& command, SceneObject& target) {
    BeginWithoutMiner(Focus(command, target));
}

void InGameSequenceManager::Play(const CameraMultiFocusCommand& command, std::vector<Ref<SceneObject>> targets) {
    BeginWithoutMiner(FocusSeveral(command, std::move(targets)));
}

// What shall be done there is done, also if another scene takes the camera away before.
Task<> InGameSequenceManager::Focus(CameraFocusCommand command, Ref<SceneObject> target) {
    // Shared by the callback and the code after the wait: the first to come takes the command and
    // leaves null, so it is sent only once. If the shot ends before the camera arrives, the call
    // after the wait sends it. The callback owns its share, so it does not depend on this
    // coroutine still being there.
    const auto there = std::make_shared<NextCommand>(command.onPingCompleteCommand);
    const auto arrive = [this, there] { order.RequestInGameCommand(std::exchange(*there, nullptr)); };
    const Running shot = order.GetCameraFollow()->PlayPingPong(
        {.focusPoint = target,
         .startDelay = startDelay,
         .pingDuration = command.PingMoveDurationOrNull(),
         .holdDuration = command.PingPongHoldDurationOrNull(),
         .pongDuration = command.PongMoveDurationOrNull(),
         .useHoldZoom = true,
         .onStart = [this] { order.SendInGameEvent(CameraFocusEvent(CameraFocusEventType::FocusIn)); },
         .onPingComplete = arrive});
    co_await EndOf(shot);
    arrive();
    order.RequestInGameCommand(command.onPongCompleteCommand);
}

Task<> InGameSequenceManager::FocusSeveral(CameraMultiFocusCommand command, std::vector<Ref<SceneObject>> targets) {
    // The index counts the focus points but picks from the places of the command, so both lists
    // need the same order and length: the third point sends the command of places[2].
    const Running shot = order.GetCameraFollow()->PlayRoute(
        {.focusPoints = std::move(targets),
         .startDelay = startDelay,
         .useHoldZoom = true,
         .onStart = [this] { order.SendInGameEvent(CameraFocusEvent(CameraFocusEventType::FocusIn)); },
         .onTargetReached = [this, places = command.targets](
                                int index) { order.RequestInGameCommand(places[index].onPingCompleteCommand); }});
    co_await EndOf(shot);
    order.RequestInGameCommand(command.onCompleteCommand);
}

// ---- going with somebody

void InGameSequenceManager::Play(const FollowCustomerCommand& command) { BeginWithoutMiner(FollowCustomer(command)); }

void InGameSequenceManager::Play(const FollowContainerCommand& command) { BeginWithoutMiner(FollowContainer(command)); }

// Null for a type not named here, and also while there is no such customer; FollowCustomer
// therefore asks repeatedly.
SceneObject* InGameSequenceManager::FindCustomer(FollowTargetType type) const {
    if (type == FollowTargetType::SpecialCustomer) return order.TryGetSpecialCustomerTransform();
    const CustomerEntity* customer = nullptr;
    if (type == FollowTargetType::FirstCustomer) customer = order.GetFirstCustomer();
    if (type == FollowTargetType::TrainingCenterFirstDummyCustomer)
        customer = order.GetTrainingCenterFirstDummyCustomer();
    if (type == FollowTargetType::ForceSpawnedCustomer) customer = order.GetForceSpawnedCustomer();
    return customer ? &customer->Object() : nullptr;
}

Task<> InGameSequenceManager::FollowCustomer(FollowCustomerCommand command) {
    // Only the first of overlapping followers saves the view. If it was 60 degrees and the first
    // zooms to 40, a second one would otherwise save 40 and return to that.
    if (followers++ == 0) {
        fieldOfViewBefore = order.GetCameraFieldOfView();
        placeBefore = order.CurrentPlaygroundType();
    }
    // Bound to the coroutine's scope and not to its last line, so the count also falls when the
    // sequence is left early.
    const AtExit end([this] { --followers; });
    const auto zoom = [&](float newFieldOfView, float delay) {
        if (command.useZoom)
            order.RequestInGameCommand(std::make_shared<CameraZoomCommand>(newFieldOfView, command.zoomSpeed, delay));
    };
    zoom(command.fieldOfView, command.zoomDelay);
    order.RequestInGameCommand(command.onEnterCommand);
    co_await Seconds(command.followDelaySec);

    Ref<SceneObject> customer;
    // He may not be there yet, so he is looked for until he is found or the time is over. If
    // nobody comes, Follow returns at once, and the event, the zoom back and the exit command
    // still follow.
    co_await SecondsOrUntil(command.maxAcquireWaitSec, [&] {
        customer = FindCustomer(command.followTargetType);
        return bool{customer};
    });
    co_await Follow(customer, command.followDurationSec);
    order.SendInGameEvent(FollowCustomerEvent(FollowCustomerEventType::Completed));
    const bool hasTravelled = order.CurrentPlaygroundType() != placeBefore;  // each place has a view of its own
    zoom(hasTravelled ? order.GetCameraFollow()->ViewFieldOfView() : fieldOfViewBefore, 0);
    order.RequestInGameCommand(command.onExitCommand);
}

Task<> InGameSequenceManager::FollowContainer(FollowContainerCommand command) {
    order.RequestInGameCommand(command.onEnterCommand);
    co_await Seconds(command.followDelaySec);
    // Asked only after the delay, since the player can change places meanwhile. In another place,
    // or without a cart, nobody is followed, but the exit command is still sent.
    const bool isThere = order.CurrentPlaygroundType() == PlaygroundOf(command.mineType);
    OreContainer* cart = isThere ? order.GetOreContainer(command.mineType) : nullptr;
    co_await Follow(cart ? &cart->Object() : nullptr, command.followDurationSec);
    order.RequestInGameCommand(command.onExitCommand);
}

// Until he has gone, at the latest.
Task<> InGameSequenceManager::Follow(Ref<SceneObject> target, float seconds) {
    // The camera has not been moved yet, so there is nothing to give back.
    if (!target) co_return;
    order.SetFollowTarget(*target);
    // The target is tested before it is asked whether it is active, because it can be destroyed
    // while the camera follows it.
    co_await SecondsOrUntil(seconds, [&] { return !target || !target->IsActive(); });
    order.SetFollowPlayer();
}

// ---- the rest

void InGameSequenceManager::Play(const ShowMineToolTemporarilyCommand& command) {
    // With Begin, the miner stays awake while he shows the tool, yet OnIdle still waits for the
    // end.
    Begin(ShowMineTool(command.mineToolType, command.durationSeconds));
}

Task<> InGameSequenceManager::ShowMineTool(MineToolType tool, float seconds) {
    order.ShowPlayerMineToolTemporarily(tool);
    co_await Seconds(seconds);
    order.RestorePlayerMineTool();
    order.HidePlayerMineToolTemporarily();
}

void InGameSequenceManager::Play(const DelayCommand& command) { Begin(Delay(command.delaySeconds)); }

// Being in the list like the others, a mere delay holds OnIdle back too.
Task<> InGameSequenceManager::Delay(float seconds) {
    co_await Seconds(seconds);
    order.SendInGameEvent(DelayCompleteEvent());
}
