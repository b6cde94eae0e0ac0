/*
 * Decides what customers ask for: product, metal, level and quantity. Pick either follows what
 * lies on the shelves or draws at random from what the player can offer, while PickBigOrder looks
 * at the stock of the forges. Everything is read afresh from the built places, the stands and the
 * design data, so an answer holds only for the moment of the call.
 */
#include "ingame/CustomerWishes.h"

#include "data/DesignData.h"
#include "data/tables/WeaponUpgradeData.h"
#include "data/tuning/CustomerConfig.h"
#include "data/tuning/GameConfig.h"
#include "engine/AnyOf.h"
#include "engine/Scene.h"
#include "ingame/StandSelection.h"
#include "save/SnapshotEntries.h"
#include "save/UserCacheService.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"

// The order counts: PickBigOrder takes the first product that qualifies, and PickFromShelves
// settles ties by it.
static constexpr ProductType products[] = {ProductType::Sword, ProductType::Axe, ProductType::Hammer};

bool CustomerWishes::IsBuilt(PlaceType place) const { return parts.user.GetPlace(place) == 1; }

PickedCustomerIntent CustomerWishes::Pick() {
    auto& random = parts.scene.services.Get<Random>();
    // With a threshold of 30, draws under 30 try the shelves first. If these are empty, the random
    // choice below still follows.
    if (random.Below(100) < parts.design.GetGameConfig()->displayStandIntentThreshold)
        if (const auto fromShelves = PickFromShelves()) return *fromShelves;

    std::vector<ProductType> offered;
    for (const ProductType product : products)
        for (const DisplayStand* shelf : stands.GetDisplayStands(product))
            if (shelf && shelf->Object().IsActive()) {
                // One active shelf is enough. Without the break, a product with two shelves would
                // be listed twice and drawn more often.
                offered.push_back(product);
                break;
            }
    // With no active shelf for any product, the caller gets a default intent.
    if (offered.empty()) return {};
    std::vector<OreType> metals;
    if (IsBuilt(PlaceType::Entrance_Gold)) metals.push_back(OreType::Gold);
    if (IsBuilt(PlaceType::Entrance_Silver)) metals.push_back(OreType::Silver);
    // Bronze also stands in when no entrance is built, so the list is never empty. With Gold alone
    // built, it holds only Gold.
    if (IsBuilt(PlaceType::Entrance_Bronze) || metals.empty()) metals.push_back(OreType::Bronze);
    const ProductType product = AnyOf(offered, random);
    const OreType metal = AnyOf(metals, random);
    return {product, metal, LevelOf(product), PickQuantity()};
}

std::optional<PickedSpecialCustomerIntent> CustomerWishes::PickBigOrder() const {
    const CustomerConfig& config = *parts.design.GetCustomerConfig();
    for (const ProductType product : products) {
        const CraftMakingStand* forge = stands.GetCraftStand(product);
        // The count must exceed the trigger: at a trigger of 10, ten pieces are too few and eleven
        // will do.
        if (forge && forge->Object().IsActive() && forge->OutputStand().Count() > config.specialCustomerTriggerCount)
            return PickedSpecialCustomerIntent{product, config.specialCustomerQuantity};
    }
    return {};
}

std::optional<PickedCustomerIntent> CustomerWishes::PickFromShelves() {
    struct Kind {
        ProductType product;
        OreType metal;
        int count;
    };
    std::vector<Kind> kinds;  // in the order in which they are found, so that the first of equals wins
    for (const ProductType product : products)
        for (const DisplayStand* shelf : stands.GetDisplayStands(product)) {
            if (!shelf || !shelf->Object().IsActive()) continue;
            for (const DisplaySlotSnapshotEntry& weapon : shelf->CaptureDisplaySnapshot()) {
                const auto same = std::ranges::find_if(kinds, [&](const Kind& kind) {
                    return kind.product == weapon.productType && kind.metal == weapon.oreType;
                });
                if (same == kinds.end()) {
                    kinds.push_back({weapon.productType, weapon.oreType, 1});
                } else {
                    ++same->count;
                }
            }
        }
    // Needed before the dereference below, and it tells Pick to fall back on its random choice.
    if (kinds.empty()) return {};
    // Of equal counts, max_element returns the first: three bronze swords beat three silver axes,
    // as swords are searched first.
    const Kind& most = *std::ranges::max_element(kinds, {}, &Kind::count);
    return PickedCustomerIntent{most.product, most.metal, LevelOf(most.product), PickQuantity()};
}

int CustomerWishes::PickQuantity() {
    const CustomerConfig& config = *parts.design.GetCustomerConfig();
    if (!config.isRequestQuantityVariable) return 1;
    auto& random = parts.scene.services.Get<Random>();
    // The hammer bench is tested first, so its range applies even if the axe bench stands too.
    // With neither, the quantity is fixed and nothing is drawn.
    if (IsBuilt(PlaceType::Workbench_Hammer)) return 1 + random.Below(config.openTheHammerCraft);
    if (IsBuilt(PlaceType::Workbench_Axe)) return 1 + random.Below(config.openTheAxeCraft);
    return config.openTheSwordCraft;
}

int CustomerWishes::LevelOf(ProductType product) const {
    const auto* row = parts.user.GetWeaponUpgradeData(product);
    // A product without an upgrade row counts as level 0.
    return row ? row->Level : 0;
}

int CustomerWishes::Capacity() const {
    const CustomerConfig& config = *parts.design.GetCustomerConfig();
    // The best entrance alone decides; the values are not added up. With none built, the bronze
    // value applies.
    if (IsBuilt(PlaceType::Entrance_Gold)) return config.openTheGold;
    return IsBuilt(PlaceType::Entrance_Silver) ? config.openTheSilver : config.openTheBronze;
}
