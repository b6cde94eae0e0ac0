/*
 * Offers dynamite to the miner for as long as he touches it, not just on first contact. So a stick
 * that can't be picked up yet is taken later without his stepping away. The actor decides what
 * becomes of the offer.
 */
#include "engine/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/TouchListener.h"
#include "goods/Dynamite.h"
#include "player/PlayerActor.h"

// How near the miner has to be to pick up dynamite.
class PlayerDynamitePickupTrigger final : public Component, public StayListener {
public:
    void OnCreate() override;
    void OnTouchStay(Collider& other) override;

private:
    PlayerActor* actor = nullptr;
};

static const Registered<PlayerDynamitePickupTrigger> registeredPlayerDynamitePickupTrigger;

void PlayerDynamitePickupTrigger::OnCreate() { actor = Object().FindInParents<PlayerActor>(); }

void PlayerDynamitePickupTrigger::OnTouchStay(Collider& other) {
    auto* dynamite = other.Object().FindInParents<Dynamite>();
    if (dynamite && dynamite->CanPickUp()) actor->PickUpInteraction(*dynamite);
}
