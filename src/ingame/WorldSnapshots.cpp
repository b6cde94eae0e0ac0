/*
 * Moves goods, beacon gold and customers between the running world and the save data, in both
 * directions. Collect takes the recognised goods out of the saved stacks and then appends what the
 * world holds now, so repeated saves neither double goods nor lose unrecognised ones.
 * RestoreStable fills the furniture. RestoreMisplaced and RestoreCustomers then place single
 * things, falling back from a worker or a queue to a stand, a forge or a wait. Stands get this
 * object as their context when they restore, and CreateOre and CreateProduct return null for types
 * that fail IsKnown.
 */
#include "ingame/WorldSnapshots.h"

#include <algorithm>

#include "data/DesignData.h"
#include "data/names/ActiveCustomerState.h"
#include "data/tuning/GameConfig.h"
#include "engine/Scene.h"
#include "goods/Product.h"
#include "ingame/BrannicManager.h"
#include "ingame/OreTransfer.h"
#include "kit/SceneUtilities.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"
#include "services/ResourceService.h"
#include "shop/CashCounter.h"
#include "shop/CraftMakingStand.h"
#include "shop/CustomerManager.h"
#include "shop/DisplayStand.h"
#include "shop/DisplayWorker.h"
#include "shop/LoadWorker.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerManager.h"
#include "shop/TrainingCenter.h"

// Goods that only another version knows stay in the save, and out of the world.
static bool IsKnown(OreType ore) { return IsDefined(ore) && ore != OreType::None; }
// Both halves must be known: a defined product made of an undefined ore, or of none, counts as
// unknown and stays in the save.
static bool IsKnown(ProductType product, OreType ore) {
    return IsDefined(product) && product != ProductType::None && IsKnown(ore);
}
// Chosen at compile time by whether the entry has a productType field, so one name serves ore
// stacks, display slots, loose goods and customers.
template <class Entry> static bool IsKnown(const Entry& goods) {
    if constexpr (requires { goods.productType; })
        return IsKnown(goods.productType, goods.oreType);
    else
        return IsKnown(goods.oreType);
}

// A stack of two known goods and one unknown keeps just the unknown one; a stack left empty loses
// its key as well.
template <class Key, class Entry> static void RemoveKnown(OrderedMap<Key, std::vector<Entry>>& stacks) {
    for (auto& [place, stack] : stacks) std::erase_if(stack, [](const Entry& goods) { return IsKnown(goods); });
    stacks.RemoveIf([](const auto& entry) { return entry.second.empty(); });
}
// Entries that survive keep their numbers, so whoever adds new ones has to step round them.
template <class Entry> static void RemoveKnown(OrderedMap<std::int64_t, Entry>& all) {
    all.RemoveIf([](const auto& entry) { return IsKnown(entry.second); });
}

// The removal has to come before the first add, or it would throw out what was just captured.
void WorldSnapshots::Collect(UserDataRuntime& data) const {
    RemoveKnown(data.oreStandStacks);
    RemoveKnown(data.materialStandStacks);
    RemoveKnown(data.outputStandStacks);
    RemoveKnown(data.displayStandStacks);
    // Appends instead of assigning, because the key may still hold unknown goods. The check for
    // empty comes first, since indexing the map would otherwise leave an empty stack behind.
    const auto add = [](auto& stacks, auto key, const auto& goods) {
        if (!goods.empty()) stacks[key].insert(stacks[key].end(), goods.begin(), goods.end());
    };
    for (const FurnitureBase* furniture : parts.world.FurnitureBases) {
        if (const auto* stand = dynamic_cast<const OreStand*>(furniture))
            add(data.oreStandStacks, stand->Place(), stand->CaptureOreSnapshot());
        if (const auto* cart = dynamic_cast<const OreContainer*>(furniture))
            add(data.oreStandStacks, cart->Place(), cart->CaptureOreSnapshot());
        if (const auto* forge = dynamic_cast<const CraftMakingStand*>(furniture)) {
            // Both stacks of a forge are keyed by its Type(), while stands, carts and shelves use
            // Place(). RestoreStable reads with the same keys, so change both together.
            add(data.materialStandStacks, forge->Type(), forge->MaterialStand().CaptureOreSnapshot());
            add(data.outputStandStacks, forge->Type(), forge->OutputStand().CaptureDisplaySnapshot());
        }
        if (const auto* shelf = dynamic_cast<const DisplayStand*>(furniture))
            add(data.displayStandStacks, shelf->Place(), shelf->CaptureDisplaySnapshot());
    }
    // A place without a beacon yields 0, which overwrites the amount saved before.
    const auto goldOf = [&](SaleType place) {
        const GoldBeacon* gold = parts.world.GetGoldBeacon(place);
        return gold ? gold->StoredGold() : 0;
    };
    data.beaconGold_CashCounter = goldOf(SaleType::CashCounter);
    data.beaconGold_TrainingCenter = goldOf(SaleType::TrainingCenter);
    customers.CaptureActiveCustomers(data.activeCustomers);
    specialCustomers.CaptureSnapshot(data);
    CollectMisplaced(data);
}

void WorldSnapshots::CollectMisplaced(UserDataRuntime& data) const {
    RemoveKnown(data.misplacedOres);
    RemoveKnown(data.misplacedProducts);
    // Known entries are already gone at this point, so with the setting off just the unknown loose
    // goods remain in the save.
    if (!parts.design.GetGameConfig()->misplacedOreProductRestore) return;
    // Numbered anew, because ores that lay in mines can share their numbers.
    const auto collect = [](const auto& goods, const auto& removed, auto& entries) {
        // Runs on through the whole list and skips numbers in use: if unknown entries hold 0 and
        // 2, the new ones get 1, 3 and 4.
        std::int64_t number = 0;
        for (const auto* one : goods)
            if (std::ranges::count(removed, one) == 0)
                if (const auto entry = one->TryCaptureMisplaced()) {
                    while (entries.Contains(number)) ++number;
                    entries[number] = *entry;
                }
    };
    collect(parts.world.Ores, parts.world.RemovedOres, data.misplacedOres);
    collect(parts.world.Products, parts.world.RemovedProducts, data.misplacedProducts);
}

// What lay on top of a full stand, which restores no more than it holds.
template <class Entry> static std::span<const Entry> Beyond(const std::vector<Entry>& stack, int capacity) {
    // The start is clamped to the size, so five entries with a capacity of 3 give the last two,
    // and two entries give none. The span only views the vector, which must outlive it.
    return std::span(stack).subspan(std::min(stack.size(), static_cast<std::size_t>(capacity)));
}

void WorldSnapshots::RestoreStable(const UserDataRuntime& data) {
    // Works on a filtered copy, so unknown goods stay in the save for the next Collect, and put
    // isn't called for a stack with nothing known in it.
    const auto restore = [&](const auto& stacks, auto key, auto put) {
        auto known = stacks.GetOr(key, {});
        std::erase_if(known, [](const auto& goods) { return !IsKnown(goods); });
        if (!known.empty()) put(known);
    };
    const std::pair<SaleType, int> income[] = {{SaleType::CashCounter, data.beaconGold_CashCounter},
                                               {SaleType::TrainingCenter, data.beaconGold_TrainingCenter}};
    for (const auto& [place, amount] : income)
        if (GoldBeacon* gold = parts.world.GetGoldBeacon(place)) gold->RestoreGoldSnapshot(amount);
    // These wait until the loop is over, because they go to a forge's output table, and a forge
    // further down the list has not yet restored its own goods.
    std::vector<DisplaySlotSnapshotEntry> homeless;  // their shelf has fewer slots than it had
    for (FurnitureBase* furniture : parts.world.FurnitureBases) {
        const PlaceType place = furniture->Place();
        if (auto* stand = dynamic_cast<OreStand*>(furniture))
            restore(data.oreStandStacks, place, [&](auto& ores) {
                stand->RestoreOreSnapshot(ores, *this);
                // The stand's own restore deals with the first Capacity() entries; those after
                // them are made here and laid on as overflow.
                for (const OreStackSnapshotEntry& onTop : Beyond(ores, stand->Capacity()))
                    if (Ore* ore = CreateOre(onTop.oreType)) stand->StoreOverflow(*ore, false);
            });
        if (auto* cart = dynamic_cast<OreContainer*>(furniture))
            restore(data.oreStandStacks, place, [&](auto& ores) { cart->RestoreOreSnapshot(ores, *this); });
        if (auto* shelf = dynamic_cast<DisplayStand*>(furniture))
            restore(data.displayStandStacks, place, [&](auto& all) {
                shelf->RestoreDisplaySnapshot(all, *this);
                // Which weapons found a slot is learned by capturing the shelf again: a saved
                // entry with no equal there is homeless.
                const auto lying = shelf->CaptureDisplaySnapshot();
                for (const DisplaySlotSnapshotEntry& weapon : all)
                    if (std::ranges::count(lying, weapon) == 0) homeless.push_back(weapon);
            });
        if (auto* forge = dynamic_cast<CraftMakingStand*>(furniture)) {
            restore(data.materialStandStacks, forge->Type(),
                    [&](auto& ores) { forge->MaterialStand().RestoreOreSnapshot(ores, *this); });
            restore(data.outputStandStacks, forge->Type(), [&](auto& all) {
                CraftOutputStand& table = forge->OutputStand();
                table.RestoreDisplaySnapshot(all, *this);
                for (const DisplaySlotSnapshotEntry& onTop : Beyond(all, table.Capacity()))
                    if (Product* weapon = CreateProduct(onTop.productType, onTop.oreType))
                        table.StoreOverflow(*weapon, false);
            });
        }
    }
    // Only the two types are passed on; the old shelf and slot are not, and the other fields keep
    // their defaults.
    for (const DisplaySlotSnapshotEntry& weapon : homeless)
        RestoreProduct({.productType = weapon.productType, .oreType = weapon.oreType});
}

// Whoever held something stands where he was: in the line at the counter, or in the yard.
void WorldSnapshots::RestoreCustomers(const UserDataRuntime& data) {
    if (!parts.design.GetGameConfig()->misplacedOreProductRestore) return;
    // Copied for the same reason as in RestoreMisplaced: a save during the loop could rewrite the
    // map being walked.
    const auto saved = data.activeCustomers;
    for (const auto& [uid, entry] : saved) RestoreCustomer(entry, uid);
}

// All checks come before the spawn, so a customer who cannot be restored never appears. The uid,
// his key in the save, is handed on to his product.
void WorldSnapshots::RestoreCustomer(const ActiveCustomerSnapshotEntry& saved, std::int64_t uid) {
    auto* counter = parts.world.FindFurniture<CashCounter>(PlaceType::Facility_CashCounter);
    auto* center = parts.world.FindFurniture<TrainingCenter>(PlaceType::Facility_TrainingCenter);
    const bool isTraining = saved.state == ActiveCustomerState::TrainingWaiting;
    if (!IsKnown(saved) || saved.state == ActiveCustomerState::None) return;
    // Only the place he belongs to has to exist: a trainee does not need the counter, nor a buyer
    // the training center.
    if (isTraining ? !center : !counter) return;
    auto* product = parts.resources.Get<MergeProduct>("Product/MergeProduct.prefab");
    if (!product) return;
    product->Initialize(saved.productType, saved.oreType, uid);
    product->RestoreMergeLevel(saved.mergeLevel);

    ActiveCustomerSnapshotEntry entry = saved;
    // A saved quantity of 0 or less becomes 1; the saved entry itself is left alone.
    entry.intentQuantity = std::max(1, entry.intentQuantity);
    CustomerEntity& customer = customers.SpawnForRestore(!isTraining);
    // A trainee first tries to go straight back to training. Only if that is refused is he set up
    // as a queued customer below.
    if (isTraining && center->TryRestoreTrainingCustomer(customer, entry, product)) return;
    customer.RestoreQueuedCustomer(entry, product);
    // A customer whose checkout was under way goes in at the front, so that others restored before
    // him do not overtake him.
    const bool isTaken = isTraining ? center->RestoreWaitingCustomer(customer)
                         : saved.state == ActiveCustomerState::CheckoutInProgress
                             ? counter->RestoreWaitingCustomerFront(customer)
                             : counter->RestoreWaitingCustomer(customer);
    if (isTaken) return;
    // Refused by the queue, a trainee is removed at once, while a buyer stays in the world until
    // the line has room.
    if (isTraining) {
        customers.DespawnImmediate(customer);
    } else {
        customer.WaitForPlaceInLine();
    }
}

void WorldSnapshots::RestoreMisplaced(const UserDataRuntime& data) {
    if (!parts.design.GetGameConfig()->misplacedOreProductRestore) return;
    const auto ores = data.misplacedOres;  // a copy, because what is restored may be saved again at once
    for (const auto& [number, entry] : ores) RestoreOre(entry);
    const auto products = data.misplacedProducts;
    for (const auto& [number, entry] : products) RestoreProduct(entry);
}

// What workers carried goes round among those who are hired, after the last one who got something.
template <class Worker> bool WorldSnapshots::GiveToNext(IObject& goods, const WorkerBase*& last) const {
    // Tries the workers of one kind in turn until RestoreCarry accepts. On false nobody has the
    // goods and last is unchanged, so the caller must put them elsewhere.
    std::vector<Worker*> workers;
    for (WorkerBase* worker : parts.world.Workers)
        if (auto* found = dynamic_cast<Worker*>(worker)) workers.push_back(found);
    const auto next = std::ranges::find(workers, last);
    // With workers A, B, C and last at B, the order becomes C, A, B. If last is null or no longer
    // among them, the list order stands; the pointer is compared but not followed.
    if (next != workers.end()) std::ranges::rotate(workers, next + 1);
    for (Worker* worker : workers) {
        if (!worker->RestoreCarry(goods)) continue;
        last = worker;
        return true;
    }
    return false;
}

// The states that need no loose ore are settled first, so an Ore is created only once it has
// somewhere to go or can be released.
void WorldSnapshots::RestoreOre(const MisplacedOreSnapshotEntry& entry) {
    if (entry.state == MisplacedOreState::MinePlayerCarry) {
        // It lies in the room again in which he had picked it up.
        const MineLayout* mine = parts.world.GetMineLayout(entry.mineType);
        // GetRoom is asked for one more than the saved index, so index 0 checks room 1, while
        // SetOre takes the index as saved. The ore gets a new ID, and is not restored if the mine
        // or room is not there.
        if (entry.addressType == AddressType::MineRoom && mine && mine->GetRoom(entry.roomIndex + 1))
            parts.user.SetOre(entry.mineType, entry.roomIndex, parts.scene.services.Get<TimestampIDGenerator>().Next(),
                              entry.diff, entry.oreType);
        return;
    }
    if (entry.state == MisplacedOreState::None) return;
    if (entry.state == MisplacedOreState::Crafting) {
        // It lay on an anvil.
        const auto* forge = parts.world.FindFurniture<CraftMakingStand>(entry.placeType);
        if (entry.addressType == AddressType::Place && forge)
            if (Ore* ore = CreateOre(entry.oreType)) forge->MaterialStand().StoreOverflow(*ore);
        return;
    }
    Ore* ore = CreateOre(entry.oreType);
    if (!ore) return;
    ore->SetMisplaced(entry.state, entry.placeType);
    // If no load worker accepts it, carried ore goes on to a stand like the rest.
    if (entry.state == MisplacedOreState::TownCarry && GiveToNext<LoadWorker>(*ore, lastLoadWorker)) return;
    OreStand* stand =
        entry.addressType == AddressType::Place ? parts.world.FindFurniture<OreStand>(entry.placeType) : nullptr;
    // Reached when the ore had no place as its address or that place has no ore stand now; the ore
    // type then decides.
    if (!stand) stand = parts.world.GetTargetOreStand(entry.oreType);
    if (stand) {
        stand->StoreOverflow(*ore, false);
    } else {
        ore->Release();
    }
}

// To a worker, or back to the forge from which it came.
void WorldSnapshots::RestoreProduct(const MisplacedProductSnapshotEntry& entry) {
    const CraftMakingStand* forge = nullptr;
    if (entry.addressType == AddressType::Place) forge = parts.world.FindFurniture<CraftMakingStand>(entry.placeType);
    // The forge at the saved address wins; otherwise the first one of the product's own type is
    // taken.
    for (FurnitureBase* furniture : parts.world.FurnitureBases)
        if (auto* other = dynamic_cast<CraftMakingStand*>(furniture);
            other && !forge && other->Type() == entry.productType)
            forge = other;
    // Without a forge nothing is created, even for a carried product, because the forge is the
    // fallback when every display worker refuses.
    Product* product = forge ? CreateProduct(entry.productType, entry.oreType) : nullptr;
    if (!product) return;
    product->SetMisplaced(entry.state, entry.placeType);
    if (entry.state == MisplacedProductState::TransportCarry && GiveToNext<DisplayWorker>(*product, lastDisplayWorker))
        return;
    forge->OutputStand().StoreOverflow(*product, false);
}

Ore* WorldSnapshots::CreateOre(OreType oreType) {
    return IsKnown(oreType) ? OreTransfer::CreateOre(parts, oreType) : nullptr;
}

// Null means either an unknown type or a prefab that could not be had, so callers check before
// use.
Product* WorldSnapshots::CreateProduct(ProductType productType, OreType oreType) {
    if (!IsKnown(productType, oreType)) return nullptr;
    auto* product = parts.resources.Get<Product>("Product/Product.prefab");
    if (product) product->Initialize(parts.order, productType, oreType);
    return product;
}
