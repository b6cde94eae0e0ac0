/*
 * Keeps a pooled mineral in the game's register from Initialize to Release and leaves the rest to
 * RockLoot.
 */
#include "goods/Mineral.h"

#include "contract/InGameOrder.h"
#include "engine/SceneObject.h"
#include "services/ResourceService.h"

static const Registered<Mineral> registeredMineral;

void Mineral::Initialize(InGameOrder& inGameOrder, std::int64_t id) {
    inGameOrder.RegisterMineral(*this);
    // The object needs at least one child, as front() on an empty list is undefined.
    Prepare(inGameOrder, id, Object().Children().front().get());
}

void Mineral::Release() {
    if (order) order->UnRegisterMineral(*this);
    Retire();
    Service<ResourceService>().Release(this);
}
