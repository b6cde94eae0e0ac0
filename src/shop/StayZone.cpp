/*
 * Raises the exit event only if whoever left overlaps none of this object's colliders, so crossing
 * between its parts counts as staying.
 */
#include "shop/StayZone.h"

#include "engine/physics/Collider.h"

static const Registered<StayZone> registeredStayZone;

void StayZone::OnTouchExit(Collider& other) {
    for (const auto& component : Object().Components())
        if (const auto* part = dynamic_cast<const Collider*>(component.get());
            part && part->Space().Overlaps(other.Space()))
            return;
    TriggerExit.Raise(other);
}
