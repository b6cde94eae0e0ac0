#pragma once
#include "contract/InGameOrder.h"
#include "ingame/InGameParts.h"

class StandSelection;

// What the next customer will want: as a rule what lies on the shelves most, else anything that could.
class CustomerWishes {
public:
    CustomerWishes(const InGameParts& parts, const StandSelection& stands) : parts(parts), stands(stands) {}

    PickedCustomerIntent Pick();                                      // nothing while there is no shelf
    std::optional<PickedSpecialCustomerIntent> PickBigOrder() const;  // of what a forge has too much of
    int Capacity() const;  // how many customers the shop holds; it grows with the mines

private:
    std::optional<PickedCustomerIntent> PickFromShelves();
    int PickQuantity();
    int LevelOf(ProductType product) const;
    bool IsBuilt(PlaceType place) const;

    InGameParts parts;
    const StandSelection& stands;
};
