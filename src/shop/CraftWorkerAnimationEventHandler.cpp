/*
 * Turns the "Brannic" event of the worker's animation into the sound of a blow and a burst of
 * sparks, and ignores other events.
 */
#include "shop/CraftWorkerAnimationEventHandler.h"

#include "engine/graphics/Animator.h"
#include "shell/SoundService.h"
#include "shop/CraftWorker.h"

static const Registered<CraftWorkerAnimationEventHandler> registered;

void CraftWorkerAnimationEventHandler::OnCreate() {
    craftWorker = Object().FindInParents<CraftWorker>();
    events = Object().Find<Animator>()->clipEvent.Subscribe([this](const std::string& event) { PlayEvent(event); });
}

void CraftWorkerAnimationEventHandler::PlayEvent(const std::string& event) {
    if (event != "Brannic") return;
    Service<SoundService>().PlaySoundEffect({.Key = "Process_On_Anvil", .Volume = 1, .Origin = Object()});
    // The sound does not need a worker; the sparks do, since they belong to him.
    if (craftWorker) craftWorker->PlayBrannicEffect();
}
