// How the in-game phase answers the world: InGameOrder, group by group. What belongs to a part of the phase goes there.
#include "contract/GuidanceEvents.h"
#include "contract/MinerEvents.h"
#include "contract/TradeEvents.h"
#include "data/DesignData.h"
#include "data/tables/BuffDetailData.h"
#include "data/tuning/GameConfig.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "ingame/InGamePhase.h"
#include "player/CameraFollow.h"
#include "player/PlayerGoldAbsorbEffect.h"
#include "reports/AnalyticsService.h"
#include "save/AnalyticsUserState.h"
#include "save/UserCacheService.h"
#include "services/HapticService.h"
#include "services/ResourceService.h"
#include "services/UIService.h"
#include "shop/CashCounter.h"
#include "shop/OreStand.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/TrainingCenter.h"

// The named points are looked up in the town on each call, and the names must match those in the
// town's layout. Town is used without a check here, so these may be called only once the world has
// been built.
SceneObject* InGamePhase::GetCustomerSpawnPoint() { return world.Town->GetPoint("CustomerSpawnPoint"); }
SceneObject* InGamePhase::GetCustomerFastSpawnPoint() { return world.Town->GetPoint("CustomerFastSpawnPoint"); }
SceneObject* InGamePhase::GetShopEntrancePoint() { return world.Town->GetPoint("ShopEntrancePoint"); }
// The saved state of the expansion area goes into the choice, so the point may differ after that
// area changes. Ask again for each visit instead of keeping the pointer.
SceneObject* InGamePhase::GetSpecialCustomerOrderPoint() {
    return world.Town->GetSpecialCustomerOrderPoint(parts.user.GetPlace(PlaceType::ExpansionArea));
}
SceneObject* InGamePhase::GetSpecialCustomerOrderPointForOre() {
    return world.Town->GetPoint("SpecialCustomerOrderPointForOre");
}
SceneObject* InGamePhase::GetTrainingCenterExit() { return world.Town->GetPoint("TrainingCenterExit"); }

// Hands the scene's random generator to the selection, so two calls with the same product may name
// different stands. A caller that walks to a stand should keep the answer, not ask again on the
// way.
DisplayStand* InGamePhase::GetDisplayStand(ProductType productType) {
    return stands.GetDisplayStand(productType, parts.scene.services.Get<Random>());
}
// Looks for the built facility at its place. The result is a pointer and needs a null check, as
// GetRepairableDummy does with the training center.
CashCounter* InGamePhase::GetCashCounter() { return world.FindBuilt<CashCounter>(PlaceType::Facility_CashCounter); }
CraftOutputStand* InGamePhase::GetOutputStand(ProductType productType) { return stands.GetOutputStand(productType); }
CraftOutputStand* InGamePhase::GetBestTakableOutputStand() { return stands.GetBestTakableOutputStand(); }
CraftOutputStand* InGamePhase::GetSwapTakableOutputStand(ProductType productType) {
    return stands.GetSwapTakableOutputStand(productType);
}
DisplayStand* InGamePhase::GetAvailableDisplayStand(ProductType productType) {
    return stands.GetAvailableDisplayStand(productType);
}
OreStand* InGamePhase::GetBestTakableOreStand() { return world.GetBestTakableOreStand(); }
// Unlike the other stand queries here, this one also needs the user data, so its answer can change
// with the saved state as well as with the stands.
CraftMaterialStand* InGamePhase::GetBestAvailableMaterialStand() {
    return stands.GetBestAvailableMaterialStand(parts.user);
}
TrainingCenter* InGamePhase::GetTrainingCenter() {
    return world.FindBuilt<TrainingCenter>(PlaceType::Facility_TrainingCenter);
}
TrainingDummy* InGamePhase::GetRepairableDummy() {
    const TrainingCenter* center = GetTrainingCenter();
    return center ? center->FindRepairableDummy() : nullptr;
}

float InGamePhase::GetMakingTime(ProductType productType) { return upgrades.GetMakingTime(productType); }
// The tuning values are read from the game config at each call and not copied. The config is
// dereferenced directly, so the design data must be loaded.
float InGamePhase::GetDisplayWorkerReturnCarryTimeout() {
    return parts.design.GetGameConfig()->displayWorkerReturnCarryTimeout;
}
float InGamePhase::GetTrainingDummyRepairAlertDelay() {
    return parts.design.GetGameConfig()->trainingDummyRepairAlertDelay;
}
float InGamePhase::GetPlayerUpgradeValue(PlayerUpgradeType type) { return upgrades.GetPlayerUpgradeValue(type); }
float InGamePhase::GetWorkerUpgradeValue(PlaceType worker) { return upgrades.GetWorkerUpgradeValue(worker); }
float InGamePhase::GetWorkerUpgradeBaseValue(PlaceType worker) { return upgrades.GetWorkerUpgradeBaseValue(worker); }
int InGamePhase::GetFacilityUpgradeValue(PlaceType place, FacilityUpgradeType type) {
    return upgrades.GetFacilityUpgradeValue(place, type);
}
int InGamePhase::GetFacilityVisualState(PlaceType place) { return upgrades.GetFacilityVisualState(place); }
// Asks the user data, not Upgrades: whether something is unlocked is saved state, while the values
// around it are worked out by Upgrades.
bool InGamePhase::IsFacilityUpgradeUnlocked(ContentsUnlockType type) { return parts.user.IsContentsUnlocked(type); }
float InGamePhase::GetFacilityUpgradeViewThreshold() {
    return parts.design.GetGameConfig()->facilityUpgradeViewThreshold;
}
Vector3 InGamePhase::GetFacilityUpgradeFocusOffset() {
    return parts.design.GetGameConfig()->facilityUpgradeFocusOffset;
}

// The ID is turned into an order first. TryApplyConsume uses the same ConsumeOrder, and the
// receiving side has its own ReceiveOrder, so a check and the deed that follows it speak of the
// same trade. An ID for consuming must not be passed to a receiving method.
bool InGamePhase::CanConsume(int consumeID) { return trade.CanConsume(trade.ConsumeOrder(consumeID)); }
bool InGamePhase::CanReceive(int receiveID) { return trade.CanReceive(trade.ReceiveOrder(receiveID)); }
std::optional<int> InGamePhase::TryGetReceivePreviewAmount(int receiveID) {
    return trade.PreviewAmount(trade.ReceiveOrder(receiveID));
}
// Returns its own result, which the caller has to read even after CanConsume said yes, because
// other trades may have happened in between.
TradableOperationResult InGamePhase::TryApplyConsume(int consumeID) {
    return trade.TryConsume(trade.ConsumeOrder(consumeID));
}
TradableOperationResult InGamePhase::TryApplyReceive(int receiveID) {
    return trade.TryReceive(trade.ReceiveOrder(receiveID));
}

Subscription InGamePhase::SubscribeBuff(BuffEffectType type, std::function<void(bool isActive)> handler) {
    return buffs.Subscribe(type, std::move(handler));
}
Subscription InGamePhase::SubscribeBuffActivated(std::function<void()> handler) {
    return buffs.OnBuffActivated.Subscribe(std::move(handler));
}
Subscription InGamePhase::SubscribeBuffActiveChanged(std::function<void(bool isAnyActive)> handler) {
    return buffs.OnBuffActiveChanged.Subscribe(std::move(handler));
}
const BuffDetailData* InGamePhase::TryGetBuffDetailData(BuffEffectType type) {
    return buffs.TryGetBuffDetailData(type);
}
bool InGamePhase::IsBuffActive(int buffID) { return buffs.IsActive(buffID); }
float InGamePhase::GetBuffRemainTime(int buffID) { return buffs.GetRemainTime(buffID); }

PickedCustomerIntent InGamePhase::PickCustomerIntent() { return wishes.Pick(); }
// Answers the question with the pick itself: an empty optional means no, and a filled one holds
// the intent to spawn. Use that value, since a second call picks anew.
std::optional<PickedSpecialCustomerIntent> InGamePhase::CanSpawnSpecialCustomerForProduct() {
    return wishes.PickBigOrder();
}
// While the customer manager isn't running, the answer is null and the manager isn't asked for a
// customer at all.
CustomerEntity* InGamePhase::GetFirstCustomer() { return customers.IsRunning() ? customers.FirstCustomer() : nullptr; }
// Needs both a built training center and running customers. The center is tested first, and &&
// binds tighter than ?:, so both conditions guard the call.
CustomerEntity* InGamePhase::GetTrainingCenterFirstDummyCustomer() {
    const TrainingCenter* center = GetTrainingCenter();
    return center && customers.IsRunning() ? center->GetFirstDummyTrainingCustomer() : nullptr;
}
CustomerEntity* InGamePhase::GetForceSpawnedCustomer() {
    return customers.IsRunning() ? customers.LastForceSpawnedCustomer() : nullptr;
}
// The flag picks between the two special customers: false is the one who buys products, true the
// one who buys ore, as in OpenBigBuyerUI and OpenBigBuyerUIForOre. This query and the lifecycle
// ones below must use the same flag, or customer and state would belong to different visits.
SpecialCustomerEntity* InGamePhase::GetSpecialCustomer() { return specialCustomers.Visits(false).Customer(); }
// Null as long as no product buyer is there. The object belongs to the customer, so don't hold it
// beyond the visit.
SceneObject* InGamePhase::TryGetSpecialCustomerTransform() {
    const SpecialCustomerEntity* customer = GetSpecialCustomer();
    return customer ? &customer->Object() : nullptr;
}
SpecialCustomerLifecycleStateForProduct InGamePhase::GetSpecialCustomerLifecycleState() {
    return specialCustomers.Visits(false).CurrentState();
}
Subscription InGamePhase::SubscribeSpecialCustomerLifecycle(
    std::function<void(SpecialCustomerLifecycleStateForProduct)> handler) {
    return specialCustomers.Visits(false).OnStateChanged.Subscribe(std::move(handler));
}
int InGamePhase::GetCurrentCustomerCapacity() { return wishes.Capacity(); }
bool InGamePhase::UseDefaultCustomerCapacity() { return customers.UseDefaultCapacity(); }

// The proceeds go to the gold beacon of that sale type, where they wait to be collected, and not
// directly to the player. If the world has no beacon for the type, nothing is added.
void InGamePhase::ReportSale(SaleType type, int amount, bool animated) {
    if (GoldBeacon* gold = world.GetGoldBeacon(type)) gold->AddGold(amount, animated);
}
// The callback is handed on to the effect. Unlike CheerPlayer and its neighbours, this needs an
// existing player who carries a PlayerGoldAbsorbEffect.
void InGamePhase::GiveGoldToPlayer(int amount, std::function<void()> onComplete) {
    world.Player->Transform().Need<PlayerGoldAbsorbEffect>().Play(amount, std::move(onComplete));
}
void InGamePhase::GiveExpToPlayer(int amount, std::optional<Vector3> from) { trade.GiveExpToPlayer(amount, from); }

// The player may not exist yet. This call and the three for the mine tool then do nothing, so
// callers needn't check.
void InGamePhase::CheerPlayer() {
    if (world.Player) world.Player->Cheer();
}
void InGamePhase::ShowPlayerMineToolTemporarily(MineToolType type) {
    if (world.Player) world.Player->ShowEquippedMineToolTemporarily(type);
}
void InGamePhase::RestorePlayerMineTool() {
    if (world.Player) world.Player->RestoreEquippedMineTool();
}
void InGamePhase::HidePlayerMineToolTemporarily() {
    if (world.Player) world.Player->HideEquippedMineToolTemporarily();
}

void InGamePhase::ChangePlayGround(PlaygroundType playground, TeleportBeacon& source) {
    playgrounds.Change(playground, source, commands);
}
// The stand is chosen by the type of the ore. Without a stand for that type the ore is left as it
// is, and the caller isn't told.
void InGamePhase::TransferOreToStand(Ore& ore) {
    if (OreStand* stand = world.GetTargetOreStand(ore.Type())) OreTransfer::Store(ore, *stand, false);
}
// Each ore finds its own stand, so the span may mix types. An empty span does nothing, but the
// pointers in it must not be null.
void InGamePhase::TransferOreToStand(std::span<Ore* const> ores) {
    for (Ore* ore : ores) TransferOreToStand(*ore);
}

// Everybody hears of it before this returns, and may cause the next event meanwhile. The onboarding comes last: it may
// show a new message, which must not count what has happened before.
void InGamePhase::SendInGameEvent(const InGameEvent& event) {
    // The cast gives null for other kinds of event, so only offer triggers get through, and only
    // once there is a player. The event still goes on to the receivers below.
    if (const auto* trigger = dynamic_cast<const FieldRewardOfferTriggerEvent*>(&event); trigger && world.Player)
        offers.HandleTrigger(trigger->type, trigger->count);
    quests.ReceiveEvent(event);
    records.OnInGameEvent(event);
    screens.notes.OnInGameEvent(event);
    onboarding.ReceiveEvent(event);
    // From here on only completed unlocks matter. Other events, and unlock events at another
    // stage, have done their work with the receivers above.
    const auto* unlock = dynamic_cast<const UnlockBeaconEvent*>(&event);
    if (!unlock || unlock->type != UnlockBeaconEventType::Completed) return;
    // Only a beacon that belongs to a mine is reported. For one in the town the entrance is None,
    // so the report is skipped, but the haptic and the notification below still follow.
    if (BrannicManager::GetMineEntrancePlaceType(unlock->target) != PlaceType::None)
        parts.reports.TrackUnlockBeacon(unlock->target);
    parts.haptics.PlayHaptic(HapticParam::ForceHeavy());
    // Comes last, so whatever the tracker sets off finds quests, records, notes and onboarding
    // already informed of this unlock.
    unlockBeacons.NotifyCompleted(unlock->target);
}
void InGamePhase::RequestInGameCommand(std::shared_ptr<const InGameCommand> command) {
    commands.Request(std::move(command));
}
void InGamePhase::NotifyWorldStateChanged() { parts.user.SaveWorldStateLater(); }
// Starts from what the user data knows and adds what only the live world and the quests can tell.
// The fields set below overwrite those of the returned state.
AnalyticsUserState InGamePhase::GetAnalyticsUserState() {
    AnalyticsUserState state = parts.user.GetAnalyticsUserState();
    // Counts 0 both when there is no town yet and when the stand is missing, so the state can be
    // asked for before the world is built.
    const auto count = [&](OreType ore) {
        const OreStand* stand = world.Town ? world.GetTargetOreStand(ore) : nullptr;
        return stand ? stand->Count() : 0;
    };
    const auto goldOf = [&](SaleType place) {
        const GoldBeacon* gold = world.Town ? world.GetGoldBeacon(place) : nullptr;
        return gold ? gold->StoredGold() : 0;
    };
    // Gold that is earned but not yet collected. With 120 lying at the cash counter and no
    // training center beacon, the two fields become 120 and 0.
    state.pendingBeaconGoldCashCounter = goldOf(SaleType::CashCounter);
    state.pendingBeaconGoldTrainingCenter = goldOf(SaleType::TrainingCenter);
    state.oreStandBronzeCount = count(OreType::Bronze);
    state.oreStandSilverCount = count(OreType::Silver);
    state.oreStandGoldCount = count(OreType::Gold);
    state.currentGuideQuestState = quests.GetAnalyticsState();
    return state;
}

bool InGamePhase::IsSequenceRunning() { return sequences.IsRunning(); }
PlaygroundType InGamePhase::CurrentPlaygroundType() { return playgrounds.Current(); }
Subscription InGamePhase::OnSequenceIdle(std::function<void()> handler) {
    return sequences.OnIdle.Subscribe(std::move(handler));
}

void InGamePhase::ActivateBeacon(UnlockBeacon beacon) { unlockBeacons.Activate(beacon); }
void InGamePhase::CompleteOnboardingMainStep() {
    // The new number is stored first, because StartMainStep is given none. After step 3 the user
    // data says 4 before the next step starts; the other way round, the start would still find 3.
    parts.user.SetOnboardingMainStep(parts.user.GetOnboardingMainStep() + 1);
    onboarding.StartMainStep();
}
void InGamePhase::CompleteOnboardingSubStep(const std::string& key) {
    // Progress is kept per key. If it was 1, then 2 is stored, and the onboarding is asked whether
    // the key has a step 2.
    const int next = parts.user.GetOnboardingSubStepProgress(key) + 1;
    parts.user.SetOnboardingSubStepProgress(key, next);
    if (onboarding.HasSubStep(key, next)) {
        onboarding.StartSubStep(key);
    } else {
        // There is no further step, so the whole key is marked as completed. Its stored progress
        // stays one past the last step.
        parts.user.CompleteOnboardingSubStep(key);
    }
}
// Show and Release are matched by the key they get. A focus activated for a place has to be
// completed for that place, not for the beacon that stands there.
void InGamePhase::ActivateGuideFocus(PlaceType place) { guideFocus.Show(place, PlaygroundType::None, 0); }
void InGamePhase::CompleteGuideFocus(PlaceType place) { guideFocus.Release(place); }
void InGamePhase::ActivateGuideFocus(UnlockBeacon beacon) { guideFocus.Show(beacon, PlaygroundType::None, 0); }
void InGamePhase::CompleteGuideFocus(UnlockBeacon beacon) { guideFocus.Release(beacon); }

// A place that can't be seen from here is shown by the way to it.
PlaceType InGamePhase::GetCameraFocusPlaceType(PlaceType place) const {
    // None means that the place doesn't lie in a mine.
    const PlaceType entrance = BrannicManager::GetMineEntrancePlaceType(place);
    // Above ground, a place in a mine is shown by that mine's entrance, and everything else
    // directly.
    if (playgrounds.Current() == PlaygroundType::OnGround) return entrance == PlaceType::None ? place : entrance;
    // In a mine, a place that is neither in the town nor in another mine must be in this one, so
    // the camera can go straight to it.
    if (!world.Town->GetPlaceObject(place) && !playgrounds.IsInOtherMine(entrance)) return place;
    // What remains is outside this mine, so the way leads through an exit, chosen by the room the
    // miner stands in. Asked for the cash counter from inside a mine, this gives the exit. If
    // there is none, the place itself has to do.
    const PlaceType exit = world.GetCurrentMineExitPlaceType(playgrounds.Current(), mineFocusRoomNo);
    return exit == PlaceType::None ? place : exit;
}
SceneObject* InGamePhase::GetGuideFocusTarget(PlaceType place) {
    return world.FindPlaceObject(GetCameraFocusPlaceType(place));
}
SceneObject* InGamePhase::GetGuideFocusTarget(UnlockBeacon beacon) {
    // Follows the same idea as GetCameraFocusPlaceType, but for a beacon, which is found through
    // the beacon lists and not through a place.
    const PlaceType entrance = BrannicManager::GetMineEntrancePlaceType(beacon);
    PlaceType way = PlaceType::None;
    // The way stays None for a beacon that can be reached directly: one in the town seen from the
    // town, or one in the mine the player is in.
    if (playgrounds.Current() == PlaygroundType::OnGround)
        way = entrance;
    else if (world.Town->UnlockBeacons().Contains(beacon) || playgrounds.IsInOtherMine(entrance))
        way = world.GetCurrentMineExitPlaceType(playgrounds.Current(), mineFocusRoomNo);
    // An entrance or exit takes precedence. If no object is found for the way, the pad itself is
    // the target, or null if the tracker doesn't have it.
    if (SceneObject* place = world.FindPlaceObject(way)) return place;
    const UnlockBeaconBase* pad = unlockBeacons.Find(beacon);
    return pad ? &pad->Object() : nullptr;
}

void InGamePhase::SetFollowTarget(SceneObject& target) { parts.camera.SetTarget(&target); }
// Without a player the camera keeps the target it has.
void InGamePhase::SetFollowPlayer() {
    if (world.Player) parts.camera.SetTarget(&world.Player->Transform());
}
void InGamePhase::FocusMineMiningTarget() {
    const MineLayout* mine = world.GetMineLayout(playgrounds.Current());
    if (!mine) {
        // Not in a mine, so there is no rock to show. The camera goes to the entrance of the
        // highest open mine instead.
        const PlaceType entrance = MinePlaces::GetEntrancePlaceType(playgrounds.HighestOpenMine());
        return RequestInGameCommand(std::make_shared<CameraFocusCommand>(entrance));
    }
    const Vector3 miner = GetPlayerPosition();
    // Looks only in the room where the player is, measured from where he stands, and does nothing
    // if no rock is found. The target is an object without a PlaceType, so it is passed directly
    // to the sequence manager and not requested as a command.
    if (SceneObject* rock = mine->FindRock(mine->GetRoomNoAtWorldPosition(miner), miner))
        sequences.Play(CameraFocusCommand(), *rock);
}
void InGamePhase::FocusNearestActiveGoldBeacon() {
    PlaceType nearest = PlaceType::None;
    // Starts at infinity, so the first active beacon is accepted at any distance.
    float least = INFINITY;  // m
    for (const PlaceType place : {PlaceType::GoldBeacon_CashCounter, PlaceType::GoldBeacon_TrainingCenter}) {
        const SceneObject* gold = world.Town->GetPlaceObject(place);
        if (!gold || !gold->IsActive()) continue;
        const float distance = (gold->WorldPosition() - GetPlayerPosition()).Length();
        // With the cash counter at 12 m and the training center at 7 m, the second replaces the
        // first. At equal distances the earlier one in the list stays.
        if (distance < least) nearest = place, least = distance;
    }
    if (nearest == PlaceType::None) return;
    // Still a pointer to a mutable command, so that the shortcut can be set before it is handed
    // over as const.
    auto focus = std::make_shared<CameraFocusCommand>(nearest);
    focus->shortcutDirect = true;  // out of a mine, the camera cuts to the town
    RequestInGameCommand(focus);
}
void InGamePhase::PlayCameraShake(float duration, float strength) { parts.camera.PlayShake(duration, strength); }
float InGamePhase::GetCameraFieldOfView() { return parts.camera.GetCurrentFieldOfView(); }
void InGamePhase::SleepActivePlayable() { playgrounds.Sleep(); }
void InGamePhase::WakeActivePlayable() {
    // The end of the focus is announced before the player wakes. Since SendInGameEvent returns
    // only when its receivers have heard, they have reacted before he can move again.
    SendInGameEvent(CameraFocusEvent(CameraFocusEventType::FocusOut));
    playgrounds.Wake();
}

void InGamePhase::OpenGuideMessageUI(const std::string& messageKey) {
    screens.notes.Show(ShowNoteMessageCommand(messageKey));
}
void InGamePhase::CloseGuideMessageUI() { screens.notes.HideActive(); }
void InGamePhase::OpenFacilityUpgradeUI(PlaceType place) { screens.upgradeMenus.OpenFacilityUpgradeUI(place); }

// Without a player this is a default vector, which can't be told from a real position. Callers for
// whom that matters have to know that the player exists.
Vector3 InGamePhase::GetPlayerPosition() {
    return world.Player ? world.Player->Transform().WorldPosition() : Vector3{};
}
Vector3 InGamePhase::GetMinePlayerPosition() { return GetPlayerPosition(); }

void InGamePhase::ShowDamageText(Vector3 position, const DamageTextItemParam& param) { screens.Show(position, param); }
void InGamePhase::ShowFloatingReward(Vector3 position, const FloatingRewardItemParam& param) {
    screens.Show(position, param);
}

// The lists hold plain pointers and own nothing, so an object has to unregister before it is
// destroyed.
void InGamePhase::RegisterOre(Ore& ore) { world.Ores.push_back(&ore); }
// Only notes the ore as removed and leaves it in Ores, so an ore can unregister while someone is
// looping over that list. Until the removals are carried out it stands in both lists, and readers
// of Ores have to reckon with that. Products and minerals work in the same way.
void InGamePhase::UnRegisterOre(Ore& ore) { world.RemovedOres.push_back(&ore); }
void InGamePhase::RegisterProduct(Product& product) { world.Products.push_back(&product); }
void InGamePhase::UnRegisterProduct(Product& product) { world.RemovedProducts.push_back(&product); }
void InGamePhase::RegisterMineral(Mineral& mineral) { world.Minerals.push_back(&mineral); }
void InGamePhase::UnRegisterMineral(Mineral& mineral) { world.RemovedMinerals.push_back(&mineral); }
// The event says only that an ore was picked up, not which one, so the parameter has no name.
void InGamePhase::OnMineOrePicked(Ore&) { SendInGameEvent(MasterEvent(MasterEventType::MineOrePickUp)); }

CameraFollow* InGamePhase::GetCameraFollow() { return &parts.camera; }
// Null if the world has no layout for that mine.
OreContainer* InGamePhase::GetOreContainer(MineType mineType) {
    const MineLayout* mine = world.GetMineLayout(mineType);
    return mine ? &mine->GetOreContainer() : nullptr;
}

void InGamePhase::OpenBigBuyerUI() { bigBuyers.OpenOrder(false); }
void InGamePhase::OpenBigBuyerUIForOre() { bigBuyers.OpenOrder(true); }
void InGamePhase::OpenSpecialCustomerCurrencyCollect(int amount, bool isOre, Widget* from) {
    // The collected gold flies from the given widget. Without one, it starts at the button of the
    // special customer concerned, which isOre selects.
    screens.ShowGoldCollect(from ? *from : screens.GetSpecialCustomerButtonAnchor(isOre), amount);
}
void InGamePhase::OpenGuideQuestRewardCollect(int gold, int specialOre, int exp) {
    screens.ShowQuestReward(gold, specialOre, exp);
}
void InGamePhase::OpenFieldRewardOfferGoldCollect(Widget& from, int amount) { screens.ShowGoldCollect(from, amount); }
void InGamePhase::OpenWorkbenchUI(MineToolType initialTool) { screens.upgradeMenus.OpenWorkbenchUI(initialTool); }
// Opening goes through the upgrade menus, but closing goes straight to the UI service by type. The
// type named here must be the one that the menu opens; the same goes for the dynamite and mine
// tool popups.
void InGamePhase::CloseWorkbenchUI() { parts.ui.Close(UIType::PopupWorkbenchUI); }
void InGamePhase::OpenDynamiteUpgradeUI() { screens.upgradeMenus.OpenDynamiteUpgradeUI(); }
void InGamePhase::CloseDynamiteUpgradeUI() { parts.ui.Close(UIType::PopupDynamiteUpgradeUI); }
void InGamePhase::OpenMineToolUI() { screens.upgradeMenus.OpenMineToolUI(); }
void InGamePhase::CloseMineToolUI() { parts.ui.Close(UIType::PopupMineToolUI); }
void InGamePhase::OpenMineToolUnlockUI(MineToolType type) { screens.upgradeMenus.OpenMineToolUnlockUI(type); }
