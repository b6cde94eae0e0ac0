#include "contract/IPlayerActor.h"
#include "engine/Fields.h"
#include "engine/physics/Collider.h"
#include "engine/physics/TouchListener.h"
#include "offers/FieldRewardOfferObject.h"

// Notices that the miner has come to a gift. It is offered once for each visit: whoever has closed the offer has to
// step away and come back.
class FieldRewardOfferTrigger final : public Component, public StayListener {
public:
    void Authored(Fields& field) override { field("owner", owner, Required); }
    void OnDisable() override { hasInteracted = false; }

    void OnTouchEnter(Collider& other) override { OnTouchStay(other); }
    void OnTouchStay(Collider& other) override;
    void OnTouchExit(Collider& other) override;

private:
    Ref<FieldRewardOfferObject> owner;
    bool hasInteracted = false;
};

static const Registered<FieldRewardOfferTrigger> registeredFieldRewardOfferTrigger;

void FieldRewardOfferTrigger::OnTouchStay(Collider& other) {
    const auto* player = hasInteracted ? nullptr : other.Object().Find<IPlayerActor>();
    if (player && player->CanInteract()) hasInteracted = owner->Interact();
}

void FieldRewardOfferTrigger::OnTouchExit(Collider& other) {
    if (other.Object().Find<IPlayerActor>()) hasInteracted = false;
}
