/*
 * Lets customers in at intervals while fewer count than the capacity allows, ticks them, and gives
 * them back when they ask to go. Each has an entry in one list, which also tells whether he still
 * takes up capacity. His events only set flags there; Tick acts on them afterwards. Before Start,
 * Tick does nothing.
 */
#include "shop/CustomerManager.h"

#include <algorithm>

#include "contract/InGameOrder.h"
#include "data/ConstantValue.h"
#include "data/ResourceKey.h"
#include "engine/Format.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/graphics/Visuals.h"
#include "save/SnapshotEntries.h"
#include "services/ResourceService.h"
#include "shop/Outfits.h"

ResourceService& CustomerManager::Resources() const { return scene.services.Get<ResourceService>(); }

void CustomerManager::Start() {
    if (isRunning) return;
    isRunning = true;
    spawnTimer = ConstantValue::CUSTOMER_SPAWN_INTERVAL;  // the first one comes at once
    for (const Live& live : customers) live.customer->SetPaused(false);
}

void CustomerManager::Stop() {
    isRunning = false;
    for (const Live& live : customers) live.customer->SetPaused(true);
}

void CustomerManager::Tick(float deltaTime) {
    if (!isRunning) return;
    // The timer stands still while the shop is full, and what is left over after a spawn is kept.
    // At most one customer comes per tick, however long it was.
    if (PoolCount() < GetCapacity()) {
        spawnTimer += deltaTime;
        if (spawnTimer >= ConstantValue::CUSTOMER_SPAWN_INTERVAL) {
            spawnTimer -= ConstantValue::CUSTOMER_SPAWN_INTERVAL;
            Spawn(true, nullptr, true);
        }
    }
    for (std::size_t i = 0; i < customers.size(); ++i) customers[i].customer->Tick(deltaTime);
    // Backwards, because Despawn erases the entry: those that move down into the gap have been
    // looked at already.
    for (std::size_t i = customers.size(); i-- > 0;)
        if (customers[i].isLeaving) Despawn(*customers[i].customer);
    SpreadWishes(deltaTime);
}

// Before an empty shelf they stand close. Whoever came later lifts his wish above those that it would cover.
void CustomerManager::SpreadWishes(float deltaTime) {
    constexpr float width = 0.6f, height = 0.75f;  // m; they may touch a little
    const Placement& lens = scene.services.Get<Visuals>().camera.placement;
    wishes.clear();
    for (const Live& live : customers) {
        if (!live.customer->ShowsWish()) continue;
        const Vector3 place = live.customer->Object().WorldPosition();
        const Vector2 own{Dot(place, lens.right), Dot(place, lens.up)};
        Vector2 free = own;
        const auto covers = [&](Vector2 other) {
            return std::abs(other.x - free.x) < width && std::abs(other.y - free.y) < height;
        };
        // Each pass puts him above the wish that covered him, so he only rises and the search
        // ends. If his is at 2.0 and another at 1.9 in the same column, he goes to 1.9 + 0.7575 =
        // 2.6575, and all are checked again.
        for (auto other = std::ranges::find_if(wishes, covers); other != wishes.end();
             other = std::ranges::find_if(wishes, covers))
            free.y = other->y + height * 1.01f;  // surely above it, however the sum is rounded
        wishes.push_back(free);
        // A metre straight up is only up.y metres in the picture: to gain 0.6 with an up.y of 0.8,
        // the wish rises by 0.75.
        live.customer->LiftWish((free.y - own.y) / lens.up.y, deltaTime);
    }
}

int CustomerManager::GetCapacity() const { return useDefaultCapacity ? order.GetCurrentCustomerCapacity() : 1; }

int CustomerManager::PoolCount() const {
    return static_cast<int>(std::ranges::count(customers, true, &Live::isInPool));
}

CustomerEntity& CustomerManager::Spawn(bool addToPool, const CustomerIntent* intent, bool aside) {
    auto& random = scene.services.Get<Random>();
    const SceneObject& point =
        aside && useFastSpawnPoint ? *order.GetCustomerFastSpawnPoint() : *order.GetCustomerSpawnPoint();
    const Vector3 place = point.World().Point({aside ? random.Between(-1, 1) : 0, 0, 0});

    auto& customer = *Ref(Resources().Get<CustomerEntity>("Customer/Customer.prefab", place));
    customer.PlaceImmediately(place, point.World().Rotation());
    const int number = random.Below(static_cast<int>(outfits.size()));
    SceneObject& body = *Resources().Get(Format(ResourceKey::HUMAN_FORMAT, {number + 1}), customer.Object(), Vector3{});
    // Wear gets the count from before this visit: 0 for the first with this body, then 1.
    body.Need<Outfits>().Wear(outfits[number]++);
    customer.Initialize(order, body, intent);
    // SetOrderViewLocked reached only those who were there then, so a newcomer takes the lock over
    // here.
    if (isOrderViewLocked) customer.LockOrderView(true);
    customers.push_back({&customer, addToPool, false, customer.OnRequestDespawn.Subscribe([this](CustomerEntity& one) {
                             // Only marked: Tick may be in the middle of the list when he raises
                             // this.
                             if (Live* live = Find(one)) live->isLeaving = true;
                         }),
                         customer.OnRequestLeftPool.Subscribe([this](CustomerEntity& one) {
                             if (Live* live = Find(one)) live->isInPool = false;
                         })});
    return customer;
}

// He comes even if the shop is full, yet he counts: with 3 of 3 present he makes 4, and two must
// drop out before the timer brings another.
CustomerEntity& CustomerManager::ForceSpawnCustomer(const CustomerIntent& intent) {
    CustomerEntity& customer = Spawn(true, &intent, true);
    lastForceSpawned = &customer;
    return customer;
}

CustomerEntity& CustomerManager::SpawnForRestore(bool addToPool) { return Spawn(addToPool, nullptr, false); }

CustomerManager::Live* CustomerManager::Find(const CustomerEntity& customer) {
    const auto found = std::ranges::find(customers, &customer, &Live::customer);
    return found == customers.end() ? nullptr : &*found;
}

// The entry goes first, so an event raised during CleanUp finds nobody to mark. The pointer to the
// last forced one must not outlast his stay.
void CustomerManager::Despawn(CustomerEntity& customer) {
    std::erase_if(customers, [&](const Live& live) { return live.customer == &customer; });
    if (lastForceSpawned == &customer) lastForceSpawned = nullptr;
    customer.CleanUp();
    Resources().Release(&customer);
}

void CustomerManager::DespawnImmediate(CustomerEntity& customer) {
    if (Find(customer)) Despawn(customer);
}

void CustomerManager::SetOrderViewLocked(bool isLocked) {
    isOrderViewLocked = isLocked;
    for (const Live& live : customers) live.customer->LockOrderView(isLocked);
}

void CustomerManager::CaptureActiveCustomers(OrderedMap<std::int64_t, ActiveCustomerSnapshotEntry>& captured) const {
    captured = {};
    for (const Live& live : customers)
        if (const auto entry = live.customer->TryCaptureActiveCustomer()) captured[entry->first] = entry->second;
}

// The lock on the order views and the outfit counts stay as they are for whoever comes next.
void CustomerManager::CleanUp() {
    while (!customers.empty()) Despawn(*customers.back().customer);
    isRunning = false;
    useDefaultCapacity = true;
    useFastSpawnPoint = false;
}
