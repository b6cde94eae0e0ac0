#include "goods/ObjectProperties.h"

#include "goods/Ore.h"

bool ObjectOre::IsSatisfied(const IObject& object) const { return dynamic_cast<const Ore*>(&object); }

bool ObjectOnlyMaterial::IsSatisfied(const IObject& object) const {
    const auto* ore = dynamic_cast<const Ore*>(&object);
    return ore && ore->Type() != OreType::Stone;
}
