#pragma once
#include <limits>
#include <vector>

#include "contract/IObject.h"
#include "engine/Vector3.h"

enum class OreType;
class Ore;
class PlayerStatus;
struct PlayerCarryConfig;

enum class CarryType { None = 0, Ore = 1, Product = 2 };

// The one pile of goods that the miner carries: in town on his arms, in a mine in his backpack. The last one taken lies
// on top. It knows what is in it and where each thing belongs; others move the things.
class PlayerCarryInventory {
public:
    PlayerCarryInventory(const PlayerCarryConfig& config, const PlayerStatus& status)
        : config(config), status(status) {}

    int Count() const { return static_cast<int>(items.size()); }
    bool HasAny() const { return !items.empty(); }
    bool HasProduct() const;
    bool IsFullHand() const;
    bool IsFullBackpack() const { return !HasRoomFor(0); }
    bool IsBackpackUnlimited() const { return BackpackCapacity() == std::numeric_limits<int>::max(); }
    int BackpackCapacity() const;

    // Whether one more fits into the backpack when those that are still flying there have landed.
    bool HasRoomFor(int incomingCount) const { return Count() + incomingCount < BackpackCapacity(); }

    const std::vector<IObject*>& Items() const { return items; }  // the lowest first
    void Push(IObject& object) { items.push_back(&object); }
    void PushBelow(IObject& object) { items.insert(items.begin(), &object); }
    IObject& Pop();
    IObject& Top() const { return *items.back(); }

    void ReleaseAll();
    std::vector<Ore*> ReturnCarriedOreList();  // the topmost first; whatever else there is stays

    // Takes out the topmost thing that is wanted. What lay above it is put aside: then call RestoreGiveBuffer exactly
    // once. The object is nullptr if there is none, and then nothing has changed.
    struct Popped {
        IObject* object = nullptr;
        bool fromMid = false;  // it did not lie on top
    };
    template <class Wanted> Popped TryPop(Wanted wanted) {
        giveBuffer.clear();
        while (HasAny()) {
            IObject& object = Pop();
            if (wanted(object)) return {&object, !giveBuffer.empty()};
            giveBuffer.push_back(&object);
        }
        RestoreGiveBuffer();
        return {};
    }
    Popped TryPopOre(OreType oreType);

    // Puts everything back as it lay, with `refused` if nobody wanted that.
    void RestoreGiveBuffer(IObject* refused = nullptr);

    template <class Wanted> bool Has(Wanted wanted) const {
        for (const IObject* object : items)
            if (wanted(*object)) return true;
        return false;
    }

    // Where a place of the pile is, above his hands. The lowest is 0; the one after the last thing is free.
    Vector3 GetLocalOffset(int index) const;

    CarryType GetCarryType() const;  // what the pile consists of, as its lowest thing says

private:
    static CarryType TypeOf(const IObject& object);

    const PlayerCarryConfig& config;
    const PlayerStatus& status;
    std::vector<IObject*> items;       // he owns them
    std::vector<IObject*> giveBuffer;  // put aside, the topmost first
};
