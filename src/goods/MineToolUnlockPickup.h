#pragma once
#include "engine/Fields.h"
#include "engine/physics/TouchListener.h"

class InGameOrder;

// A tool that lies in a mine, turning in the air. Whoever walks into it has it for good.
class MineToolUnlockPickup final : public Component, public StayListener {
public:
    void Authored(Fields& field) override;

    // From the pool into a room, which ticks it.
    void Initialize(int mineToolUnlockPickupID, InGameOrder& inGameOrder);
    void Tick(float deltaTime);
    void CleanUp();  // before it goes back

    // False if there is nothing new to get.
    bool Interact();

    // As soon as he has a hand free.
    void OnTouchEnter(Collider& other) override { OnTouchStay(other); }
    void OnTouchStay(Collider& other) override;

private:
    Ref<SceneObject> anchor;   // carries the look
    float bobHeight = 0.15f;   // m
    float bobSpeed = 1.5f;     // radians/s
    float rotationSpeed = 60;  // degrees/s

    InGameOrder* order = nullptr;
    SceneObject* look = nullptr;  // from a pool of its own
    int mineToolKey = 0;          // 0: none
    float bobTime = 0;
};
