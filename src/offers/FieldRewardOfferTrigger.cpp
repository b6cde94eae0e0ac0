#include "offers/FieldRewardOfferTrigger.h"

#include "contract/IPlayerActor.h"
#include "engine/physics/Collider.h"
#include "offers/FieldRewardOfferObject.h"

static const Registered<FieldRewardOfferTrigger> registeredFieldRewardOfferTrigger;

void FieldRewardOfferTrigger::OnTouchStay(Collider& other) {
    const auto* player = hasInteracted ? nullptr : other.Object().Find<IPlayerActor>();
    if (player && player->CanInteract()) hasInteracted = owner->Interact();
}

void FieldRewardOfferTrigger::OnTouchExit(Collider& other) {
    if (other.Object().Find<IPlayerActor>()) hasInteracted = false;
}
