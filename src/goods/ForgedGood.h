#pragma once
#include <cstdint>

#include "contract/IObject.h"
#include "data/names/OreType.h"
#include "data/names/ProductType.h"
#include "engine/SceneObject.h"

class InGameOrder;
class ProductVisual;

// A weapon in somebody's hand or on a stand. It looks as the player can make it on the day on which it was forged.
class ForgedGood : public Component, public IObject {
public:
    SceneObject& Transform() const override { return Object(); }
    void Correction(Vector3 recoverPos, Vector3 recoverRot) override;
    std::int64_t UID() const { return uid; }
    ProductType Type() const { return productType; }
    OreType Material() const { return oreType; }

    void PlaySparkle();
    void StopSparkle();

protected:
    // Without an id it gets a new one.
    void Forge(ProductType newProductType, OreType newOreType, std::int64_t id);
    void Melt();

    ProductVisual* visual = nullptr;  // from a pool of its own; nullptr if there is no such weapon

private:
    std::int64_t uid = 0;
    ProductType productType = ProductType::Sword;
    OreType oreType = OreType::None;
};
