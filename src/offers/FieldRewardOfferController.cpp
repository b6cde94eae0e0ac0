/*
 * Decides when a gift appears, keeps it while it lies there and settles its claim. HandleTrigger
 * filters the design rows and spawns; Tick runs down the time and moves gifts that are too far
 * off; Interact opens the popup, whose confirm button starts ConfirmRewardAsync. An offer that
 * expires or is claimed goes through Release, which starts its pause and its hiding, and then
 * Remove, which returns the object to the pool. The entry stays in activeOffers until the hiding
 * is done, so the code in between checks isReleasing.
 */
#include "offers/FieldRewardOfferController.h"

#include <cmath>

#include "ads/RewardAdsService.h"
#include "contract/InGameOrder.h"
#include "contract/TradeEvents.h"
#include "data/ResourceKey.h"
#include "data/names/FieldRewardOfferRecordType.h"
#include "data/names/PlaygroundType.h"
#include "data/names/TradableOperationResult.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/ConsumeData.h"
#include "data/tables/FieldRewardOfferData.h"
#include "data/tables/ReceiveData.h"
#include "data/tables/TokenData.h"
#include "data/tuning/FieldRewardOfferPlacementConfig.h"
#include "engine/AtExit.h"
#include "engine/ui/Widget.h"
#include "offers/PopupFieldRewardOfferUIModel.h"
#include "save/UserCacheService.h"
#include "services/ResourceService.h"
#include "services/UIService.h"

using State = SpecialCustomerLifecycleStateForProduct;

FieldRewardOfferController::FieldRewardOfferController(Scene& scene, InGameOrder& order, FindPlace findPlace)
    : scene(scene),
      order(order),
      ui(scene.services.Get<UIService>()),
      user(scene.services.Get<UserCacheService>()),
      design(scene.services.Get<ResourceService>()),
      texts(design),
      findPlace(std::move(findPlace)) {}

// Subscribing is followed by one call with the present state, so a customer who is already being
// served is noticed too.
void FieldRewardOfferController::Initialize() {
    specialCustomer = order.SubscribeSpecialCustomerLifecycle([this](State state) { OnSpecialCustomerChanged(state); });
    OnSpecialCustomerChanged(order.GetSpecialCustomerLifecycleState());
}

void FieldRewardOfferController::CleanUp() {
    specialCustomer.End();
    // The claim is stopped before the offers go, as its coroutine works on them and on this
    // controller.
    claim.Stop();
    if (!activeOffers.IsEmpty()) ui.Close(UIType::PopupFieldRewardOfferUI);
    while (!activeOffers.IsEmpty()) Remove(activeOffers.begin()->first);
    triggerCounts.clear();
    nextSpawnTimes.clear();
    relocateElapsed = 0;
    isFirstSpecialCustomerPending = false;
}

// ---- When

void FieldRewardOfferController::HandleTrigger(FieldRewardOfferTriggerType trigger, int eventCount) {
    const bool isOfSpecialCustomer = trigger == FieldRewardOfferTriggerType::FirstSpecialCustomerArrived;
    const SceneObject* customer = isOfSpecialCustomer ? order.TryGetSpecialCustomerTransform() : nullptr;
    const auto anchor = customer ? std::optional(customer->WorldPosition()) : std::nullopt;
    for (const FieldRewardOfferData& offer : design.GetFieldRewardOfferDataList()) {
        // An event that comes while the offer's condition is unmet isn't counted at all.
        if (offer.EventType != trigger || !user.IsConditionSatisfied(offer.ConditionType, offer.ConditionValue))
            continue;
        // The order matters: IsDue counts the event, so it runs even while the offer is lying
        // there or pausing. TrySpawn comes last because it takes an object from the pool.
        if (!IsDue(offer, eventCount) || !CanSpawn(offer) || !CanBeClaimed(offer) || !TrySpawn(offer, anchor, true))
            continue;
        // Only a successful spawn resets the count. After a failure it stays full, and the next
        // event of this kind tries again.
        triggerCounts.erase(offer.ID);
        if (!isOfSpecialCustomer) continue;
        isFirstSpecialCustomerPending = false;
        // Saved at once: with this count above zero, OnSpecialCustomerChanged never makes the
        // first customer pending again.
        user.AddUserProgressRecord(UserProgressRecordType::FirstSpecialCustomerOfferSpawnedCount, 1);
        user.SaveDiectly();
    }
}

// Amounts count each for itself. All else adds up, and stays full until the offer can appear.
bool FieldRewardOfferController::IsDue(const FieldRewardOfferData& offer, int eventCount) {
    if (offer.EventType == FieldRewardOfferTriggerType::DroppedOre ||
        offer.EventType == FieldRewardOfferTriggerType::StoredOreStand)
        return eventCount >= offer.EventCount;
    int& count = triggerCounts[offer.ID];
    // With an EventCount of 3, the events bring 1, 2, 3 and then 3 again, so a blocked offer is
    // due at each further event but saves up no second gift.
    count = std::min(count + 1, offer.EventCount);
    return count >= offer.EventCount;
}

bool FieldRewardOfferController::CanSpawn(const FieldRewardOfferData& offer) const {
    const auto pause = nextSpawnTimes.find(offer.ID);
    if (activeOffers.Contains(offer.ID) || (pause != nextSpawnTimes.end() && scene.Time().now < pause->second))
        return false;
    // Rests on the saved record, so it holds across games. Offers spawned by cheat leave no record
    // and don't use up the one time.
    return !offer.LifetimeOnce ||
           user.GetFieldRewardOfferRecordCount(offer.ID, FieldRewardOfferRecordType::Spawned) == 0;
}

bool FieldRewardOfferController::CanBeClaimed(const FieldRewardOfferData& offer) const {
    return ResolveClaim(offer) && order.CanReceive(offer.ReceiveID);
}

// Empty if the price is unknown, isn't a token, can't be paid now, or names a token without a
// type. Value1 of a token price is the token's ID.
std::optional<TokenType> FieldRewardOfferController::TokenOf(int consumeID) const {
    const ConsumeData* price = design.GetConsumeData(consumeID);
    if (!price || price->ItemType != TradableItemType::Token || !order.CanConsume(consumeID)) return {};
    const TokenData* token = design.GetTokenData(price->Value1);
    return token && token->Type != TokenType::None ? std::optional(token->Type) : std::nullopt;
}

std::optional<FieldRewardOfferController::ClaimOption> FieldRewardOfferController::ResolveClaim(
    const FieldRewardOfferData& offer) const {
    // The priority price wins whenever it can be paid; the normal one is only the fallback. The
    // answer can change as tokens come and go, so it is asked for anew at spawning and at opening
    // the popup.
    for (const int consumeID : {offer.PriorityConsume, offer.NormalConsume})
        if (const auto type = TokenOf(consumeID)) return ClaimOption{consumeID, *type};
    return {};
}

// Leaves out the condition, the event count, the pause and the once-only rule. An offer still
// can't lie there twice, and must be payable and receivable.
bool FieldRewardOfferController::CanSpawnForCheat(int offerID) const {
    const FieldRewardOfferData* offer = design.GetFieldRewardOfferData(offerID);
    return offer && !activeOffers.Contains(offerID) && CanBeClaimed(*offer);
}

bool FieldRewardOfferController::TrySpawnForCheat(int offerID) {
    return CanSpawnForCheat(offerID) && TrySpawn(*design.GetFieldRewardOfferData(offerID), {}, false);
}

// ---- Coming and going

static std::string PlacementOf(int offerID) { return "FieldRewardAds_" + std::to_string(offerID); }

static Task<> Preload(RewardAdsService& videos, int offerID) { co_await videos.PreloadAsync(PlacementOf(offerID)); }

// Expects that CanBeClaimed has just held, as both callers see to. The place is sought before the
// object, so a failure leaves nothing behind.
bool FieldRewardOfferController::TrySpawn(const FieldRewardOfferData& offer, std::optional<Vector3> anchor,
                                          bool isRecorded) {
    const PlaygroundType playground = order.CurrentPlaygroundType();
    const auto place = findPlace(playground, anchor, PlacesOfOffers(playground));
    if (!place) return false;
    auto* object = scene.services.Get<ResourceService>().Get<FieldRewardOfferObject>(
        ResourceKey::FIELD_REWARD_OFFER_OBJECT, *place);
    if (!object) return false;
    // Initialize must come before ShowReward: it sets the data that ShowReward reads, and drops
    // the amount of the object's last use.
    object->Initialize(*this, offer, texts, playground != PlaygroundType::OnGround);
    object->ShowReward(texts, AmountOf(offer));
    ActiveOffer& active = activeOffers[offer.ID];
    active = {.object = *object,
              .data = &offer,
              .playground = playground,
              .isRecorded = isRecorded,
              .remainTime = offer.DisplayTime};
    Record(active, FieldRewardOfferRecordType::Spawned);
    // ResolveClaim can be dereferenced here only because of the caller's check. If a video is the
    // price, its loading starts now, long before the miner may ask for it.
    if (ResolveClaim(offer)->type == TokenType::RV)
        scene.Run(Preload(scene.services.Get<RewardAdsService>(), offer.ID));
    return true;
}

// Of gold, it is as much as he can use where he is now.
int FieldRewardOfferController::AmountOf(const FieldRewardOfferData& offer) const {
    return order.TryGetReceivePreviewAmount(offer.ReceiveID).value_or(0);
}

std::vector<Vector3> FieldRewardOfferController::PlacesOfOffers(PlaygroundType playground,
                                                                const ActiveOffer* except) const {
    std::vector<Vector3> places;
    // Gifts that are just vanishing count too. A gift being moved is passed as the exception, so
    // that its own place doesn't stand in its way.
    for (const auto& [id, offer] : activeOffers)
        if (&offer != except && offer.playground == playground)
            places.push_back(offer.object->Object().WorldPosition());
    return places;
}

void FieldRewardOfferController::Record(const ActiveOffer& offer, FieldRewardOfferRecordType type) {
    if (offer.isRecorded) user.AddFieldRewardOfferRecord(offer.data->ID, type, 1);
}

// Time stands still for the one that the player is looking at.
void FieldRewardOfferController::Tick(float deltaTime) {
    MeetFirstSpecialCustomer();
    // popupOfferID isn't reset when the popup closes, so it counts only while the popup is open.
    const int shownID = ui.IsOpen(UIType::PopupFieldRewardOfferUI) ? popupOfferID : 0;
    for (auto& [id, offer] : activeOffers) {
        if (offer.isRewardRequesting || offer.isReleasing || id == shownID) continue;
        const float before = std::exchange(offer.remainTime, offer.remainTime - deltaTime);
        offer.object->SetRemainTime(offer.remainTime);
        // The amount is refreshed once per second shown: from 5.02 to 4.99 the rounded-up value
        // falls from 6 to 5, from 4.99 to 4.97 it stays 5.
        if (std::ceil(before) != std::ceil(offer.remainTime)) offer.object->ShowReward(texts, AmountOf(*offer.data));
        if (offer.remainTime > 0) continue;
        Record(offer, FieldRewardOfferRecordType::Expired);
        // Release doesn't erase the entry itself; that is left to the end of the hiding, as this
        // loop is still walking the map.
        Release(offer, offer.data->DisplayCoolTime);
    }
    RelocateFarOffers(deltaTime);
}

void FieldRewardOfferController::Release(ActiveOffer& offer, float coolTime) {
    const int id = offer.data->ID;
    // The pause runs from the start of the hiding, not its end.
    nextSpawnTimes[id] = scene.Time().now + coolTime;
    offer.isReleasing = true;
    // Captures the ID, not the offer, because the entry may have moved or gone by the time the
    // hiding ends.
    offer.object->PlayHide([this, id] { Remove(id); });
}

void FieldRewardOfferController::Remove(int offerID) {
    // The reference is copied out before its entry is removed. It can be empty if the object is
    // already gone, and then there is nothing to give back.
    const Ref<FieldRewardOfferObject> object = activeOffers[offerID].object;
    activeOffers.Remove(offerID);
    if (!object) return;
    object->Clear();
    scene.services.Get<ResourceService>().Release(object.Get());
}

// Height is left out: from (0, 5, 0) to (3, 0, 4) it is 5.
static float Distance(Vector3 from, Vector3 to) { return std::hypot(from.x - to.x, from.z - to.z); }

// In a mine, they follow the miner.
void FieldRewardOfferController::RelocateFarOffers(float deltaTime) {
    const FieldRewardOfferPlacementConfig& config = *design.GetFieldRewardOfferPlacementConfig();
    const PlaygroundType playground = order.CurrentPlaygroundType();
    if (activeOffers.IsEmpty() || playground == PlaygroundType::OnGround) {
        // Above ground, or with no gift out, the timer starts over, so the first check in a mine
        // comes a full interval later.
        relocateElapsed = 0;
        return;
    }
    relocateElapsed += deltaTime;
    if (relocateElapsed < config.relocateCheckInterval) return;
    relocateElapsed = 0;
    for (auto& [id, offer] : activeOffers) {
        if (offer.playground != playground || offer.isRewardRequesting || offer.isReleasing) continue;
        if (Distance(offer.object->Object().WorldPosition(), order.GetPlayerPosition()) < config.relocateDistance)
            continue;
        // Without an anchor, the place is sought near the miner. If none is found, the gift stays
        // where it is until the next check.
        if (const auto place = findPlace(playground, {}, PlacesOfOffers(playground, &offer)))
            offer.object->Reposition(*place);
    }
}

// ---- The popup and the reward

bool FieldRewardOfferController::Interact(const FieldRewardOfferObject& object) {
    const auto found =
        std::ranges::find_if(activeOffers, [&](const auto& entry) { return entry.second.object.Get() == &object; });
    if (found == activeOffers.end() || found->second.isReleasing || ui.IsOpen(UIType::PopupFieldRewardOfferUI))
        return false;
    const ActiveOffer& offer = found->second;
    const FieldRewardOfferData& data = *offer.data;
    // Resolved again, since the tokens may have changed since the gift appeared.
    const auto price = ResolveClaim(data);
    if (!price || !order.CanReceive(data.ReceiveID)) return false;

    const auto popup = std::make_shared<PopupFieldRewardOfferUIModel>();
    // One amount serves both popup and gift, so the two show the same number.
    const int amount = AmountOf(data);
    const FieldRewardOfferRewardValue value = texts.GetDescValue(data.ReceiveID, amount);
    offer.object->ShowReward(texts, amount);
    popup->nameKey = data.NameKey;
    popup->descKey = data.DescKey;
    popup->descValue = value.text;
    popup->iconKey = data.IconKey;
    popup->claimType = price->type;
    popup->buffDuration = texts.GetBuffDuration(data.ReceiveID);
    popup->isUnlimited = value.type == FieldRewardOfferRewardValueType::Unlimited;
    popup->ConfirmRequested = [this, id = data.ID, price = *price](Widget& rewardAnchor) {
        // A second press during a running claim gets that same claim, so nothing is paid twice.
        // The price is the one the popup showed, copied when it opened.
        if (!claim.IsRunning()) claim = scene.Run(ConfirmRewardAsync(id, price, rewardAnchor));
        return claim;
    };
    popup->CloseRequested = [this, id = data.ID] {
        // Looked up by ID, as the offer may be gone by the time the popup closes.
        if (const ActiveOffer* closed = activeOffers.Find(id)) Record(*closed, FieldRewardOfferRecordType::PopupClosed);
    };
    if (!ui.Open(popup)) return false;
    // Set only once the popup is open; from then on Tick holds this offer's time.
    popupOfferID = data.ID;
    Record(offer, FieldRewardOfferRecordType::PopupOpened);
    return true;
}

// A video takes long, and the world goes on: so the offer is looked up again after each wait, and nothing is paid
// before it is certain that the reward can be had.
Task<> FieldRewardOfferController::ConfirmRewardAsync(int offerID, ClaimOption price, Ref<Widget> rewardAnchor) {
    const auto find = [&] {
        ActiveOffer* offer = activeOffers.Find(offerID);
        // The price must still be payable and of the same type. An empty result from TokenOf
        // equals no type, so a spent token fails here.
        const bool isPossible = offer && !offer->isReleasing && TokenOf(price.consumeID) == price.type &&
                                order.CanReceive(offer->data->ReceiveID);
        return isPossible ? offer : nullptr;
    };
    ActiveOffer* offer = find();
    if (!offer) co_return;
    // While this is set, Tick neither runs down the offer's time nor moves it, so it can't expire
    // during a video.
    offer->isRewardRequesting = true;
    // Clears the flag on every way out, early returns included. It looks the offer up again,
    // because it may have been removed meanwhile.
    const AtExit done([&] {
        if (ActiveOffer* claimed = activeOffers.Find(offerID)) claimed->isRewardRequesting = false;
    });
    Record(*offer, FieldRewardOfferRecordType::OfferTry);
    if (price.type == TokenType::RV && !offer->isVideoWatched) {
        if (!co_await WatchVideo(offerID)) co_return;
        // Noted before the new check: if the reward can't be had now, the next attempt skips the
        // video.
        if (ActiveOffer* watched = activeOffers.Find(offerID)) watched->isVideoWatched = true;
        // The earlier pointer can't be trusted after the wait, since the map may have changed.
        offer = find();
    }
    // The anchor may have vanished during the video. Then nothing is paid or given, and the
    // watched mark stays for another try.
    if (offer && rewardAnchor) GiveReward(*offer, price, *rewardAnchor);
}

// True only if the video was loaded and then shown to the point of a reward; every other result of
// either step is false.
Task<bool> FieldRewardOfferController::WatchVideo(int offerID) {
    auto& videos = scene.services.Get<RewardAdsService>();
    if (co_await videos.FetchAsync(PlacementOf(offerID)) != RewardAdsLoadResult::Success) co_return false;
    co_return co_await videos.ShowAsync(PlacementOf(offerID)) == RewardAdsResult::Rewarded;
}

void FieldRewardOfferController::GiveReward(ActiveOffer& offer, ClaimOption price, Widget& rewardAnchor) {
    const int receiveID = offer.data->ReceiveID;
    // Read before the receipt, because that may change what the preview says.
    const int amount = AmountOf(*offer.data);
    if (order.TryApplyConsume(price.consumeID) != TradableOperationResult::Success) return;
    if (order.TryApplyReceive(receiveID) != TradableOperationResult::Success) {
        // The price is already paid here, so the token (Value1) is given back in the same number
        // (Value2). The offer stays and can be claimed again.
        const ConsumeData& paid = *design.GetConsumeData(price.consumeID);
        user.TryReceiveToken(design.GetTokenData(paid.Value1), paid.Value2);
        return;
    }
    Record(offer, FieldRewardOfferRecordType::OfferCompleted);
    if (design.GetReceiveData(receiveID)->ItemType == TradableItemType::ContextGold)
        order.OpenFieldRewardOfferGoldCollect(rewardAnchor, amount);
    // A claimed gift pauses for RewardCoolTime, an expired one for DisplayCoolTime.
    Release(offer, offer.data->RewardCoolTime);
    ui.Close(UIType::PopupFieldRewardOfferUI);
}

// ---- The first big buyer

void FieldRewardOfferController::OnSpecialCustomerChanged(State state) {
    if (state == State::Serving) {
        isFirstSpecialCustomerPending =
            user.GetUserProgressRecord(UserProgressRecordType::FirstSpecialCustomerOfferSpawnedCount) == 0;
    } else if (isFirstSpecialCustomerPending) {
        // The customer left before the miner reached him. The arrival is recorded, but no event is
        // sent, so this visit brings no gift.
        CompleteFirstSpecialCustomerArrival();
    }
}

void FieldRewardOfferController::MeetFirstSpecialCustomer() {
    if (!isFirstSpecialCustomerPending || order.CurrentPlaygroundType() != PlaygroundType::OnGround) return;
    const SceneObject* customer = order.TryGetSpecialCustomerTransform();
    const float reach = design.GetFieldRewardOfferPlacementConfig()->specialCustomerTriggerDistance;
    if (!customer || Distance(customer->WorldPosition(), order.GetPlayerPosition()) > reach) return;
    // Clears the pending flag before the event goes out, so the next Tick doesn't send it again.
    // If no offer spawns, the spawn count stays at zero and the next customer served is pending
    // anew.
    CompleteFirstSpecialCustomerArrival();
    order.SendInGameEvent(FieldRewardOfferTriggerEvent(FieldRewardOfferTriggerType::FirstSpecialCustomerArrived));
}

void FieldRewardOfferController::CompleteFirstSpecialCustomerArrival() {
    isFirstSpecialCustomerPending = false;
    // The arrival is recorded only once, however many customers become pending before an offer
    // appears.
    if (user.GetUserProgressRecord(UserProgressRecordType::FirstSpecialCustomerArrivedCount) > 0) return;
    user.AddUserProgressRecord(UserProgressRecordType::FirstSpecialCustomerArrivedCount, 1);
    user.SaveDiectly();
}
