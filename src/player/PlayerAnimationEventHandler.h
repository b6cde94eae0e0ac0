#pragma once
#include "engine/Event.h"
#include "engine/Fields.h"
#include "engine/graphics/Clip.h"

class PlayerActor;

// Lets the miner's movements be heard, and tells his mind when a blow lands. It stands beside his Animator.
class PlayerAnimationEventHandler final : public Component {
public:
    void OnCreate() override;
    void PlayEvent(const Clip::Event& event);

private:
    PlayerActor* playerActor = nullptr;
    Subscription events;
};
