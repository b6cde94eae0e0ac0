#include "shop/WorkerAnimationHandlers.h"

#include "engine/graphics/Animator.h"
#include "services/SoundService.h"
#include "shop/CraftWorker.h"
#include "shop/RepairerWorker.h"

static const Registered<CraftWorkerAnimationEventHandler> registeredCraft;
static const Registered<RepairerWorkerAnimationHandler> registeredRepairer;

void HammerBlowHandler::Listen(const std::string& event, const std::string& sound, std::function<void()> playEffect) {
    const SoundEffectParam blow{.Key = sound, .Volume = 1, .Origin = Object()};
    events = Object().Need<Animator>().clipEvent.Subscribe([=, this](const std::string& raised) {
        if (raised != event) return;
        Service<SoundService>().PlaySoundEffect(blow);
        playEffect();
    });
}

void CraftWorkerAnimationEventHandler::OnCreate() {
    Listen("Brannic", "Process_On_Anvil", [this] { Object().Need<CraftWorker>().PlayBrannicEffect(); });
}

void RepairerWorkerAnimationHandler::OnCreate() {
    Listen("Repair", "Dummy_Repair", [this] { Object().Need<RepairerWorker>().PlayRepairHitFx(); });
}
