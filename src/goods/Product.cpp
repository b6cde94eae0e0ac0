/*
 * Brings a forged weapon into the world and back to its pool, and keeps the place where it belongs
 * beside the state that says whether it is away from there.
 */
#include "goods/Product.h"

#include "contract/InGameOrder.h"
#include "save/SnapshotEntries.h"
#include "services/ResourceService.h"

static const Registered<Product> registeredProduct;

void Product::Initialize(InGameOrder& inGameOrder, ProductType productType, OreType oreType, std::int64_t id) {
    order = &inGameOrder;
    order->RegisterProduct(*this);
    // A product from the pool still has its former place and state; without this, a new weapon
    // could be saved as a misplaced one.
    address = {};
    misplacedState = {};
    Forge(productType, oreType, id);
}

void Product::Release() {
    // Cleared before the call, so each Initialize is matched by one unregistering at most.
    if (order) std::exchange(order, nullptr)->UnRegisterProduct(*this);
    Melt();
    Service<ResourceService>().Release(this);
}

void Product::SetStableAddress(PlaceType placeType) { SetMisplaced(MisplacedProductState::None, placeType); }

void Product::SetMisplaced(MisplacedProductState newState, PlaceType placeType) {
    address = GoodsAddress::At(placeType);
    misplacedState = newState;
}

std::optional<MisplacedProductSnapshotEntry> Product::TryCaptureMisplaced() const {
    if (misplacedState == MisplacedProductState::None) return std::nullopt;
    return MisplacedProductSnapshotEntry{
        Type(), Material(), address.type, address.mineType, address.roomIndex, address.placeType, misplacedState};
}
