#pragma once
#include <array>

class BrannicManager;
class CraftMakingStand;
class CraftMaterialStand;
class CraftOutputStand;
class DisplayStand;
class Random;
class UserCacheService;
enum class ProductType;

// To which stand a worker or customer should go next. These rules spread the work over the three kinds of weapons; of
// equals, the finer weapon comes first. Nullptr: there is nothing to do.
class StandSelection {
public:
    explicit StandSelection(const BrannicManager& world) : world(world) {}

    CraftMakingStand* GetCraftStand(ProductType product) const;
    CraftOutputStand* GetOutputStand(ProductType product) const;
    std::array<DisplayStand*, 2> GetDisplayStands(ProductType product) const;

    DisplayStand* GetDisplayStand(ProductType product, Random& random) const;  // any that is built
    DisplayStand* GetAvailableDisplayStand(ProductType product) const;
    CraftOutputStand* GetBestTakableOutputStand() const;                     // whose shelves are the emptiest
    CraftOutputStand* GetSwapTakableOutputStand(ProductType product) const;  // of another kind
    CraftMaterialStand* GetBestAvailableMaterialStand(const UserCacheService& user) const;  // with the least ore

private:
    CraftOutputStand* GetAvailableOutputStand(ProductType product) const;
    const BrannicManager& world;
};
