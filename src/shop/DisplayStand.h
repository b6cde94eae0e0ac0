#pragma once
#include <span>

#include "contract/IFacility.h"
#include "data/names/ProductType.h"
#include "engine/ui/Label.h"
#include "goods/Product.h"
#include "shop/HoldingFurniture.h"
#include "shop/Landing.h"
#include "shop/Reservations.h"
#include "shop/StackLayout.h"
#include "shop/UpgradeView.h"

class EffectPlayer;
class IWorldSnapshotRestoreContext;
class PartAnchor;
struct DisplaySlotSnapshotEntry;

// How much is on a shelf.
class DisplayStandCapacityView final : public FadingView {
public:
    void Authored(Fields& field) override;
    void Show(int current, int max);

private:
    Task<> Fill(float ratio);

    Ref<Image> capacityFill;
    Ref<Label> capacityText;
    float fillDuration = 0.2f;  // s
    Running filling;
};

// A shelf on which weapons of one kind are for sale. Each lies in a slot and stays there until a customer takes it.
// Upgrades give the shelf more slots and a finer look. Near it, the miner sees how full it is.
class DisplayStand final : public HoldingFurniture, public IFacility {
public:
    void Authored(Fields& field) override;
    void Initialize(InGameOrder& inGameOrder, PlaceType place) override;
    void Tick(float) override;
    void CleanUp() override;

    void ApplyState(int newState) override;  // 0: not built
    void ApplyUpgradeState();                // one of its upgrades was bought
    void PlayUpgradeFx();

    bool TryTake(IObject& object, IObjectTransporter* giver) override;
    IObject* Give(const IObjectProperty&, IObjectTransporter*) override { return nullptr; }
    // To a customer, once it has landed. Rare ore is as good as its metal.
    IObject* Give(ProductType wantedType, OreType wantedOre);

    // Room for what somebody is bringing.
    void Reserve(const IObjectTransporter& giver, int count);
    void Unreserve(const IObjectTransporter& giver) { reservations.Unreserve(giver); }

    ProductType Type() const { return productType; }
    int Size() const { return static_cast<int>(storedProducts.size()); }
    int FocusCapacity() const;
    bool IsFull() const { return Size() >= FocusCapacity(); }
    bool HasReservableSpace() const { return Size() + reservations.Sum() < FocusCapacity(); }
    Vector3 GetRandomWaitPosition();  // for a customer in front of it

    bool IsFacilityUpgradeButtonVisible() const override { return isVisibleUpgradeView; }
    Widget& FacilityUpgradeButtonRect() const override { return upgradeView->ButtonRect(); }
    void SetFacilityUpgradeView(bool active) override;

    // The slots must be there before their goods, so apply the state first.
    std::vector<DisplaySlotSnapshotEntry> CaptureDisplaySnapshot() const;
    void RestoreDisplaySnapshot(std::span<const DisplaySlotSnapshotEntry> entries,
                                IWorldSnapshotRestoreContext& context);

private:
    struct Stored : Stacked<Product> {
        int slot;
    };
    Task<> Receive(Ref<Product> product, int slot);
    void SetArrived(bool arrived);
    void SetUpgradeViewVisible(bool visible);
    void ShowLook();
    Vector3 SlotPlace(int slot) const { return layouts.Find(ToText(productType))->GetLocalPos(slot); }
    void ShowCapacity() { capacityView->Show(Size(), FocusCapacity()); }

    ProductType productType = ProductType::Sword;  // its place says which
    Ref<SceneObject> stackRoot;
    Ref<SceneObject> upgradeFx;
    Ref<PartAnchor> canvasHolder;                  // the panels before it; each look has a place for them
    OrderedMap<std::string, StackLayout> layouts;  // by the name of what lies there
    Landing landing;
    Vector3 tiltOffset;        // degrees, of a weapon that lies there
    float waitAreaWidth = 2;   // m
    float waitAreaDepth = 2;   // m
    float waitAreaOffset = 1;  // m, from the stand

    DisplayStandCapacityView* capacityView = nullptr;
    UpgradeView* upgradeView = nullptr;

    int state = 0;
    std::vector<Stored> storedProducts;  // in the order in which they came
    std::vector<bool> slots;             // whether something lies there
    Reservations reservations;
    bool isVisibleView = false;
    bool isVisibleUpgradeView = false;
    bool isFacilityUpgradeViewActive = true;  // off while upgrades are being bought
    bool hasArrived = false;                  // the miner, at a stand that is built
};
