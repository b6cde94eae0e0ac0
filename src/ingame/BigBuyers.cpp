/*
 * Follows the visits of two big buyers, one for weapons and one for ore, and turns them into a
 * button, a popup with the order and a payment. Changes of a visit arrive by subscription, set the
 * flags here and go on through OnServedChanged. Show leads to OpenOrder, directly or by way of the
 * camera, and the popup calls back through the functions it is given. Both ways to the gold, with
 * a video and without, end in TryCollect. As a buyer may leave during any wait, each step asks
 * again whether he is still served.
 */
#include "ingame/BigBuyers.h"

#include <limits>

#include "ads/RewardAdsService.h"
#include "contract/InGameOrder.h"
#include "data/DesignData.h"
#include "data/names/PlaygroundType.h"
#include "data/names/UserProgressRecordType.h"
#include "data/tables/TokenData.h"
#include "data/tuning/CustomerConfig.h"
#include "engine/AtExit.h"
#include "engine/Saturate.h"
#include "engine/Scene.h"
#include "ingame/PlaceShots.h"
#include "ingame/TradeOrders.h"
#include "player/CameraFollow.h"
#include "reports/AnalyticsService.h"
#include "save/UserCacheService.h"
#include "screens/BigBuyerUIPresenter.h"
#include "services/UIService.h"
#include "shop/SpecialCustomerEntity.h"
#include "shop/SpecialCustomerManager.h"

using State = SpecialCustomerLifecycle::State;

BigBuyers::BigBuyers(const InGameParts& parts, SpecialCustomerManager& customers, TradeOrders& trade,
                     PlaceShots& places)
    : parts(parts), customers(customers), trade(trade), places(places) {
    for (const bool ofOre : {false, true})
        changes.push_back(customers.Visits(ofOre).OnStateChanged.Subscribe([this, ofOre](State state) {
            if (state == State::Serving) isNew[ofOre] = true;
            // The popup is shared by both buyers, so only the one whose order it shows may close
            // it by leaving.
            if (state == State::Leaving && isOrderOfOre == ofOre) CloseOrder();
            OnServedChanged.Raise();
        }));
}

bool BigBuyers::IsServed(bool ofOre) const { return customers.Visits(ofOre).CurrentState() == State::Serving; }

std::string BigBuyers::WantedGood(bool ofOre) const {
    // Needs a customer, so ask only while IsServed says yes. The casts below rely on each visit
    // holding the kind of intent that belongs to its ofOre.
    const SpecialCustomerIntentBase& intent = customers.Visits(ofOre).Customer()->Intent();
    if (!ofOre) return ToText(static_cast<const SpecialCustomerIntentForProduct&>(intent).Product);
    return ToText(ToBaseType(static_cast<const SpecialCustomerIntentForOre&>(intent).Requirements.front().oreType));
}

float BigBuyers::RemainingTime(bool ofOre) const { return customers.Visits(ofOre).RemainingTime(); }

// He has all that he wants, or nothing yet and the player has not looked.
bool BigBuyers::HasRedDot(bool ofOre) const {
    const SpecialCustomerEntity* customer = customers.Visits(ofOre).Customer();
    // Once he has received something but not everything, there is no dot, even if his button was
    // never pressed.
    return customer && (customer->IsFullyFulfilled() || (isNew[ofOre] && customer->Received().empty()));
}

// In town, the camera goes to him and stays there until the player has seen the order.
void BigBuyers::Show(bool ofOre) {
    if (!IsServed(ofOre) || parts.ui.IsOpen(UIType::PopupBigBuyerUI)) return;
    if (parts.camera.IsPingPongPlaying()) return;
    // Cleared only past the checks above: a press that is ignored because of an open popup or a
    // moving camera leaves him new.
    isNew[ofOre] = false;
    if (parts.order.CurrentPlaygroundType() != PlaygroundType::OnGround) return OpenOrder(ofOre);
    places.ShowCustomer(customers.Visits(ofOre).Customer()->Object(), [this, ofOre] { OpenOrder(ofOre); });
}

void BigBuyers::OpenOrder(bool ofOre) {
    if (!IsServed(ofOre)) return ReleaseCamera();  // he has left while it flew to him
    // Set before the popup opens, because the subscription compares it when a buyer leaves.
    isOrderOfOre = ofOre;
    const auto popup = std::make_shared<BigBuyerUIModel>();
    popup->GetSpecialCustomerRemainingTime = [this, ofOre] { return RemainingTime(ofOre); };
    // Bound to the customer of this moment, while the remaining time is asked of the visit anew
    // each time.
    popup->GetOrderInfo = [customer = Ref(customers.Visits(ofOre).Customer())]() -> BigBuyerOrderInfo {
        return {customer->Intent().GetSlots(customer->Received()), ClampToInt(customer->Intent().GetReward()),
                customer->IsFullyFulfilled(), !customer->Intent().IsForOre()};
    };
    popup->RequestClose = [this] { CloseOrder(); };
    popup->OnClosed = [this] { ReleaseCamera(); };
    popup->RequestGet = [this, ofOre](Widget& source) {
        TryCollect(ofOre, 1, source, UserProgressRecordType::SpecialCustomerManualFullyCompletedCount);
    };
    popup->RequestGetAd = [this, ofOre](Widget& source) {
        // One claim serves both buyers. A press while it runs gets the running one back, so no
        // second video starts beside it.
        if (!claim.IsRunning()) claim = parts.scene.Run(CollectWithAd(ofOre, source));
        return claim;
    };
    parts.ui.Open(popup);
}

void BigBuyers::CloseOrder() { parts.ui.Close(UIType::PopupBigBuyerUI); }
void BigBuyers::ReleaseCamera() { parts.camera.ResumePingPong(); }

// More than the purse can count is not paid at all.
bool BigBuyers::CanCollect(bool ofOre, int multiplier) const {
    const SpecialCustomerEntity* customer = customers.Visits(ofOre).Customer();
    // Divides instead of multiplying, so that the test itself cannot overflow. With a multiplier
    // of 2 the limit is 2147483647 / 2 = 1073741823: that reward is paid, one more is not. The
    // multiplier must not be zero.
    return IsServed(ofOre) && customer->IsFullyFulfilled() &&
           customer->Intent().GetReward() <= std::numeric_limits<int>::max() / multiplier;
}

// As when his time is up, he leaves before he pays; with that, the popup closes.
void BigBuyers::TryCollect(bool ofOre, int multiplier, Widget& source, UserProgressRecordType record) {
    if (!CanCollect(ofOre, multiplier)) return;
    SpecialCustomerEntity& customer = *customers.Visits(ofOre).Customer();
    // Cast and product fit into an int because CanCollect has just bounded the reward.
    const int gold = static_cast<int>(customer.Intent().GetReward()) * multiplier;
    const bool isForFilm = record == UserProgressRecordType::SpecialCustomerGetAdsFullyCompletedCount;
    // Without a completion only the report is left out; the gold is paid all the same.
    if (const auto completion = customer.Completion(
            gold, isForFilm ? SpecialCustomerCompletionType::GetAds : SpecialCustomerCompletionType::Manual))
        parts.reports.TrackSpecialCustomerDealCompleted(*completion);
    parts.order.OpenSpecialCustomerCurrencyCollect(gold, ofOre, &source);
    customer.ChangeState(SpecialCustomerEntity::State::SatisfiedLeave);
    parts.order.NotifyWorldStateChanged();
    parts.user.AddGold(gold);
    parts.user.AddUserProgressRecord(record, 1);
}

// His time stands still meanwhile. Whatever can keep him from paying is looked at before the video begins.
Task<> BigBuyers::CollectWithAd(bool ofOre, Ref<Widget> source) {
    const CustomerConfig& config = *parts.design.GetCustomerConfig();
    const std::string& placement = config.bigBuyerRewardedAdPlacement;
    const int multiplier = config.BigBuyerRewardedAdRewardMultiplier();
    const TokenData* token = parts.design.GetTokenData(config.bigBuyerRewardedAdTokenID);
    if (placement.empty() || !token || token->Type != TokenType::RV) co_return;
    const ItemOrder price{TradableItemType::Token, token->ID, 1};
    // Asked before the video is loaded, after that, and once more when it has been shown, since
    // time passes at each wait. What it captures by reference lives in this coroutine and so
    // outlasts the waits.
    const auto isPossible = [&] { return CanCollect(ofOre, multiplier) && trade.CanConsume(price); };
    if (!isPossible()) co_return;

    const Ref<SpecialCustomerEntity> customer = customers.Visits(ofOre).Customer();
    if (!customer->TryPauseOrderWaitTimer()) co_return;
    // Made only after the pause succeeded, so each co_return below resumes the timer and the ones
    // above do not touch it. He may be gone by then, hence the test.
    const AtExit goOn([&customer] {
        if (customer) customer->ResumeOrderWaitTimer();
    });
    auto& videos = parts.scene.services.Get<RewardAdsService>();
    const RewardAdsLoadResult loaded = co_await videos.FetchAsync(placement);
    if (loaded != RewardAdsLoadResult::Success || !isPossible()) co_return;
    const RewardAdsResult shown = co_await videos.ShowAsync(placement);
    if (shown != RewardAdsResult::Rewarded || !isPossible()) co_return;
    // The token goes only after a rewarded video, and the gold only if the token was really taken.
    if (trade.TryConsume(price) == TradableOperationResult::Success)
        TryCollect(ofOre, multiplier, *source, UserProgressRecordType::SpecialCustomerGetAdsFullyCompletedCount);
}
