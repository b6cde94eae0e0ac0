/*
 * Gives a good its identity and a visual that fits the player's current upgrade level. Forge and
 * Melt are a pair: one fetches the visual, the other returns it and resets the rest. The remaining
 * methods pass calls on to the visual and do nothing without one.
 */
#include "goods/ForgedGood.h"

#include "data/ResourceKey.h"
#include "data/tables/WeaponUpgradeData.h"
#include "engine/Format.h"
#include "goods/ProductVisual.h"
#include "kit/SceneUtilities.h"
#include "save/UserCacheService.h"
#include "services/Instantiate.h"

void ForgedGood::Forge(ProductType newProductType, OreType newOreType, std::int64_t id) {
    // Returns the visual of an earlier forging, which would otherwise be lost when the pointer is
    // overwritten.
    Melt();
    uid = id ? id : Service<TimestampIDGenerator>().Next();
    productType = newProductType;
    oreType = newOreType;

    const WeaponUpgradeData* upgrade = Service<UserCacheService>().GetWeaponUpgradeData(productType);
    // The id, type and ore are already set, so the good still counts as forged, just without a
    // visual.
    if (!upgrade) return;
    const std::string key = Format(ResourceKey::PRODUCT_VISUAL_FORMAT, {ToText(productType), upgrade->Level});
    visual = Instantiate<ProductVisual>(Service<ResourceService>(), key, Object());
    if (visual) visual->Initialize(oreType);
}

void ForgedGood::Melt() {
    Service<ResourceService>().Release(std::exchange(visual, nullptr));
    uid = 0;
    productType = ProductType::Sword;
    oreType = OreType::None;
}

void ForgedGood::Correction(Vector3 recoverPos, Vector3 recoverRot) {
    if (!visual) return;
    visual->Object().SetPosition(recoverPos);
    visual->Object().SetRotation(recoverRot);
}

void ForgedGood::PlaySparkle() {
    if (visual) visual->PlaySparkle();
}

void ForgedGood::StopSparkle() {
    if (visual) visual->StopSparkle();
}
