/*
 * Passes ore and minerals that touch the miner's reach on to his actor, as long as they can be
 * picked up.
 */
#include "player/PlayerOrePickupTrigger.h"

#include "engine/physics/Collider.h"
#include "goods/Mineral.h"
#include "goods/Ore.h"
#include "player/PlayerActor.h"

static const Registered<PlayerOrePickupTrigger> registeredPlayerOrePickupTrigger;

// The actor is looked up once, so this object has to sit below it from the start.
void PlayerOrePickupTrigger::OnCreate() { actor = Object().FindInParents<PlayerActor>(); }

void PlayerOrePickupTrigger::OnTouchStay(Collider& other) {
    if (auto* ore = other.Object().FindInParents<Ore>()) {
        if (ore->CanPickUp()) actor->PickUpInteraction(*ore);
    } else if (auto* mineral = other.Object().FindInParents<Mineral>()) {
        if (mineral->CanPickUp()) actor->PickUpInteraction(*mineral);
    }
}

void PlayerOrePickupTrigger::SetRadius(float radius) {
    auto& reach = Object().Need<Collider>();
    // Changes a copy of the settings, so that all but the radius stay as they are.
    ColliderSettings settings = reach.Settings();
    settings.radius = radius;
    reach.Set(settings);
}
