#include "player/PlayerAnimationEventHandler.h"

#include "engine/graphics/Animator.h"
#include "player/PlayerActor.h"
#include "services/HapticService.h"
#include "services/SoundService.h"

static const Registered<PlayerAnimationEventHandler> registered;

void PlayerAnimationEventHandler::OnCreate() {
    playerActor = Object().FindInParents<PlayerActor>();
    events = Object().Need<Animator>().clipEvent.Subscribe([this](const std::string& event) { PlayEvent(event); });
}

void PlayerAnimationEventHandler::PlayEvent(const std::string& event) {
    IPlayerActorEventSink& mind = playerActor->Sink();
    if (event == "Swing") return mind.OnMineSwingAnimationEvent();
    if (event == "FirstStrikeEnd") return mind.OnMineFirstStrikeEndAnimationEvent();
    if (event == "Install") return mind.OnDynamiteInstallAnimationEvent();

    std::optional<FootstepSound> sound;
    if (event == "Footstep") {
        sound = mind.GetFootstepSoundData();
    } else if (event == "Brannic") {
        sound = {"Process_On_Anvil", 1};
        mind.PlayBrannicEffect();
    } else if (event == "Repair") {
        sound = {"Dummy_Repair", 1};
        mind.PlayRepairHitFx();
    }
    if (!sound) return;
    Service<SoundService>().PlaySoundEffect({.Key = sound->key, .Volume = sound->volume, .Origin = Object()});
    if (event != "Footstep") Service<HapticService>().PlayHaptic(HapticParam::Light());
}
