/*
 * Turns the Animator's "Repair" clip event into a hit sound and, if a RepairerWorker is among the
 * parents, a hit effect on his dummy. Without such a worker the sound still plays; other events do
 * nothing.
 */
#include "shop/RepairerWorkerAnimationHandler.h"

#include "engine/graphics/Animator.h"
#include "shell/SoundService.h"
#include "shop/RepairerWorker.h"

static const Registered<RepairerWorkerAnimationHandler> registered;

void RepairerWorkerAnimationHandler::OnCreate() {
    repairerWorker = Object().FindInParents<RepairerWorker>();
    events = Object().Find<Animator>()->clipEvent.Subscribe([this](const std::string& event) { PlayEvent(event); });
}

void RepairerWorkerAnimationHandler::PlayEvent(const std::string& event) {
    if (event != "Repair") return;
    Service<SoundService>().PlaySoundEffect({.Key = "Dummy_Repair", .Volume = 1, .Origin = Object()});
    if (repairerWorker) repairerWorker->PlayRepairHitFx();
}
