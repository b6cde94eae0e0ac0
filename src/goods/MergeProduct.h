#pragma once
#include <algorithm>

#include "goods/ForgedGood.h"

// What a customer has bought: one weapon that is worth as much as all that were merged into it.
class MergeProduct final : public ForgedGood {
public:
    // From the pool into his hand. Without an id it gets a new one.
    void Initialize(ProductType productType, OreType oreType, std::int64_t id = 0);
    void Release() override;  // back to the pool

    void Merge();  // one more went into it
    void RestoreMergeLevel(int level);
    int MergeLevel() const { return std::max(mergeLevel, 1); }

private:
    int mergeLevel = 0;
};
