/*
 * Stands in for the game behind the InGameOrder interface, so that a single object can be tested
 * by itself. Questions get an empty answer: null, zero, false or a value without content. Events
 * and commands are kept in the order in which they arrive; the other orders do nothing. Functions
 * handed over are dropped and never called, so a test that needs an answer later has to override
 * the method and keep the function itself.
 */
#pragma once
#include <algorithm>
#include <vector>

#include "contract/FloatingTextItemParams.h"
#include "contract/InGameCommand.h"
#include "contract/InGameEvent.h"
#include "contract/InGameOrder.h"
#include "data/tables/BuffDetailData.h"
#include "save/AnalyticsUserState.h"

// A game around the world in which there is nothing. A test overrides what its objects ask for, and then looks at what
// they have sent and requested.
class FakeInGameOrder : public InGameOrder {
public:
    // Nothing here empties these two lists. A test that looks at several steps has to clear them
    // in between or count on from before.
    std::vector<std::shared_ptr<const InGameEvent>> events;
    std::vector<std::shared_ptr<const InGameCommand>> commands;

    // The pattern decides what is the same, as its own IsSame is asked about each event. If two of
    // three events match, this is 2; without a match it is 0.
    int CountOf(const InGameEvent& pattern) const {
        return static_cast<int>(std::ranges::count_if(events, [&](auto& event) { return pattern.IsSame(*event); }));
    }

    // Code that uses one of these places without looking for null needs a test that overrides the
    // method.
    SceneObject* GetCustomerSpawnPoint() override { return nullptr; }
    SceneObject* GetCustomerFastSpawnPoint() override { return nullptr; }
    SceneObject* GetShopEntrancePoint() override { return nullptr; }
    SceneObject* GetSpecialCustomerOrderPoint() override { return nullptr; }
    SceneObject* GetSpecialCustomerOrderPointForOre() override { return nullptr; }
    SceneObject* GetTrainingCenterExit() override { return nullptr; }
    // The type of product makes no difference: there is no stand for any.
    DisplayStand* GetDisplayStand(ProductType) override { return nullptr; }
    CashCounter* GetCashCounter() override { return nullptr; }
    CraftOutputStand* GetOutputStand(ProductType) override { return nullptr; }
    CraftOutputStand* GetBestTakableOutputStand() override { return nullptr; }
    CraftOutputStand* GetSwapTakableOutputStand(ProductType) override { return nullptr; }
    DisplayStand* GetAvailableDisplayStand(ProductType) override { return nullptr; }
    OreStand* GetBestTakableOreStand() override { return nullptr; }
    CraftMaterialStand* GetBestAvailableMaterialStand() override { return nullptr; }
    TrainingCenter* GetTrainingCenter() override { return nullptr; }
    TrainingDummy* GetRepairableDummy() override { return nullptr; }
    // All times and values are 0. Whatever divides by one of them, or expects a delay, needs an
    // override.
    float GetMakingTime(ProductType) override { return {}; }
    float GetDisplayWorkerReturnCarryTimeout() override { return {}; }
    float GetTrainingDummyRepairAlertDelay() override { return {}; }
    float GetPlayerUpgradeValue(PlayerUpgradeType) override { return {}; }
    float GetWorkerUpgradeValue(PlaceType) override { return {}; }
    float GetWorkerUpgradeBaseValue(PlaceType) override { return {}; }
    int GetFacilityUpgradeValue(PlaceType, FacilityUpgradeType) override { return {}; }
    int GetFacilityVisualState(PlaceType) override { return {}; }
    // Every upgrade counts as locked.
    bool IsFacilityUpgradeUnlocked(ContentsUnlockType) override { return {}; }
    float GetFacilityUpgradeViewThreshold() override { return {}; }
    Vector3 GetFacilityUpgradeFocusOffset() override { return {}; }
    // Refuses any amount, even 0. The preview is empty, which is not the same as a preview of 0.
    bool CanConsume(int) override { return {}; }
    bool CanReceive(int) override { return {}; }
    std::optional<int> TryGetReceivePreviewAmount(int) override { return {}; }
    TradableOperationResult TryApplyConsume(int) override { return {}; }
    TradableOperationResult TryApplyReceive(int) override { return {}; }
    // The subscription is empty and the function is gone, so a change of buffs is never reported.
    Subscription SubscribeBuff(BuffEffectType, std::function<void(bool isActive)>) override { return {}; }
    Subscription SubscribeBuffActivated(std::function<void()>) override { return {}; }
    Subscription SubscribeBuffActiveChanged(std::function<void(bool isAnyActive)>) override { return {}; }
    const BuffDetailData* TryGetBuffDetailData(BuffEffectType) override { return nullptr; }
    // Fits the answers around it: no buff is active, none has time left, and none has data.
    bool IsBuffActive(int) override { return {}; }
    float GetBuffRemainTime(int) override { return {}; }
    // This always hands out an intent, though one without content. The special customer below has
    // an optional, which is empty.
    PickedCustomerIntent PickCustomerIntent() override { return {}; }
    std::optional<PickedSpecialCustomerIntent> CanSpawnSpecialCustomerForProduct() override { return {}; }
    CustomerEntity* GetFirstCustomer() override { return nullptr; }
    CustomerEntity* GetTrainingCenterFirstDummyCustomer() override { return nullptr; }
    CustomerEntity* GetForceSpawnedCustomer() override { return nullptr; }
    SpecialCustomerEntity* GetSpecialCustomer() override { return nullptr; }
    SceneObject* TryGetSpecialCustomerTransform() override { return nullptr; }
    SpecialCustomerLifecycleStateForProduct GetSpecialCustomerLifecycleState() override { return {}; }
    Subscription SubscribeSpecialCustomerLifecycle(
        std::function<void(SpecialCustomerLifecycleStateForProduct)>) override {
        return {};
    }
    // Room for 0 customers, so anything that waits for a free place gets none.
    int GetCurrentCustomerCapacity() override { return {}; }
    bool UseDefaultCustomerCapacity() override { return {}; }
    // Sales, gold and experience aren't added up. A test that cares for the amounts has to
    // override these and note them.
    void ReportSale(SaleType, int, bool) override {}
    // The function isn't called, so whatever is to happen once the gold has arrived doesn't
    // happen.
    void GiveGoldToPlayer(int, std::function<void()>) override {}
    void GiveExpToPlayer(int, std::optional<Vector3>) override {}
    void CheerPlayer() override {}
    void ShowPlayerMineToolTemporarily(MineToolType) override {}
    void RestorePlayerMineTool() override {}
    void HidePlayerMineToolTemporarily() override {}
    void ChangePlayGround(PlaygroundType, TeleportBeacon&) override {}
    // The ore is neither moved nor kept, and stays as the caller left it.
    void TransferOreToStand(Ore&) override {}
    void TransferOreToStand(std::span<Ore* const>) override {}
    // The event comes as a reference that may not outlast the call, so a copy is kept. A command
    // is shared instead: the list holds the same object as the sender.
    void SendInGameEvent(const InGameEvent& event) override { events.push_back(event.Copy()); }
    void RequestInGameCommand(std::shared_ptr<const InGameCommand> command) override { commands.push_back(command); }
    void NotifyWorldStateChanged() override {}
    AnalyticsUserState GetAnalyticsUserState() override { return {}; }
    // No sequence ever runs, yet OnSequenceIdle doesn't call its function either. Code that asks
    // first can go on at once; code that just waits for the call waits for ever.
    bool IsSequenceRunning() override { return {}; }
    PlaygroundType CurrentPlaygroundType() override { return {}; }
    Subscription OnSequenceIdle(std::function<void()>) override { return {}; }
    void ActivateBeacon(UnlockBeacon) override {}
    void CompleteOnboardingMainStep() override {}
    void CompleteOnboardingSubStep(const std::string&) override {}
    void ActivateGuideFocus(PlaceType) override {}
    void CompleteGuideFocus(PlaceType) override {}
    void ActivateGuideFocus(UnlockBeacon) override {}
    void CompleteGuideFocus(UnlockBeacon) override {}
    // Null even after ActivateGuideFocus, since that remembers nothing.
    SceneObject* GetGuideFocusTarget(PlaceType) override { return nullptr; }
    SceneObject* GetGuideFocusTarget(UnlockBeacon) override { return nullptr; }
    void SetFollowTarget(SceneObject&) override {}
    void SetFollowPlayer() override {}
    void FocusMineMiningTarget() override {}
    void FocusNearestActiveGoldBeacon() override {}
    void PlayCameraShake(float, float) override {}
    float GetCameraFieldOfView() override { return {}; }
    void SleepActivePlayable() override {}
    void WakeActivePlayable() override {}
    void OpenGuideMessageUI(const std::string&) override {}
    void CloseGuideMessageUI() override {}
    void OpenFacilityUpgradeUI(PlaceType) override {}
    // Both players are in the same place, so a distance between the two is 0.
    Vector3 GetPlayerPosition() override { return {}; }
    Vector3 GetMinePlayerPosition() override { return {}; }
    void ShowDamageText(Vector3, const DamageTextItemParam&) override {}
    void ShowFloatingReward(Vector3, const FloatingRewardItemParam&) override {}
    // Nothing is remembered of what registers, so objects may come and go in any order without
    // leaving a pointer behind.
    void RegisterOre(Ore&) override {}
    void UnRegisterOre(Ore&) override {}
    void RegisterProduct(Product&) override {}
    void UnRegisterProduct(Product&) override {}
    void RegisterMineral(Mineral&) override {}
    void UnRegisterMineral(Mineral&) override {}
    void OnMineOrePicked(Ore&) override {}
    // There is no camera to follow with, and the orders to the camera above have no effect.
    CameraFollow* GetCameraFollow() override { return nullptr; }
    OreContainer* GetOreContainer(MineType) override { return nullptr; }
    // No screen opens and no call is noted. To check that one is asked for, override its method
    // and record the call there.
    void OpenBigBuyerUI() override {}
    void OpenBigBuyerUIForOre() override {}
    void OpenSpecialCustomerCurrencyCollect(int, bool, Widget*) override {}
    void OpenGuideQuestRewardCollect(int, int, int) override {}
    void OpenFieldRewardOfferGoldCollect(Widget&, int) override {}
    void OpenWorkbenchUI(MineToolType) override {}
    void CloseWorkbenchUI() override {}
    void OpenDynamiteUpgradeUI() override {}
    void CloseDynamiteUpgradeUI() override {}
    void OpenMineToolUI() override {}
    void CloseMineToolUI() override {}
    void OpenMineToolUnlockUI(MineToolType) override {}
};
