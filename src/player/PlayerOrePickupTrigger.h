#pragma once
#include "engine/SceneObject.h"
#include "engine/physics/TouchListener.h"

class PlayerActor;

// How far the miner reaches: ore and minerals that lie in here fly to him.
class PlayerOrePickupTrigger final : public Component, public StayListener {
public:
    void OnCreate() override;
    void OnTouchStay(Collider& other) override;

    void SetRadius(float radius);

private:
    PlayerActor* actor = nullptr;
};
