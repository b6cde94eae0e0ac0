#pragma once
#include "shop/SpecialCustomerLifecycle.h"

class IWorldSnapshotRestoreContext;
struct CustomerConfig;
struct SpecialCustomerSnapshotEntry;
struct SpecialCustomerSnapshotEntryForOre;
struct UserDataRuntime;

// Sees to it that big buyers come: one when a forge has many weapons lying about, and one for ore once the player has
// reached some level.
class SpecialCustomerManager {
public:
    SpecialCustomerManager(Scene& scene, InGameOrder& order);

    // Until it is started, nobody comes, and who was here when the game was saved waits with all that he does.
    void Start() { isRunning = true; }
    void Tick(float deltaTime);
    void CleanUp();

    bool IsRunning() const { return isRunning; }
    SpecialCustomerLifecycle& Visits(bool ofOre) { return ofOre ? visitsForOre : visitsForProduct; }
    const SpecialCustomerLifecycle& Visits(bool ofOre) const { return ofOre ? visitsForOre : visitsForProduct; }

    // Now, whatever lies about. False: one is here already.
    bool TryForceSpawnFromIdleForProduct(ProductType productType, int requiredQuantity);
    bool TryForceSpawnFromIdleForOre() { return visitsForOre.TrySpawn(MakeIntentForOre()); }  // as he would come anyway
    bool TryForceSpawnFromIdleForOre(OreType oreType, int requiredQuantity);                  // and he pays nothing

    bool IsEnabledForOre() const;

    void CaptureSnapshot(UserDataRuntime& data) const;
    void Restore(const UserDataRuntime& data, IWorldSnapshotRestoreContext& context);

private:
    SpecialCustomerLifecycle::Intent MakeIntentForProduct() const;
    SpecialCustomerLifecycle::Intent MakeIntentForOre() const;
    SpecialCustomerLifecycle::Intent WantWeapons(ProductType type, int level, int quantity, float waitTime) const;
    SpecialCustomerLifecycle::Intent IntentOf(const SpecialCustomerSnapshotEntry& saved) const;
    SpecialCustomerLifecycle::Intent IntentOf(const SpecialCustomerSnapshotEntryForOre& saved) const;
    const CustomerConfig& Config() const;

    Scene& scene;
    InGameOrder& order;
    SpecialCustomerLifecycle visitsForProduct;
    SpecialCustomerLifecycle visitsForOre;
    bool isRunning = false;
};
