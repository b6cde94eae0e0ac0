/*
 * Answers each question afresh from the world and keeps no state of its own. The plain getters
 * hand back what the world finds for a product, built or not, while the choosing methods pass over
 * what is missing or inactive and then ask for room or for stock. Work is offered only where it
 * can be finished: a product is taken from a forge only if one of its shelves still has room.
 */
#include "ingame/StandSelection.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <span>

#include "data/names/WeaponPlaces.h"
#include "engine/AnyOf.h"
#include "ingame/BrannicManager.h"
#include "save/UserCacheService.h"
#include "shop/CraftMakingStand.h"
#include "shop/DisplayStand.h"

// Both loops over this replace their best only by a strictly better one, so in a tie the earlier
// entry stays.
static constexpr ProductType finestFirst[] = {ProductType::Hammer, ProductType::Axe, ProductType::Sword};

static bool IsBuilt(const FurnitureBase* furniture) { return furniture && furniture->Object().IsActive(); }

CraftMakingStand* StandSelection::GetCraftStand(ProductType product) const {
    return world.FindFurniture<CraftMakingStand>(ForgeOf(product));
}

CraftOutputStand* StandSelection::GetOutputStand(ProductType product) const {
    const CraftMakingStand* forge = GetCraftStand(product);
    return forge ? &forge->OutputStand() : nullptr;
}

std::array<DisplayStand*, 2> StandSelection::GetDisplayStands(ProductType product) const {
    const auto [first, second] = ShelvesOf(product);
    return {world.FindFurniture<DisplayStand>(first), world.FindFurniture<DisplayStand>(second)};
}

DisplayStand* StandSelection::GetDisplayStand(ProductType product, Random& random) const {
    auto stands = GetDisplayStands(product);
    // Built stands move to the front in their old order, and `missing` begins where they end. With
    // only the second built, `built` holds just that one.
    const auto missing = std::ranges::remove_if(stands, std::not_fn(IsBuilt));
    const std::span built(stands.begin(), missing.begin());
    return built.empty() ? nullptr : AnyOf(built, random);
}

DisplayStand* StandSelection::GetAvailableDisplayStand(ProductType product) const {
    // The second shelf gets its turn only when the first is unbuilt or has no room.
    for (DisplayStand* stand : GetDisplayStands(product))
        if (IsBuilt(stand) && stand->HasReservableSpace()) return stand;
    return nullptr;
}

CraftOutputStand* StandSelection::GetAvailableOutputStand(ProductType product) const {
    CraftOutputStand* stand = GetOutputStand(product);
    return IsBuilt(stand) && stand->HasTakableProduct() ? stand : nullptr;
}

CraftOutputStand* StandSelection::GetBestTakableOutputStand() const {
    CraftOutputStand* best = nullptr;
    float lowestFill = std::numeric_limits<float>::max();
    for (const ProductType product : finestFirst) {
        CraftOutputStand* stand = GetAvailableOutputStand(product);
        if (!stand || !GetAvailableDisplayStand(product)) continue;
        int size = 0;
        int capacity = 0;
        for (const DisplayStand* shelf : GetDisplayStands(product)) {
            if (!IsBuilt(shelf)) continue;
            size += shelf->Size();
            capacity += shelf->FocusCapacity();
        }
        // Both shelves count as one: 3 of 8 and 1 of 8 make 4 / 16 = 0.25. Without capacity a kind
        // counts as full.
        const float fill = capacity > 0 ? static_cast<float>(size) / static_cast<float>(capacity) : 1;
        if (fill >= lowestFill) continue;
        lowestFill = fill;
        best = stand;
    }
    return best;
}

CraftOutputStand* StandSelection::GetSwapTakableOutputStand(ProductType product) const {
    // Here the order alone decides, and how full the shelves are does not matter.
    for (const ProductType other : {ProductType::Sword, ProductType::Axe, ProductType::Hammer})
        if (other != product && GetAvailableDisplayStand(other))
            if (CraftOutputStand* stand = GetAvailableOutputStand(other)) return stand;
    return nullptr;
}

CraftMaterialStand* StandSelection::GetBestAvailableMaterialStand(const UserCacheService& user) const {
    CraftMaterialStand* best = nullptr;
    for (const ProductType product : finestFirst) {
        const CraftMakingStand* forge = GetCraftStand(product);
        if (!forge || user.GetPlace(ForgeOf(product)) != 1) continue;
        CraftMaterialStand& stand = forge->MaterialStand();
        // With 4, 2 and 2 expected at hammer, axe and sword, the axe forge is chosen.
        if (stand.HasReservableSpace() && (!best || stand.ExpectedMaterialCount() < best->ExpectedMaterialCount()))
            best = &stand;
    }
    return best;
}
