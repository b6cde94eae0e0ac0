/*
 * Owns the parts of the running game and puts them behind the InGameOrder interface, so that
 * customers, sequences and beacons can ask for things without knowing which part answers. Control
 * enters in two ways: through the phase hooks Enter, Update and Exit, and through the InGameOrder
 * overrides, called by parts that were given *this. The parts share one BrannicManager for the
 * world and one InGameParts bundle for design data, user data, camera and services. Many of them
 * are built from members declared earlier, so the order of the declarations decides what exists
 * when a part is constructed and what is still there when it is destroyed.
 */
#pragma once
#include "contract/InGameOrder.h"
#include "data/names/PlaygroundType.h"
#include "engine/Event.h"
#include "guide/GuideFocusManager.h"
#include "guide/GuideQuestManager.h"
#include "guide/InGameConditionBeaconTracker.h"
#include "guide/InGameSequenceManager.h"
#include "guide/OnboardingManager.h"
#include "guide/PlayerConditionContext.h"
#include "ingame/BigBuyers.h"
#include "ingame/BrannicManager.h"
#include "ingame/CommandExecutor.h"
#include "ingame/CustomerWishes.h"
#include "ingame/DeveloperAccess.h"
#include "ingame/FieldRewardOfferPlacementResolver.h"
#include "ingame/InGameRecordTracker.h"
#include "ingame/InGameScreens.h"
#include "ingame/PlaceLight.h"
#include "ingame/PlaceShots.h"
#include "ingame/Playgrounds.h"
#include "ingame/StandSelection.h"
#include "ingame/TerrainTextureRuleRuntimeApplicator.h"
#include "ingame/TradeOrders.h"
#include "ingame/Upgrades.h"
#include "ingame/WorldSnapshots.h"
#include "offers/BuffManager.h"
#include "offers/FieldRewardOfferController.h"
#include "phases/PhaseStateMachine.h"
#include "shop/CustomerManager.h"
#include "shop/SpecialCustomerManager.h"

// The game itself, from the title to the end of the program. It builds the world, brings the saved state into it, lets
// its parts live in a fixed order, and answers everything that things in the world ask. See InGameOrder.
class InGamePhase final : public PhaseBase, public InGameOrder {
public:
    // Without a second argument, makeGuest refers to a temporary that dies when the constructor
    // call ends. The constructor may use or copy it, but must not keep the reference.
    explicit InGamePhase(PhaseStateMachine& machine, const MakeDeveloperGuest& makeGuest = {});
    ~InGamePhase() override;

    void Enter() override;
    void Update(float deltaTime) override;
    void Exit() override;

    // The world is handed out as const, while Offers gives the live controller, so a caller can
    // change the state of the offers from outside the phase.
    const BrannicManager& World() const { return world; }
    FieldRewardOfferController& Offers() { return offers; }
    DeveloperAccess Access();

    // See InGameOrder, group by group.
    SceneObject* GetCustomerSpawnPoint() override;
    SceneObject* GetCustomerFastSpawnPoint() override;
    SceneObject* GetShopEntrancePoint() override;
    SceneObject* GetSpecialCustomerOrderPoint() override;
    SceneObject* GetSpecialCustomerOrderPointForOre() override;
    SceneObject* GetTrainingCenterExit() override;
    DisplayStand* GetDisplayStand(ProductType productType) override;
    CashCounter* GetCashCounter() override;
    CraftOutputStand* GetOutputStand(ProductType productType) override;
    CraftOutputStand* GetBestTakableOutputStand() override;
    CraftOutputStand* GetSwapTakableOutputStand(ProductType productType) override;
    DisplayStand* GetAvailableDisplayStand(ProductType productType) override;
    OreStand* GetBestTakableOreStand() override;
    CraftMaterialStand* GetBestAvailableMaterialStand() override;
    TrainingCenter* GetTrainingCenter() override;
    // Needs a training center: as long as none is found in the world, the answer is null, just as
    // when the center has no dummy to offer.
    TrainingDummy* GetRepairableDummy() override;
    float GetMakingTime(ProductType productType) override;
    float GetDisplayWorkerReturnCarryTimeout() override;
    float GetTrainingDummyRepairAlertDelay() override;
    float GetPlayerUpgradeValue(PlayerUpgradeType type) override;
    float GetWorkerUpgradeValue(PlaceType worker) override;
    float GetWorkerUpgradeBaseValue(PlaceType worker) override;
    int GetFacilityUpgradeValue(PlaceType place, FacilityUpgradeType type) override;
    int GetFacilityVisualState(PlaceType place) override;
    bool IsFacilityUpgradeUnlocked(ContentsUnlockType type) override;
    float GetFacilityUpgradeViewThreshold() override;
    Vector3 GetFacilityUpgradeFocusOffset() override;
    bool CanConsume(int consumeID) override;
    bool CanReceive(int receiveID) override;
    // An empty optional is a different answer from an amount of 0, so callers have to test for a
    // value before they show a number.
    std::optional<int> TryGetReceivePreviewAmount(int receiveID) override;
    TradableOperationResult TryApplyConsume(int consumeID) override;
    TradableOperationResult TryApplyReceive(int receiveID) override;
    Subscription SubscribeBuff(BuffEffectType type, std::function<void(bool isActive)> handler) override;
    Subscription SubscribeBuffActivated(std::function<void()> handler) override;
    Subscription SubscribeBuffActiveChanged(std::function<void(bool isAnyActive)> handler) override;
    const BuffDetailData* TryGetBuffDetailData(BuffEffectType type) override;
    bool IsBuffActive(int buffID) override;
    float GetBuffRemainTime(int buffID) override;
    PickedCustomerIntent PickCustomerIntent() override;
    std::optional<PickedSpecialCustomerIntent> CanSpawnSpecialCustomerForProduct() override;
    CustomerEntity* GetFirstCustomer() override;
    CustomerEntity* GetTrainingCenterFirstDummyCustomer() override;
    CustomerEntity* GetForceSpawnedCustomer() override;
    SpecialCustomerEntity* GetSpecialCustomer() override;
    SceneObject* TryGetSpecialCustomerTransform() override;
    SpecialCustomerLifecycleStateForProduct GetSpecialCustomerLifecycleState() override;
    Subscription SubscribeSpecialCustomerLifecycle(
        std::function<void(SpecialCustomerLifecycleStateForProduct)> handler) override;
    int GetCurrentCustomerCapacity() override;
    bool UseDefaultCustomerCapacity() override;
    void ReportSale(SaleType type, int amount, bool animated) override;
    void GiveGoldToPlayer(int amount, std::function<void()> onComplete) override;
    void GiveExpToPlayer(int amount, std::optional<Vector3> from) override;
    void CheerPlayer() override;
    void ShowPlayerMineToolTemporarily(MineToolType type) override;
    void RestorePlayerMineTool() override;
    void HidePlayerMineToolTemporarily() override;
    void ChangePlayGround(PlaygroundType playground, TeleportBeacon& source) override;
    void TransferOreToStand(Ore& ore) override;
    void TransferOreToStand(std::span<Ore* const> ores) override;
    // The event is taken by reference and is often a temporary of the caller. A receiver that
    // needs it after the call has to copy what it wants.
    void SendInGameEvent(const InGameEvent& event) override;
    // The command is shared and const: it may outlive the caller, and whoever carries it out can't
    // change it. Fill in its fields before requesting it.
    void RequestInGameCommand(std::shared_ptr<const InGameCommand> command) override;
    void NotifyWorldStateChanged() override;
    AnalyticsUserState GetAnalyticsUserState() override;
    bool IsSequenceRunning() override;
    PlaygroundType CurrentPlaygroundType() override;
    Subscription OnSequenceIdle(std::function<void()> handler) override;
    void ActivateBeacon(UnlockBeacon beacon) override;
    void CompleteOnboardingMainStep() override;
    void CompleteOnboardingSubStep(const std::string& key) override;
    void ActivateGuideFocus(PlaceType place) override;
    void CompleteGuideFocus(PlaceType place) override;
    void ActivateGuideFocus(UnlockBeacon beacon) override;
    void CompleteGuideFocus(UnlockBeacon beacon) override;
    SceneObject* GetGuideFocusTarget(PlaceType place) override;
    SceneObject* GetGuideFocusTarget(UnlockBeacon beacon) override;
    void SetFollowTarget(SceneObject& target) override;
    void SetFollowPlayer() override;
    void FocusMineMiningTarget() override;
    void FocusNearestActiveGoldBeacon() override;
    void PlayCameraShake(float duration, float strength) override;
    float GetCameraFieldOfView() override;
    void SleepActivePlayable() override;
    void WakeActivePlayable() override;
    void OpenGuideMessageUI(const std::string& messageKey) override;
    void CloseGuideMessageUI() override;
    void OpenFacilityUpgradeUI(PlaceType place) override;
    Vector3 GetPlayerPosition() override;
    Vector3 GetMinePlayerPosition() override;
    void ShowDamageText(Vector3 position, const DamageTextItemParam& param) override;
    void ShowFloatingReward(Vector3 position, const FloatingRewardItemParam& param) override;
    void RegisterOre(Ore& ore) override;
    void UnRegisterOre(Ore& ore) override;
    void RegisterProduct(Product& product) override;
    void UnRegisterProduct(Product& product) override;
    void RegisterMineral(Mineral& mineral) override;
    void UnRegisterMineral(Mineral& mineral) override;
    void OnMineOrePicked(Ore& ore) override;
    CameraFollow* GetCameraFollow() override;
    OreContainer* GetOreContainer(MineType mineType) override;
    void OpenBigBuyerUI() override;
    void OpenBigBuyerUIForOre() override;
    void OpenSpecialCustomerCurrencyCollect(int amount, bool isOre, Widget* from) override;
    void OpenGuideQuestRewardCollect(int gold, int specialOre, int exp) override;
    void OpenFieldRewardOfferGoldCollect(Widget& from, int amount) override;
    void OpenWorkbenchUI(MineToolType initialTool) override;
    void CloseWorkbenchUI() override;
    void OpenDynamiteUpgradeUI() override;
    void CloseDynamiteUpgradeUI() override;
    void OpenMineToolUI() override;
    void CloseMineToolUI() override;
    void OpenMineToolUnlockUI(MineToolType type) override;

private:
    void Begin();
    void SetUp();
    void SetUpMines();
    void SetUpPlayer();
    void SetUpBeacons();
    void Load();
    void SubscribeEvents();
    void ApplyContentsUnlock(ContentsUnlockType type, bool isUnlocked);
    void UpdateMineFocusRoom();

    void OnRocksChanged(MineType mineType, int roomIndex);
    PlaceType GetCameraFocusPlaceType(PlaceType place) const;

    // Members are constructed from top to bottom, whatever order the constructor lists them in,
    // and destroyed from bottom to top. The world comes first because StandSelection and the offer
    // placement are built from it. Moving a member above one that its initializer names would hand
    // it an object that doesn't exist yet.
    BrannicManager world;
    StandSelection stands{world};
    // Has no initializer here, so the constructor has to supply it. Nearly everything below reads
    // parts.design, parts.user or parts.scene while being built, which is why it stands this high.
    InGameParts parts;
    BuffManager buffs{parts.design};
    TradeOrders trade{parts, buffs};
    Upgrades upgrades{parts, trade};
    // Gets *this while the phase is only half built. Its constructor may store the reference but
    // must not call InGameOrder through it: GetFirstCustomer, for instance, would come straight
    // back to this unfinished member, and CurrentPlaygroundType would read playgrounds, which is
    // constructed much later. The same holds for the other members that take *this.
    CustomerManager customers{parts.scene, *this};
    SpecialCustomerManager specialCustomers{parts.scene, *this};
    CustomerWishes wishes{parts, stands};
    // Takes both customer managers, so it has to stay below them.
    WorldSnapshots snapshots{parts, customers, specialCustomers};
    InGameRecordTracker records{parts.user};
    InGameScreens screens{parts, upgrades};
    TerrainTextureRuleRuntimeApplicator terrain;
    PlaceLight light{parts, terrain};

    PlayerConditionContext player;
    // Built from the player context declared just above it, and from *this, with the same limit on
    // calls during construction as the customer managers.
    InGameConditionBeaconTracker unlockBeacons{*this, parts.user, parts.resources, player};
    OnboardingManager onboarding;
    GuideQuestManager quests;

    GuideFocusManager guideFocus;
    InGameSequenceManager sequences{parts.scene, *this};
    Playgrounds playgrounds;
    PlaceShots places;
    // Joins special customers, trade and place shots, so it follows all three.
    BigBuyers bigBuyers{parts, specialCustomers, trade, places};
    CommandExecutor commands;

    // Dereferences the placement config during construction. The design data must therefore
    // already be loaded when the phase object is created, not just when it is entered.
    FieldRewardOfferPlacementResolver offerPlaces{world, *parts.design.GetFieldRewardOfferPlacementConfig()};
    FieldRewardOfferController offers;

    // Decides which exit the guide and the camera point at while the player is in a mine: both
    // focus lookups pass it to GetCurrentMineExitPlaceType. It starts at -1, before any room has
    // been determined.
    int mineFocusRoomNo = -1;           // in which the miner stands
    // Starts far in the past, so that the first change doesn't look recent: at a clock reading of
    // 3 s, the last one seems 103 s old.
    double lastMineFocusChange = -100;  // s of real time
    // Declared below the parts, so these are destroyed while the parts are still alive. Moving the
    // list up would turn that order round.
    std::vector<Subscription> subscriptions;
    // Owned here and declared last, so it is destroyed before everything else in the phase that it
    // might use.
    std::unique_ptr<DeveloperGuest> guest;  // in a developer run
};
