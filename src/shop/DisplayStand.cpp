/*
 * Keeps the goods on a shelf and the panels above it. What lies there is held twice:
 * storedProducts has the goods with their landings, slots marks which places are taken, and a good
 * that comes or goes must change both. Goods come through TryTake or RestoreDisplaySnapshot and
 * leave through Give. ApplyState leads to ApplyUpgradeState, which sizes slots from the capacity
 * the order reports, so it has to run before any goods can be accepted. Tick derives from the
 * miner's distance which panels show.
 */
#include "shop/DisplayStand.h"

#include <algorithm>

#include "contract/IWorldSnapshotRestoreContext.h"
#include "contract/InGameOrder.h"
#include "contract/TownEvents.h"
#include "data/names/ContentsUnlockType.h"
#include "data/names/FacilityUpgradeType.h"
#include "data/names/WeaponPlaces.h"
#include "engine/Animate.h"
#include "engine/Random.h"
#include "engine/graphics/PartAnchor.h"
#include "engine/graphics/Visual.h"
#include "engine/physics/WalkMap.h"
#include "kit/SceneUtilities.h"
#include "save/SnapshotEntries.h"

static const Registered<DisplayStand> registeredDisplayStand;
static const Registered<DisplayStandCapacityView> registeredDisplayStandCapacityView;

void DisplayStandCapacityView::Authored(Fields& field) {
    FadingView::Authored(field);
    field("capacityFill", capacityFill, Required);
    field("capacityText", capacityText, Required);
    field("fillDuration", fillDuration, AMoment);
}

void DisplayStandCapacityView::Show(int current, int max) {
    capacityText->Show(std::to_string(current) + "/" + std::to_string(max));
    // An earlier fill is stopped first, or two of them would write the same share. The new one
    // starts from wherever the bar stands.
    filling.Stop();
    // The cast keeps this from being an integer division: 3 of 4 gives 0.75, not 0. A max of 0
    // gives an empty bar instead of a division by zero.
    filling = Run(Fill(max > 0 ? static_cast<float>(current) / max : 0));
}

Task<> DisplayStandCapacityView::Fill(float ratio) {
    const float start = capacityFill->share;
    co_await Animate(fillDuration, OutQuad, Clock::Game,
                     [&](float share) { capacityFill->share = start + (ratio - start) * share; });
}

void DisplayStand::Authored(Fields& field) {
    FurnitureBase::Authored(field);
    field("stackRoot", stackRoot, Required);
    field("upgradeFx", upgradeFx, Required);
    field("canvasHolder", canvasHolder, Required);
    field("layouts", layouts, Required);
    landing.Authored(field);
    field("tiltOffset", tiltOffset);
    field("waitAreaWidth", waitAreaWidth, MoreThan(0));
    field("waitAreaDepth", waitAreaDepth, MoreThan(0));
    field("waitAreaOffset", waitAreaOffset);
}

void DisplayStand::Initialize(InGameOrder& inGameOrder, PlaceType place) {
    FurnitureBase::Initialize(inGameOrder, place);
    // The place alone decides the kind. TryTake, the sign, the mat and the slot layout all go by
    // it, so it is set before any of them is used.
    productType = WeaponAt(place);
    capacityView = &Object().Need<DisplayStandCapacityView>();
    upgradeView = &Object().Need<UpgradeView>();
    upgradeView->AddUpgradeButtonListener([this] { Order().OpenFacilityUpgradeUI(Place()); });
    capacityView->FadeOut(true);
    upgradeView->FadeOut(true);
    // These flags match the panels just faded out. Tick and SetUpgradeViewVisible only act on a
    // difference from them.
    isVisibleView = isVisibleUpgradeView = hasArrived = false;
    isFacilityUpgradeViewActive = true;
}

void DisplayStand::CleanUp() {
    FurnitureBase::CleanUp();
    reservations.Clear();
    ReleaseAll(storedProducts);
    // The slots are emptied but keep their number until ApplyUpgradeState sizes them again. The
    // panel can't be refreshed here, because the base class has already dropped the order that
    // ShowCapacity asks.
    slots.assign(slots.size(), false);
}

// ---- what it looks like

void DisplayStand::ApplyState(int newState) {
    state = newState;
    if (state == 0) {
        upgradeView->FadeOut(true);
        // Reset by hand, so that the miner counts as arriving anew once the stand is built, and
        // the upgrade panel can fade in again.
        isVisibleUpgradeView = hasArrived = false;
        SetFurnitureActive(false);
    } else if (state == 1 || state == 2) {
        SetFurnitureActive(true);
        ApplyUpgradeState();
    }
}

void DisplayStand::ApplyUpgradeState() {
    if (state == 0) return;
    ShowLook();
    upgradeView->SetAllBought(!upgradeView->HasUpgradeLeft(Place()));
    // A negative capacity would turn into a huge size, hence the max. New slots start free. If the
    // number shrinks, goods in the lost slots stay in storedProducts, which is why Give checks the
    // slot before freeing it.
    slots.resize(std::max(0, FocusCapacity()));
    ShowCapacity();
}

void DisplayStand::ShowLook() {
    const int wanted = Order().GetFacilityVisualState(Place());
    // A visual state other than 1 or 2 falls back to look 0. With look 1, the loop below hides
    // visual0 and visual2, and the panels move to canvasHolder1.
    const int shown = wanted == 1 || wanted == 2 ? wanted : 0;
    LookOptions options;
    for (int i = 0; i < 3; ++i)
        if (i != shown) options.hidden.insert("visual" + std::to_string(i));
    for (const auto& [type, name] : NamesOf(ProductType{}))
        if (type != productType) options.hidden.insert("sign" + std::string(name));
    Object().Need<Visual>().Show("DisplayStand", options);
    canvasHolder->MoveTo("canvasHolder" + std::to_string(shown));

    LookOptions mat;  // in the colours of the lane
    if (productType == ProductType::Sword) mat.colours = {{"dusk", "clay"}, {"ash", "peach"}};
    if (productType == ProductType::Hammer) mat.colours = {{"dusk", "straw"}, {"ash", "row"}};
    Object().FindChild("Mat")->Need<Visual>().Show("Mat", mat);
}

void DisplayStand::PlayUpgradeFx() {
    // Switched off first, so that it is activated afresh even if it is still on from the last
    // upgrade.
    upgradeFx->SetActive(false);
    upgradeFx->SetActive(true);
}

int DisplayStand::FocusCapacity() const {
    return Order().GetFacilityUpgradeValue(Place(), FacilityUpgradeType::DisplayStandCapacity);
}

// ---- the panels over it

void DisplayStand::Tick(float) {
    // The threshold is compared with a squared distance: a value of 9 means within 3 m.
    const bool isNear = IsMinerWithin(Order().GetFacilityUpgradeViewThreshold());
    if (isNear != isVisibleView) {
        isVisibleView = isNear;
        if (isNear) {
            capacityView->FadeIn(false);
        } else {
            capacityView->FadeOut(false);
        }
    }
    // Arrival is settled before the upgrade panel, which depends on hasArrived. The panel is then
    // checked on each tick, since the unlock may come while the miner is already standing here.
    SetArrived(isNear && state != 0);
    SetFacilityUpgradeView(isFacilityUpgradeViewActive);
}

void DisplayStand::SetArrived(bool arrived) {
    // The exchange stores the new value in either case, but the event goes out only on the change
    // from away to arrived, not on each tick he stays.
    if (std::exchange(hasArrived, arrived) != arrived && arrived)
        Order().SendInGameEvent(FacilityEvent(FacilityEventType::ArriveOnDisplayStand));
}

void DisplayStand::SetFacilityUpgradeView(bool active) {
    isFacilityUpgradeViewActive = active;
    SetUpgradeViewVisible(active && hasArrived &&
                          Order().IsFacilityUpgradeUnlocked(ContentsUnlockType::DisplayStandUpgrade));
}

void DisplayStand::SetUpgradeViewVisible(bool visible) {
    // Called on each tick, so it must return when nothing changes, or the fade would be restarted
    // over and over.
    if (std::exchange(isVisibleUpgradeView, visible) == visible) return;
    if (visible) {
        upgradeView->FadeIn(false);
    } else {
        upgradeView->FadeOut(false);
    }
}

// ---- goods

bool DisplayStand::TryTake(IObject& object, IObjectTransporter* giver) {
    auto* product = dynamic_cast<Product*>(&object);
    if (!product || product->Type() != productType) return false;
    // Takes the lowest free slot: with slots 0 and 2 taken, the good goes to 1. Nothing has been
    // changed up to here, so a refusal leaves the good with whoever offered it.
    const auto free = std::ranges::find(slots, false);
    if (free == slots.end()) return false;
    *free = true;
    const int slot = static_cast<int>(free - slots.begin());

    reservations.Use(giver);
    product->SetStableAddress(Place());
    // From here on the good counts in Size(), though it is still on its way. Give passes it over
    // until its landing has ended.
    storedProducts.push_back({{product, Run(Receive(product, slot))}, slot});
    ShowCapacity();
    Order().NotifyWorldStateChanged();
    Order().SendInGameEvent(DisplayStandEvent(DisplayStandEventType::OutputTaken, productType));
    return true;
}

Task<> DisplayStand::Receive(Ref<Product> product, int slot) {
    co_await landing.Play(product->Object(), stackRoot, SlotPlace(slot), tiltOffset);
    if (IsSpecial(product->Material())) product->PlaySparkle();
}

IObject* DisplayStand::Give(ProductType wantedType, OreType wantedOre) {
    // Searches from the back, so the newest matching good that has landed goes first.
    const auto found = std::find_if(storedProducts.rbegin(), storedProducts.rend(), [&](const Stored& stored) {
        return !stored.landing.IsRunning() && stored.good->Type() == wantedType &&
               ToBaseType(stored.good->Material()) == wantedOre;
    });
    if (found == storedProducts.rend()) return nullptr;
    Product& given = *found->good;
    given.StopSparkle();
    if (found->slot < std::ssize(slots)) slots[found->slot] = false;
    // A reverse iterator's base() points one past its element, hence the prev. The product was
    // taken out of the entry beforehand, as erasing invalidates found.
    storedProducts.erase(std::prev(found.base()));
    ShowCapacity();
    Order().NotifyWorldStateChanged();
    return &given;
}

void DisplayStand::Reserve(const IObjectTransporter& giver, int count) {
    // The last argument is the room still unspoken for: with a capacity of 6, 2 goods here and 3
    // reserved, it is 1.
    reservations.Reserve(giver, count, FocusCapacity() - Size() - reservations.Sum());
}

Vector3 DisplayStand::GetRandomWaitPosition() {
    auto& random = Service<Random>();
    // Chosen in the stand's own axes, then turned into the world. With the default sizes that is
    // up to 1 m to either side and 1 to 3 m ahead. If the walk map finds no spot nearby, the raw
    // point is used.
    const float aside = random.Between(-waitAreaWidth / 2, waitAreaWidth / 2);
    const float ahead = waitAreaOffset + random.Between(0, waitAreaDepth);
    const Vector3 place = Object().World().Point({aside, 0, ahead});
    return Service<WalkMap>().Nearest(place, 1).value_or(place);
}

std::vector<DisplaySlotSnapshotEntry> DisplayStand::CaptureDisplaySnapshot() const {
    std::vector<DisplaySlotSnapshotEntry> entries;
    for (const Stored& stored : storedProducts)
        entries.push_back({stored.good->Type(), stored.good->Material(), stored.slot});
    return entries;
}

void DisplayStand::RestoreDisplaySnapshot(std::span<const DisplaySlotSnapshotEntry> entries,
                                          IWorldSnapshotRestoreContext& context) {
    if (state == 0) return;
    for (const auto& [type, ore, slot] : entries) {
        // Skips slots beyond the present capacity and those already taken, so of two entries for
        // one slot the first wins.
        if (slot < 0 || slot >= std::ssize(slots) || slots[slot]) continue;
        Product* product = context.CreateProduct(type, ore);
        if (!product) continue;
        // Marked only once the product exists, so a failed creation leaves the slot free.
        slots[slot] = true;
        product->SetStableAddress(Place());
        SnapTo(product->Object(), *stackRoot, SlotPlace(slot), tiltOffset);
        // An empty landing counts as finished, so a customer can be given this good at once.
        storedProducts.push_back({{product, {}}, slot});
        if (IsSpecial(ore)) product->PlaySparkle();
    }
    ShowCapacity();
}
