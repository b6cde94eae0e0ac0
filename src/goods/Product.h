#pragma once
#include <optional>

#include "data/names/MisplacedProductState.h"
#include "goods/ForgedGood.h"
#include "goods/GoodsAddress.h"

struct MisplacedProductSnapshotEntry;

// A weapon that was forged and not yet sold. Like an ore, it knows where it belongs.
class Product final : public ForgedGood {
public:
    // From the pool into the world. Without an id it gets a new one.
    void Initialize(InGameOrder& inGameOrder, ProductType productType, OreType oreType, std::int64_t id = 0);
    void Release() override;  // back to the pool

    void SetStableAddress(PlaceType placeType);                              // it lies there
    void SetMisplaced(MisplacedProductState newState, PlaceType placeType);  // somebody took it from there
    void ClearMisplaced() { misplacedState = MisplacedProductState::None; }
    const GoodsAddress& Address() const { return address; }

    // What a saved game has to know of it; nothing if it rests, because then its holder is saved with it.
    std::optional<MisplacedProductSnapshotEntry> TryCaptureMisplaced() const;

private:
    InGameOrder* order = nullptr;  // while it is about
    GoodsAddress address;
    MisplacedProductState misplacedState = MisplacedProductState::None;
};
