/*
 * Tells goods apart by their runtime class, and ore also by its type.
 */
#include "goods/ObjectProperties.h"

#include "goods/Ore.h"
#include "goods/Product.h"

bool ObjectOnlyProduct::IsSatisfied(const IObject& object) const { return dynamic_cast<const Product*>(&object); }

bool ObjectOnlyMaterial::IsSatisfied(const IObject& object) const {
    // Null for whatever is not an ore.
    const auto* ore = dynamic_cast<const Ore*>(&object);
    return ore && ore->Type() != OreType::Stone;
}
