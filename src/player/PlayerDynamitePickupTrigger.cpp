#include "player/PlayerDynamitePickupTrigger.h"

#include "engine/physics/Collider.h"
#include "goods/Dynamite.h"
#include "player/PlayerActor.h"

static const Registered<PlayerDynamitePickupTrigger> registeredPlayerDynamitePickupTrigger;

void PlayerDynamitePickupTrigger::OnCreate() { actor = Object().FindInParents<PlayerActor>(); }

void PlayerDynamitePickupTrigger::OnTouchStay(Collider& other) {
    auto* dynamite = other.Object().FindInParents<Dynamite>();
    if (dynamite && dynamite->CanPickUp()) actor->PickUpInteraction(*dynamite);
}
