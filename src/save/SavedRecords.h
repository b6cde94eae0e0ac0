/*
 * Hands the parts of a record, one after the other, to whatever callable SaveValue passes in. The
 * same list drives writing, reading and the type string, so these can't drift apart. Parts go by
 * reference, since reading stores into them, and a part that is itself a record or a list leads
 * SaveValue back to the fitting overload.
 */
#pragma once
#include "save/UserDataRuntime.h"

// Which parts of the records are saved, and in which order. Saved files depend on it: change nothing here without a new
// version of the files.

template <class Each> void ForEachPart(Vector2& place, Each each) {
    each(place.x);
    each(place.y);
}

template <class Each> void ForEachPart(UserRockRoomKey& room, Each each) {
    each(room.mineType);
    each(room.roomIndex);
}

// Parts are written without padding: 8 and 4 bytes, so 12 in all, of type "(li)".
template <class Each> void ForEachPart(UserTokenUsage& usage, Each each) {
    each(usage.recordedAt);
    each(usage.usedAmount);
}

template <class Each> void ForEachPart(OnboardingStepUserData& step, Each each) {
    each(step.focusStep);
    each(step.progressCount);
}

// All three parts count as "i", so the type check in SaveValue wouldn't notice if two of them
// changed places.
template <class Each> void ForEachPart(UserPersistedRockDropEntry& drop, Each each) {
    each(drop.dropType);
    each(drop.oreType);
    each(drop.count);
}

template <class Each> void ForEachPart(UserPersistedRockEntry& rock, Each each) {
    each(rock.rockID);
    each(rock.currentHp);
    each(rock.drops);
}

// Even a single part is put in parentheses: "(i)" doesn't match a plain "i", though the bytes are
// the same.
template <class Each> void ForEachPart(UserPersistedBombBarrelEntry& barrel, Each each) {
    each(barrel.currentHitCount);
}

template <class Each> void ForEachPart(OreStackSnapshotEntry& ore, Each each) { each(ore.oreType); }

template <class Each> void ForEachPart(DisplaySlotSnapshotEntry& slot, Each each) {
    each(slot.productType);
    each(slot.oreType);
    each(slot.slotIndex);
}

template <class Each> void ForEachPart(QueuedCustomerSnapshotEntry& customer, Each each) {
    each(customer.productType);
    each(customer.oreType);
    each(customer.receivedQuantity);
    each(customer.intentQuantity);
}

// Room and place are both written, whichever of them addressType makes count, so the layout is the
// same for each ore.
template <class Each> void ForEachPart(MisplacedOreSnapshotEntry& ore, Each each) {
    each(ore.oreType);
    each(ore.addressType);
    each(ore.mineType);
    each(ore.roomIndex);
    each(ore.placeType);
    each(ore.state);
    each(ore.diff);
}

template <class Each> void ForEachPart(MisplacedProductSnapshotEntry& product, Each each) {
    each(product.productType);
    each(product.oreType);
    each(product.addressType);
    each(product.mineType);
    each(product.roomIndex);
    each(product.placeType);
    each(product.state);
    int mergeLevel = 0;  // has its place in the files, but nothing that is carried is ever merged
    // Writes a 0, and on reading takes four bytes and drops them. Without it the type would have
    // seven "i" and not eight, and To would refuse the saved ones.
    each(mergeLevel);
}

// The quantities come first here, but last in the queued customer.
template <class Each> void ForEachPart(ActiveCustomerSnapshotEntry& customer, Each each) {
    each(customer.receivedQuantity);
    each(customer.intentQuantity);
    each(customer.productType);
    each(customer.oreType);
    each(customer.mergeLevel);
    each(customer.state);
}

// Its type is "(biiiiff[i])". With two received ores it takes 37 bytes: 1 + 16 + 8, then 4 for the
// size of the list and 8 for the ores.
template <class Each> void ForEachPart(SpecialCustomerSnapshotEntry& customer, Each each) {
    each(customer.active);
    each(customer.phase);
    each(customer.productType);
    each(customer.level);
    each(customer.requiredQuantity);
    each(customer.waitTime);
    each(customer.elapsedTime);
    each(customer.receivedProductOreTypes);
}

template <class Each> void ForEachPart(SpecialCustomerSnapshotEntryForOre& customer, Each each) {
    each(customer.active);
    each(customer.phase);
    // Each list carries its own size, so the format itself doesn't ensure that the four are
    // equally long.
    each(customer.requirementOreTypes);
    each(customer.requirementQuantities);
    each(customer.requirementPrices);
    each(customer.requirementBonusMultipliers);
    each(customer.waitTime);
    each(customer.elapsedTime);
    each(customer.receivedOreTypes);
}
