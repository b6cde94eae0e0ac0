#pragma once
#include "engine/SceneObject.h"
#include "engine/physics/TouchListener.h"

class PlayerActor;

// How near the miner has to be to pick up dynamite.
class PlayerDynamitePickupTrigger final : public Component, public StayListener {
public:
    void OnCreate() override;
    void OnTouchStay(Collider& other) override;

private:
    PlayerActor* actor = nullptr;
};
