/*
 * Keeps the order of the pile while things are taken from its top, its middle or all at once. The
 * vector runs from the lowest to the topmost. A search moves what lies above into giveBuffer, and
 * RestoreGiveBuffer brings it back in order.
 */
#include "player/PlayerCarryInventory.h"

#include <algorithm>

#include "engine/Scene.h"
#include "goods/Ore.h"
#include "player/PlayerCarryConfig.h"
#include "player/PlayerStatus.h"

bool PlayerCarryInventory::HasProduct() const {
    return Has([](const IObject& object) { return TypeOf(object) == CarryType::Product; });
}

bool PlayerCarryInventory::IsFullHand() const { return Count() >= status.HandCapacity(); }

int PlayerCarryInventory::BackpackCapacity() const { return status.BackpackCapacity(); }

// The pile must not be empty. The caller takes over the object.
IObject& PlayerCarryInventory::Pop() {
    IObject& object = Top();
    items.pop_back();
    return object;
}

void PlayerCarryInventory::ReleaseAll() {
    while (HasAny()) Pop().Release();
}

std::vector<Ore*> PlayerCarryInventory::ReturnCarriedOreList() {
    std::vector<Ore*> ores;
    std::vector<IObject*> others;
    for (IObject* object : items) {
        if (auto* ore = dynamic_cast<Ore*>(object)) {
            ore->ToIdle();
            // The ore leaves its carrier but keeps its place in the world, so it doesn't jump.
            ore->Object().SetParent(ore->Object().scene.Root(), SceneObject::Keep::World);
            ores.push_back(ore);
        } else {
            others.push_back(object);
        }
    }
    items = std::move(others);
    // From ore A, product P and ore B, lowest first, this returns B, A and leaves P.
    std::ranges::reverse(ores);
    return ores;
}

PlayerCarryInventory::Popped PlayerCarryInventory::TryPopOre(OreType oreType) {
    return TryPop([&](const IObject& object) {
        const auto* ore = dynamic_cast<const Ore*>(&object);
        return ore && ore->Type() == oreType;
    });
}

// With a, b, c in the pile and a wanted, the buffer holds c, b. Read backwards it gives b, c
// again. `refused` lay below them, so it goes in first.
void PlayerCarryInventory::RestoreGiveBuffer(IObject* refused) {
    if (refused) items.push_back(refused);
    items.insert(items.end(), giveBuffer.rbegin(), giveBuffer.rend());
    giveBuffer.clear();
}

Vector3 PlayerCarryInventory::GetLocalOffset(int index) const {
    const CarryType type = GetCarryType();
    float height = type == CarryType::Product ? config.productCarryBaseY
                   : type == CarryType::Ore   ? config.oreCarryBaseY
                                              : 0;
    // With an ore base of 0.5 and a spacing of 0.2, index 3 of three ores gives 1.1, the free
    // place on top. A higher index gives the same.
    for (int i = 0; i < std::min(index, Count()); ++i) {
        const CarryType kind = TypeOf(*items[i]);
        if (kind == CarryType::Ore) height += config.oreCarrySpacing;
        if (kind == CarryType::Product) height += config.productCarrySpacing;
    }
    return {0, height, 0};
}

CarryType PlayerCarryInventory::GetCarryType() const { return HasAny() ? TypeOf(*items.front()) : CarryType::None; }

CarryType PlayerCarryInventory::TypeOf(const IObject& object) {
    return dynamic_cast<const Ore*>(&object) ? CarryType::Ore : CarryType::Product;
}
