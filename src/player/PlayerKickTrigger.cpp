#include "contract/IMineInteractor.h"
#include "engine/SceneObject.h"
#include "player/PlayerActor.h"

// The miner's feet: ore that touches them hears of him, and he kicks it away if his backpack is full.
class PlayerKickTrigger final : public Component, public IMineInteractor {
public:
    void OnCreate() override;
    SceneObject& Transform() const override;
    void Interaction(Ore& ore) override;

private:
    PlayerActor* actor = nullptr;
};

static const Registered<PlayerKickTrigger> registeredPlayerKickTrigger;

void PlayerKickTrigger::OnCreate() { actor = Object().FindInParents<PlayerActor>(); }

SceneObject& PlayerKickTrigger::Transform() const { return actor->Object(); }

void PlayerKickTrigger::Interaction(Ore& ore) { actor->KickInteraction(ore); }
