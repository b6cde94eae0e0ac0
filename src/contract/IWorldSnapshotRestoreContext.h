#pragma once

enum class OreType;
enum class ProductType;
class Ore;
class Product;

// Makes the goods that a saved game names, for the stands on which they lay. Both may answer nullptr.
class IWorldSnapshotRestoreContext {
public:
    virtual Ore* CreateOre(OreType oreType) = 0;
    virtual Product* CreateProduct(ProductType productType, OreType oreType) = 0;

protected:
    ~IWorldSnapshotRestoreContext() = default;
};
