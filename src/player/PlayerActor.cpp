/*
 * Binds the body's authored parts and guards the way to its sink.
 */
#include "player/PlayerActor.h"

#include "player/PlayerOrePickupTrigger.h"

static const Registered<PlayerActor> registeredPlayerActor;

void PlayerActor::Authored(Fields& field) {
    field("characterController", characterController, Required);
    field("rotationSpeed", rotationSpeed, MoreThan(0));
    field("carryAnchor", carryAnchor, Required);
    field("pickupTrigger", pickupTrigger, Required);
}

void PlayerActor::SetPickupRadius(float radius) { pickupTrigger->SetRadius(radius); }

// The forwarding calls go through here, so one that comes before Initialize throws instead of
// following a null pointer.
IPlayerActorEventSink& PlayerActor::Sink() const {
    if (!sink) throw std::logic_error("PlayerActor is not initialized.");
    return *sink;
}
