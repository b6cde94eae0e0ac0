#pragma once
#include "contract/IMineInteractor.h"
#include "engine/SceneObject.h"

class PlayerActor;

// The miner's feet: ore that touches them hears of him, and he kicks it away if his backpack is full.
class PlayerKickTrigger final : public Component, public IMineInteractor {
public:
    void OnCreate() override;
    SceneObject& Transform() const override;
    void Interaction(Ore& ore) override;

private:
    PlayerActor* actor = nullptr;
};
