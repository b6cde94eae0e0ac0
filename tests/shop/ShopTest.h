#pragma once
#include "TestGame.h"
#include "goods/Ore.h"
#include "goods/Product.h"
#include "save/UserCacheService.h"
#include "shop/FurnitureBase.h"

// A player at the beginning of the game, and goods to try stands with. Every weapon takes a second to forge, and a
// shelf holds three.
class ShopTest : public TestGame {
protected:
    Ore& MakeOre(OreType type) {
        auto& ore = *resources.Get<Ore>("Ore/Ore.prefab");
        ore.Initialize(*this, type, ids.Next());
        ore.ToIdle();
        return ore;
    }
    Product& MakeProduct(ProductType type, OreType ore) {
        auto& product = *resources.Get<Product>("Product/Product.prefab");
        product.Initialize(*this, type, ore);
        return product;
    }

    // The world ticks its facilities.
    void Watch(FurnitureBase& facility, float seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) {
            Frame(1 / 60.0f);
            facility.Tick(1 / 60.0f);
        }
    }

    float GetMakingTime(ProductType) override { return 1; }
    int GetFacilityUpgradeValue(PlaceType, FacilityUpgradeType) override { return 3; }
    float GetFacilityUpgradeViewThreshold() override { return 6; }

    UserCacheService& user = scene.services.Get<UserCacheService>();
};
