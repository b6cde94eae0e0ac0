#pragma once
#include <span>

#include "goods/Product.h"
#include "shop/HoldingFurniture.h"
#include "shop/Landing.h"
#include "shop/Reservations.h"
#include "shop/StackLayout.h"

class IWorldSnapshotRestoreContext;
struct DisplaySlotSnapshotEntry;

// The table beside a forge with the weapons that are done.
class CraftOutputStand final : public HoldingFurniture {
public:
    void Authored(Fields& field) override;
    void ApplyState(int state) override;
    void CleanUp() override;
    void SetProduceType(ProductType type) { productType = type; }

    bool TryTake(IObject& object, IObjectTransporter*) override;
    IObject* Give(const IObjectProperty&, IObjectTransporter* taker) override;  // the top one, once it has landed
    void StoreOverflow(Product& product, bool animate);                         // even if it is full

    // Weapons for somebody who is on his way.
    void Reserve(const IObjectTransporter& taker, int count);
    void Unreserve(const IObjectTransporter& taker) { reservations.Unreserve(taker); }

    int Count() const { return static_cast<int>(storedProducts.size()); }
    int Capacity() const { return capacity; }
    bool HasProduct() const { return Count() > 0; }
    bool HasTakableProduct() const { return Count() > reservations.Sum(); }
    int Space() const { return capacity - Count(); }
    bool IsFull() const { return Space() <= 0; }
    Vector3 PickupPoint() const { return pickupPoint->WorldPosition(); }

    std::vector<DisplaySlotSnapshotEntry> CaptureDisplaySnapshot() const;  // from the bottom up
    void RestoreDisplaySnapshot(std::span<const DisplaySlotSnapshotEntry> entries,
                                IWorldSnapshotRestoreContext& context);

private:
    bool UseActivationVfx() const override { return false; }  // it comes and goes with its forge
    void Put(Product& product);
    Vector3 NextPlace() const { return layouts.Find(ToText(productType))->GetLocalPos(Count()); }

    Ref<SceneObject> stackRoot;
    Ref<SceneObject> pickupPoint;
    int capacity = 30;
    OrderedMap<std::string, StackLayout> layouts;  // by the name of what is forged
    Vector3 stackRotation;                         // degrees, of a weapon that lies there
    Landing landing;

    ProductType productType = ProductType::None;
    std::vector<Stacked<Product>> storedProducts;  // from the bottom up
    Reservations reservations;
};
