#pragma once
#include <span>

#include "data/names/ProductType.h"
#include "goods/Ore.h"
#include "shop/HoldingFurniture.h"
#include "shop/Landing.h"
#include "shop/Reservations.h"
#include "shop/StackLayout.h"

class IWorldSnapshotRestoreContext;
struct OreStackSnapshotEntry;

// The tray beside a forge with the ore that waits to be worked. It takes no stone.
class CraftMaterialStand final : public HoldingFurniture {
public:
    void Authored(Fields& field) override;
    void ApplyState(int state) override;
    void CleanUp() override;
    void SetProduceType(ProductType type) { productType = type; }

    bool TryTake(IObject& object, IObjectTransporter* giver) override;
    IObject* Give(const IObjectProperty&, IObjectTransporter*) override;  // the top ore, once it has landed
    void StoreOverflow(Ore& ore);  // one that was on the anvil when the game was saved

    // Room for what somebody is bringing.
    void Reserve(const IObjectTransporter& giver, int count);
    void Unreserve(const IObjectTransporter& giver) { reservations.Unreserve(giver); }

    int MaterialCount() const { return static_cast<int>(storedOres.size()); }
    int ExpectedMaterialCount() const { return MaterialCount() + reservations.Sum(); }
    bool HasMaterial() const { return MaterialCount() > 0; }
    bool HasSpace() const { return MaterialCount() < capacity; }
    int Space() const { return capacity - ExpectedMaterialCount(); }
    bool HasReservableSpace() const { return Space() > 0; }
    Vector3 Dest4Worker() const { return dest4Worker->WorldPosition(); }  // the destination for workers

    std::vector<OreStackSnapshotEntry> CaptureOreSnapshot() const;  // from the bottom up
    void RestoreOreSnapshot(std::span<const OreStackSnapshotEntry> entries, IWorldSnapshotRestoreContext& context);

private:
    bool UseActivationVfx() const override { return false; }  // it comes and goes with its forge
    void Put(Ore& ore);
    void RefreshMaxText() { maxTextRoot->SetActive(!HasSpace()); }

    Ref<SceneObject> stackRoot;
    Ref<SceneObject> maxTextRoot;
    Ref<SceneObject> dest4Worker;
    int capacity = 15;
    StackLayout stackLayout;
    Landing landing;
    Vector3 spin;  // degrees, of an ore that lies there

    ProductType productType = ProductType::None;
    std::vector<Stacked<Ore>> storedOres;  // from the bottom up
    Reservations reservations;
};
