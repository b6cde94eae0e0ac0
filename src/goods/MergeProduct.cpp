/*
 * Keeps a pooled weapon's merge level and its size in step: a merge in play lets it grow visibly,
 * while a restored level sets the size at once.
 */
#include "goods/MergeProduct.h"

#include "goods/ProductVisual.h"
#include "services/ResourceService.h"

static const Registered<MergeProduct> registeredMergeProduct;

void MergeProduct::Initialize(ProductType productType, OreType oreType, std::int64_t id) {
    Forge(productType, oreType, id);
    mergeLevel = 1;
}

void MergeProduct::Release() {
    Melt();
    mergeLevel = 0;
    Service<ResourceService>().Release(this);
}

void MergeProduct::Merge() {
    ++mergeLevel;
    if (visual) visual->Merge(mergeLevel);
}

void MergeProduct::RestoreMergeLevel(int level) {
    mergeLevel = level;
    // Level 0 keeps the size that the visual already has.
    if (visual && level > 0) visual->SetMergeScale(level);
}
