/*
 * Keeps the finished weapons of a forge as one pile, last in, first out. TryTake refuses when the
 * pile is full, while StoreOverflow takes a weapon regardless and chooses between a landing
 * animation and setting it down at once. Reservations belong to those who will fetch something, so
 * they reduce what can be promised, not the room on the table.
 */
#include "shop/CraftOutputStand.h"

#include "contract/IWorldSnapshotRestoreContext.h"
#include "contract/InGameOrder.h"
#include "contract/TownEvents.h"
#include "kit/SceneUtilities.h"
#include "save/SnapshotEntries.h"

static const Registered<CraftOutputStand> registeredCraftOutputStand;

void CraftOutputStand::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("stackRoot", stackRoot, Required);
    field("pickupPoint", pickupPoint, Required);
    field("capacity", capacity, From(1));
    // A layout must stand here under the name of the forged type, and SetProduceType must come
    // before the first weapon, because NextPlace uses the layout it finds without a test.
    field("layouts", layouts, Required);
    field("stackRotation", stackRotation);
    landing.Authored(field);
}

void CraftOutputStand::ApplyState(int state) {
    if (state == 0 || state == 1) SetFurnitureActive(state == 1);
}

void CraftOutputStand::CleanUp() {
    FurnitureBase::CleanUp();
    reservations.Clear();
    ReleaseAll(storedProducts);
}

bool CraftOutputStand::TryTake(IObject& object, IObjectTransporter*) {
    auto* product = dynamic_cast<Product*>(&object);
    if (!product || IsFull()) return false;
    StoreOverflow(*product, true);
    return true;
}

void CraftOutputStand::StoreOverflow(Product& product, bool animate) {
    if (animate && Object().IsActive()) {  // its forge may be gone, or still to come
        product.SetStableAddress(Place());
        // NextPlace counts the weapons already here, and it is evaluated before push_back adds
        // this one.
        storedProducts.push_back({product, Run(landing.Play(product.Object(), stackRoot, NextPlace(), stackRotation))});
    } else {
        Put(product);
    }
    Order().NotifyWorldStateChanged();
}

IObject* CraftOutputStand::Give(const IObjectProperty&, IObjectTransporter* taker) {
    if (!HasProduct() || storedProducts.back().landing.IsRunning()) return nullptr;
    reservations.Use(taker);
    Product& given = *storedProducts.back().good;
    storedProducts.pop_back();
    given.SetMisplaced(MisplacedProductState::TransportCarry, Place());
    // Read before anyone is told, so that whatever a listener does to the pile cannot change
    // whether the second event is sent.
    const bool isEmpty = !HasProduct();
    Order().NotifyWorldStateChanged();
    Order().SendInGameEvent(CraftStand(CraftStandEventType::OutputTaken, productType));
    if (isEmpty) Order().SendInGameEvent(CraftStand(CraftStandEventType::OutputBeEmpty, productType));
    return &given;
}

void CraftOutputStand::Put(Product& product) {
    product.SetStableAddress(Place());
    SnapTo(product.Object(), *stackRoot, NextPlace(), stackRotation);
    product.Correction({}, {});
    storedProducts.push_back({product, {}});
}

void CraftOutputStand::Reserve(const IObjectTransporter& taker, int count) {
    // With five weapons here and three promised, two are left to reserve.
    reservations.Reserve(taker, count, Count() - reservations.Sum());
}

std::vector<DisplaySlotSnapshotEntry> CraftOutputStand::CaptureDisplaySnapshot() const {
    std::vector<DisplaySlotSnapshotEntry> entries;
    // The slot is the number of entries written so far, so it runs 0, 1, 2 from the bottom up.
    for (const auto& stored : storedProducts)
        entries.push_back({stored.good->Type(), stored.good->Material(), static_cast<int>(entries.size())});
    return entries;
}

void CraftOutputStand::RestoreDisplaySnapshot(std::span<const DisplaySlotSnapshotEntry> entries,
                                              IWorldSnapshotRestoreContext& context) {
    for (const DisplaySlotSnapshotEntry& entry : entries) {
        // Unlike StoreOverflow, this stops at the capacity, and what is left of the list is not
        // created.
        if (IsFull()) return;
        if (Product* product = context.CreateProduct(entry.productType, entry.oreType)) Put(*product);
    }
}
