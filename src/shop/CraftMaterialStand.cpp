/*
 * Keeps the ore of a forge as one pile, last in, first out. TryTake lets a piece fly to the top,
 * Give hands the top one out, and Put sets a piece down without animation for saved games and
 * StoreOverflow. Ore that somebody is still bringing counts in reservations, so the room left to
 * promise is smaller than the room left to fill.
 */
#include "shop/CraftMaterialStand.h"

#include "contract/IWorldSnapshotRestoreContext.h"
#include "contract/InGameOrder.h"
#include "contract/TownEvents.h"
#include "kit/SceneUtilities.h"
#include "save/SnapshotEntries.h"

static const Registered<CraftMaterialStand> registeredCraftMaterialStand;

void CraftMaterialStand::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("stackRoot", stackRoot, Required);
    field("maxTextRoot", maxTextRoot, Required);
    field("dest4Worker", dest4Worker, Required);
    field("capacity", capacity, From(1));
    field("stackLayout", stackLayout);
    landing.Authored(field);
    field("spin", spin);
}

void CraftMaterialStand::ApplyState(int state) {
    if (state == 0 || state == 1) SetFurnitureActive(state == 1);
    RefreshMaxText();
}

void CraftMaterialStand::CleanUp() {
    FurnitureBase::CleanUp();
    reservations.Clear();
    ReleaseAll(storedOres);
    RefreshMaxText();
}

bool CraftMaterialStand::TryTake(IObject& object, IObjectTransporter* giver) {
    auto* ore = dynamic_cast<Ore*>(&object);
    // Promised room does not count here: a piece is refused when the pile itself has reached the
    // capacity.
    if (!ore || !HasSpace() || ore->Type() == OreType::Stone) return false;
    reservations.Use(giver);
    ore->SetStableAddress(Place());
    // Must be read before push_back: with three ores on the pile the new one gets place 3, the
    // first free one counting from 0.
    const Vector3 place = stackLayout.GetLocalPos(MaterialCount());
    storedOres.push_back({ore, Run(landing.Play(ore->Object(), stackRoot, place, spin))});
    RefreshMaxText();
    Order().NotifyWorldStateChanged();
    Order().SendInGameEvent(CraftStand(CraftStandEventType::MaterialTaken, productType));
    return true;
}

IObject* CraftMaterialStand::Give(const IObjectProperty&, IObjectTransporter*) {
    if (!HasMaterial() || storedOres.back().landing.IsRunning()) return nullptr;
    Ore& given = *storedOres.back().good;
    storedOres.pop_back();
    RefreshMaxText();
    Order().NotifyWorldStateChanged();
    return &given;
}

void CraftMaterialStand::Put(Ore& ore) {
    ore.SetStableAddress(Place());
    SnapTo(ore.Object(), *stackRoot, stackLayout.GetLocalPos(MaterialCount()));
    storedOres.push_back({ore, {}});
    RefreshMaxText();
}

// Does not ask for space, so the pile may outgrow its capacity: 16 ores with a capacity of 15 make
// Space() -1, and TryTake refuses until two are gone.
void CraftMaterialStand::StoreOverflow(Ore& ore) {
    ore.SetVisible(true);
    Put(ore);
    Order().NotifyWorldStateChanged();
}

void CraftMaterialStand::Reserve(const IObjectTransporter& giver, int count) {
    reservations.Reserve(giver, count, capacity - ExpectedMaterialCount());
}

std::vector<OreStackSnapshotEntry> CraftMaterialStand::CaptureOreSnapshot() const {
    std::vector<OreStackSnapshotEntry> entries;
    for (const auto& stored : storedOres) entries.push_back({stored.good->Type()});
    return entries;
}

void CraftMaterialStand::RestoreOreSnapshot(std::span<const OreStackSnapshotEntry> entries,
                                            IWorldSnapshotRestoreContext& context) {
    for (const OreStackSnapshotEntry& entry : entries)
        if (Ore* ore = context.CreateOre(entry.oreType)) Put(*ore);
}
