/*
 * Turns named events of an animation clip into a sound and an effect. Each handler subscribes in
 * OnCreate through Listen, and the worker beside it plays the effect.
 */
#include "engine/Event.h"
#include "engine/Fields.h"
#include "engine/graphics/Animator.h"
#include "services/SoundService.h"
#include "shop/CraftWorker.h"
#include "shop/RepairerWorker.h"

// Lets one hear and see each blow of a worker's hammer. It stands beside his Animator.
class HammerBlowHandler : public Component {
protected:
    void Listen(const std::string& event, const std::string& sound, std::function<void()> playEffect);

private:
    Subscription events;
};

class CraftWorkerAnimationEventHandler final : public HammerBlowHandler {
public:
    void OnCreate() override;
};

class RepairerWorkerAnimationHandler final : public HammerBlowHandler {
public:
    void OnCreate() override;
};

static const Registered<CraftWorkerAnimationEventHandler> registeredCraftWorkerAnimationEventHandler;
static const Registered<RepairerWorkerAnimationHandler> registeredRepairerWorkerAnimationHandler;

// There is one subscription for each handler, so a second call would replace the first. The names
// and the function are captured by copy, because they are needed long after this call has
// returned.
void HammerBlowHandler::Listen(const std::string& event, const std::string& sound, std::function<void()> playEffect) {
    events = Object().Need<Animator>().clipEvent.Subscribe([=, this](const Clip::Event& raised) {
        // A clip can raise other events, too; they pass without a sound.
        if (raised.name != event) return;
        Service<SoundService>().PlaySoundEffect({.Key = sound, .Volume = raised.volume, .Origin = Object()});
        playEffect();
    });
}

// The worker is looked up at each blow, not here.
void CraftWorkerAnimationEventHandler::OnCreate() {
    Listen("Brannic", "Process_On_Anvil", [this] { Object().Need<CraftWorker>().PlayBrannicEffect(); });
}

void RepairerWorkerAnimationHandler::OnCreate() {
    Listen("Repair", "Dummy_Repair", [this] { Object().Need<RepairerWorker>().PlayRepairHitFx(); });
}
