#pragma once
#include "engine/OrderedMap.h"
#include "shop/CustomerEntity.h"

class ResourceService;
class Scene;

// Sees to it that there are customers in the shop, and takes them back when they are home.
class CustomerManager {
public:
    CustomerManager(Scene& scene, InGameOrder& order) : scene(scene), order(order) {}
    ~CustomerManager() { CleanUp(); }

    // While it is stopped, nobody comes, and nobody goes on with what he was doing.
    void Start();
    void Stop();
    void Tick(float deltaTime);
    void CleanUp();

    void SetUseDefaultCapacity(bool use) { useDefaultCapacity = use; }  // or else only one at a time
    void SetCustomerFastSpawnPoint(bool use) { useFastSpawnPoint = use; }
    void SetOrderViewLocked(bool isLocked);

    CustomerEntity& ForceSpawnCustomer(const CustomerIntent& intent);  // however many there are

    // For saved games: he stands where customers come from.
    CustomerEntity& SpawnForRestore(bool addToPool);
    void DespawnImmediate(CustomerEntity& customer);
    void CaptureActiveCustomers(OrderedMap<std::int64_t, ActiveCustomerSnapshotEntry>& captured) const;

    int GetCapacity() const;
    bool IsRunning() const { return isRunning; }
    bool UseDefaultCapacity() const { return useDefaultCapacity; }
    int PoolCount() const;  // of customers who count for the capacity
    CustomerEntity* FirstCustomer() const { return customers.empty() ? nullptr : customers.front().customer; }
    CustomerEntity* LastForceSpawnedCustomer() const { return lastForceSpawned; }
    int Count() const { return static_cast<int>(customers.size()); }

private:
    struct Live {
        CustomerEntity* customer;
        bool isInPool;   // counts for the capacity
        bool isLeaving;  // goes at the end of the tick
        Subscription despawn;
        Subscription left;
    };
    CustomerEntity& Spawn(bool addToPool, const CustomerIntent* intent, bool aside);
    Live* Find(const CustomerEntity& customer);
    void Despawn(CustomerEntity& customer);
    void SpreadWishes(float deltaTime);
    ResourceService& Resources() const;

    Scene& scene;
    InGameOrder& order;
    std::vector<Live> customers;   // in the order in which they came
    std::vector<Vector2> wishes;   // where they are in the picture, in m
    std::array<int, 6> outfits{};  // how often each body has come
    bool isRunning = false;
    float spawnTimer = 0;  // s
    bool useDefaultCapacity = true;
    bool useFastSpawnPoint = false;
    bool isOrderViewLocked = false;
    CustomerEntity* lastForceSpawned = nullptr;
};
