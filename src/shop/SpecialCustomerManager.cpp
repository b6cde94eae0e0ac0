/*
 * Keeps two independent visits going, one for weapons and one for ore, and decides what each
 * customer wants. A lifecycle whose cooldown is over asks back through MakeIntentForProduct or
 * MakeIntentForOre, and a null answer means that nobody comes for now. The forced spawns hand over
 * an intent directly and so skip the cooldown. CaptureSnapshot writes both visits into the save
 * data, and Restore rebuilds the intents through IntentOf, which checks them first. Neither of
 * these two touches isRunning.
 */
#include "shop/SpecialCustomerManager.h"

#include "contract/InGameOrder.h"
#include "data/tables/SpecialOreOrderData.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "save/UserCacheService.h"
#include "save/UserDataRuntime.h"
#include "services/ResourceService.h"
#include "shop/SpecialCustomerEntity.h"

using State = SpecialCustomerLifecycle::State;

// The cooldowns are read once, here, whereas the wait time is looked up for each new order.
// Config() uses scene, so scene must stay declared before the lifecycles. Their callbacks hold
// this, so the manager must not change its address.
SpecialCustomerManager::SpecialCustomerManager(Scene& scene, InGameOrder& order)
    : scene(scene),
      order(order),
      visitsForProduct(scene, order, Config().spawnCooltimeForProduct, [this] { return MakeIntentForProduct(); }),
      visitsForOre(scene, order, Config().spawnCooltimeForOre, [this] { return MakeIntentForOre(); }) {}

const CustomerConfig& SpecialCustomerManager::Config() const {
    return *scene.services.Get<ResourceService>().GetCustomerConfig();
}

void SpecialCustomerManager::Tick(float deltaTime) {
    if (!isRunning) return;
    visitsForProduct.Tick(deltaTime);
    visitsForOre.Tick(deltaTime);
}

// Both cooldowns start again from 0, and nothing ticks until the next Start.
void SpecialCustomerManager::CleanUp() {
    visitsForProduct.Despawn();
    visitsForOre.Despawn();
    isRunning = false;
}

SpecialCustomerLifecycle::Intent SpecialCustomerManager::WantWeapons(ProductType type, int level, int quantity,
                                                                     float waitTime) const {
    // The intent keeps references to the design data and the user cache, so both must outlive it.
    return std::make_unique<SpecialCustomerIntentForProduct>(
        scene.services.Get<ResourceService>(), scene.services.Get<UserCacheService>(), type, level, quantity, waitTime);
}

SpecialCustomerLifecycle::Intent SpecialCustomerManager::MakeIntentForProduct() const {
    const auto picked = order.CanSpawnSpecialCustomerForProduct();
    // Level 1 only chooses the picture; it has no part in the price or in what he accepts.
    return picked ? WantWeapons(picked->productType, 1, picked->quantity, Config().waitTime) : nullptr;
}

SpecialCustomerLifecycle::Intent SpecialCustomerManager::MakeIntentForOre() const {
    if (!IsEnabledForOre()) return nullptr;
    auto wanted =
        SpecialOreOrderPicker::Pick(scene.services.Get<ResourceService>().GetAllSpecialOreOrderData(),
                                    scene.services.Get<UserCacheService>().GetLevel(), scene.services.Get<Random>());
    if (wanted.empty()) return nullptr;
    return std::make_unique<SpecialCustomerIntentForOre>(std::move(wanted), Config().waitTime);
}

// The quantity is taken as it comes: with 0 the order would count as fulfilled from the start, so
// callers must pass at least 1.
bool SpecialCustomerManager::TryForceSpawnFromIdleForProduct(ProductType productType, int requiredQuantity) {
    return visitsForProduct.TrySpawn(WantWeapons(productType, 1, requiredQuantity, Config().waitTime));
}

bool SpecialCustomerManager::IsEnabledForOre() const { return Config().isSpecialCustomerForOreEnabled; }

bool SpecialCustomerManager::TryForceSpawnFromIdleForOre(OreType oreType, int requiredQuantity) {
    if (!IsEnabledForOre()) return false;
    // Price 0 and multiplier 1: 5 ores give 5 * 0 * 1 = 0 gold.
    std::vector<SpecialOreRequirement> wanted{{oreType, requiredQuantity, 0, 1}};
    return visitsForOre.TrySpawn(std::make_unique<SpecialCustomerIntentForOre>(std::move(wanted), Config().waitTime));
}

// ---- saved games

void SpecialCustomerManager::CaptureSnapshot(UserDataRuntime& data) const {
    data.specialCustomer = {};
    data.specialCustomerSpawnTimer = visitsForProduct.SpawnTimer();
    if (const auto* customer = visitsForProduct.Customer()) {
        // The cast is unchecked, so this lifecycle may be given only weapon intents, as it is by
        // MakeIntentForProduct, the forced spawn and IntentOf.
        const auto& intent = static_cast<const SpecialCustomerIntentForProduct&>(customer->Intent());
        data.specialCustomer = {.active = true,
                                .phase = visitsForProduct.CurrentState(),
                                .productType = intent.Product,
                                .level = intent.Level,
                                .requiredQuantity = intent.RequiredQuantity,
                                .waitTime = intent.WaitTime,
                                .elapsedTime = customer->ElapsedTime(),
                                .receivedProductOreTypes = {customer->Received().begin(), customer->Received().end()}};
    }

    // Emptied first, because the requirements are appended below: without this, a second snapshot
    // into the same data would hold each of them twice.
    data.specialCustomerForOre = {};
    data.specialCustomerSpawnTimerForOre = visitsForOre.SpawnTimer();
    if (const auto* customer = visitsForOre.Customer()) {
        auto& saved = data.specialCustomerForOre;
        saved.active = true;
        saved.phase = visitsForOre.CurrentState();
        saved.waitTime = customer->Intent().WaitTime;
        saved.elapsedTime = customer->ElapsedTime();
        saved.receivedOreTypes = {customer->Received().begin(), customer->Received().end()};
        for (const SpecialOreRequirement& wanted :
             static_cast<const SpecialCustomerIntentForOre&>(customer->Intent()).Requirements) {
            // The four lists run in step: index i in each belongs to the same requirement, and
            // IntentOf relies on that.
            saved.requirementOreTypes.push_back(wanted.oreType);
            saved.requirementQuantities.push_back(wanted.quantity);
            saved.requirementPrices.push_back(wanted.price);
            saved.requirementBonusMultipliers.push_back(wanted.bonusMultiplier);
        }
    }
}

void SpecialCustomerManager::Restore(const UserDataRuntime& data, IWorldSnapshotRestoreContext& context) {
    const SpecialCustomerSnapshotEntry& weapons = data.specialCustomer;
    // On a null intent the lifecycle takes over just the spawn timer, so a refused entry costs the
    // visit but not the time already waited.
    visitsForProduct.Restore({.state = weapons.phase,
                              .intent = IntentOf(weapons),
                              .received = weapons.receivedProductOreTypes,
                              .waited = weapons.elapsedTime,
                              .spawnTimer = data.specialCustomerSpawnTimer},
                             context);
    const SpecialCustomerSnapshotEntryForOre& ores = data.specialCustomerForOre;
    visitsForOre.Restore({.state = static_cast<State>(ores.phase),
                          .intent = IntentOf(ores),
                          .received = ores.receivedOreTypes,
                          .waited = ores.elapsedTime,
                          .spawnTimer = data.specialCustomerSpawnTimerForOre},
                         context);
}

// A save can hold anything. An order that nobody could fill is none.
SpecialCustomerLifecycle::Intent SpecialCustomerManager::IntentOf(const SpecialCustomerSnapshotEntry& saved) const {
    if (!saved.active || saved.requiredQuantity <= 0) return nullptr;
    if (!IsDefined(saved.productType) || saved.productType == ProductType::None) return nullptr;
    return WantWeapons(saved.productType, saved.level, saved.requiredQuantity, saved.waitTime);
}

SpecialCustomerLifecycle::Intent SpecialCustomerManager::IntentOf(
    const SpecialCustomerSnapshotEntryForOre& saved) const {
    // With ore visits switched off, a saved ore customer is dropped.
    if (!saved.active || !IsEnabledForOre()) return nullptr;
    // Lists of unequal length are filled up with defaults: for 3 ores with the quantities 2 and 5,
    // the third gets 0 and is dropped below. A missing price pays nothing, a missing multiplier
    // adds no bonus.
    const auto at = [](const std::vector<int>& list, std::size_t i, int missing) {
        return i < list.size() ? list[i] : missing;
    };
    std::vector<SpecialOreRequirement> wanted;
    for (std::size_t i = 0; i < saved.requirementOreTypes.size(); ++i) {
        const OreType ore = saved.requirementOreTypes[i];
        const int quantity = at(saved.requirementQuantities, i, 0);
        if (IsDefined(ore) && ore != OreType::None && quantity > 0)
            wanted.push_back(
                {ore, quantity, at(saved.requirementPrices, i, 0), at(saved.requirementBonusMultipliers, i, 1)});
    }
    // all_of over an empty list is true, so an order without ores would be complete at once.
    if (wanted.empty()) return nullptr;
    return std::make_unique<SpecialCustomerIntentForOre>(std::move(wanted), saved.waitTime);
}
