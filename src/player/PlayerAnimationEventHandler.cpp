/*
 * Turns named clip events into calls on the miner's event sink, sounds, effects and haptics. On
 * creation it finds the PlayerActor above it and subscribes to the Animator on its own object.
 * Three names go straight to the sink and end there; the others may choose a sound first.
 */
#include "engine/Event.h"
#include "engine/Fields.h"
#include "engine/graphics/Animator.h"
#include "engine/graphics/Clip.h"
#include "player/PlayerActor.h"
#include "services/HapticService.h"
#include "services/SoundService.h"

// Lets the miner's movements be heard, and tells his mind when a blow lands. It stands beside his Animator.
class PlayerAnimationEventHandler final : public Component {
public:
    void OnCreate() override;
    void PlayEvent(const Clip::Event& event);

private:
    PlayerActor* playerActor = nullptr;
    Subscription events;
};

static const Registered<PlayerAnimationEventHandler> registeredPlayerAnimationEventHandler;

void PlayerAnimationEventHandler::OnCreate() {
    playerActor = Object().FindInParents<PlayerActor>();
    events = Object().Need<Animator>().clipEvent.Subscribe([this](const Clip::Event& event) { PlayEvent(event); });
}

void PlayerAnimationEventHandler::PlayEvent(const Clip::Event& event) {
    IPlayerActorEventSink& mind = playerActor->Sink();
    if (event.name == "Swing") return mind.OnMineSwingAnimationEvent();
    if (event.name == "FirstStrikeEnd") return mind.OnMineFirstStrikeEndAnimationEvent();
    if (event.name == "Install") return mind.OnDynamiteInstallAnimationEvent();

    // Stays empty for a name not handled here, and for a footstep to which the sink gives no data.
    // Then neither a sound nor a haptic follows.
    std::optional<FootstepSound> sound;
    if (event.name == "Footstep") {
        sound = mind.GetFootstepSoundData();  // as loud as the ground is
    } else if (event.name == "Brannic") {
        // Here the loudness comes from the event in the clip, so each blow can have its own.
        sound = {"Process_On_Anvil", event.volume};
        mind.PlayBrannicEffect();
    } else if (event.name == "Repair") {
        sound = {"Dummy_Repair", event.volume};
        mind.PlayRepairHitFx();
    }
    if (!sound) return;
    Service<SoundService>().PlaySoundEffect({.Key = sound->key, .Volume = sound->volume, .Origin = Object()});
    if (event.isFelt) Service<HapticService>().PlayHaptic(HapticParam::Light());
}
