#pragma once
#include <cstdint>

#include "contract/IWorldSnapshotRestoreContext.h"
#include "ingame/InGameParts.h"

class CustomerManager;
class IObject;
class SpecialCustomerManager;
class WorkerBase;
struct ActiveCustomerSnapshotEntry;
struct MisplacedOreSnapshotEntry;
struct MisplacedProductSnapshotEntry;
struct UserDataRuntime;

// Takes down into the save what lies on the stands and what is being carried, just before the save is written, and puts
// it all back when the game begins.
class WorldSnapshots final : public IWorldSnapshotRestoreContext {
public:
    WorldSnapshots(const InGameParts& parts, CustomerManager& customers, const SpecialCustomerManager& specialCustomers)
        : parts(parts), customers(customers), specialCustomers(specialCustomers) {}

    void Collect(UserDataRuntime& data) const;

    // When the furniture stands; then, when the workers are there, what was on its way.
    void RestoreStable(const UserDataRuntime& data);
    void RestoreMisplaced(const UserDataRuntime& data);
    void RestoreCustomers(const UserDataRuntime& data);

    Ore* CreateOre(OreType oreType) override;
    Product* CreateProduct(ProductType productType, OreType oreType) override;

private:
    void CollectMisplaced(UserDataRuntime& data) const;
    void RestoreOre(const MisplacedOreSnapshotEntry& entry);
    void RestoreProduct(const MisplacedProductSnapshotEntry& entry);
    template <class Worker> bool GiveToNext(IObject& goods, const WorkerBase*& last) const;

    void RestoreCustomer(const ActiveCustomerSnapshotEntry& entry, std::int64_t uid);

    InGameParts parts;
    CustomerManager& customers;
    const SpecialCustomerManager& specialCustomers;
    const WorkerBase* lastLoadWorker = nullptr;  // who got something back
    const WorkerBase* lastDisplayWorker = nullptr;
};
