#include <cmath>

#include "contract/IPlayerActor.h"
#include "engine/Fields.h"
#include "engine/physics/Collider.h"
#include "engine/physics/TouchListener.h"
#include "offers/FieldRewardOfferObject.h"

// Notices that the miner has come to a gift, and not only passes or works beside it. It is offered once for each visit:
// whoever has closed the offer has to step away and come back, and then right onto it.
class FieldRewardOfferTrigger final : public Component, public StayListener {
public:
    void Authored(Fields& field) override { field("owner", owner, Required); }
    void OnDisable() override { hasInteracted = isKnown = owner->isVisited = false; }

    void OnTouchEnter(Collider& other) override { OnTouchStay(other); }
    void OnTouchStay(Collider& other) override;
    void OnTouchExit(Collider& other) override;

private:
    Ref<FieldRewardOfferObject> owner;
    bool hasInteracted = false;  // during this visit
    bool isKnown = false;        // he has been asked before
};

static const Registered<FieldRewardOfferTrigger> registeredFieldRewardOfferTrigger;

void FieldRewardOfferTrigger::OnTouchStay(Collider& other) {
    const auto* player = other.Object().Find<IPlayerActor>();
    if (!player) return;
    owner->isVisited = !isKnown;
    if (hasInteracted || !player->CanInteract()) return;
    constexpr float onIt = 0.8f;  // m
    const Vector3 way = Object().WorldPosition() - other.Object().WorldPosition();
    const bool standsOnIt = std::hypot(way.x, way.z) < onIt;
    const bool wantsIt = player->IsWaiting() ? standsOnIt || !isKnown : standsOnIt && player->IsDigging();
    hasInteracted = wantsIt && owner->Interact();
    isKnown |= hasInteracted;
}

void FieldRewardOfferTrigger::OnTouchExit(Collider& other) {
    if (other.Object().Find<IPlayerActor>()) hasInteracted = owner->isVisited = false;
}
